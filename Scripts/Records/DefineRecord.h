#pragma once
#include "Scripts/Records/BaseUserData.h"
#include "Scripts/Records/Saves/SLTools.h"

// What the compiler makes anew for each record. Only the record's own source file includes this, and says
// once
//
//     RECORD(FansUserData)
//
// Without that line the linker misses LoadRecord and the members of BaseUserData.

#define RECORD(Type)                   \
    template class BaseUserData<Type>; \
    template std::shared_ptr<Type> LoadRecord<Type>(SaveOwner owner, LoadedRecords & all);

namespace Game {

template <class T>
std::shared_ptr<T> LoadRecord(SaveOwner owner, LoadedRecords& all) {
    auto record = SLTools::Load<T>(owner);
    all.push_back(record);
    return record;
}

template <class T>
std::string BaseUserData<T>::WriteText() const {
    return Engine::WriteJson(static_cast<const T&>(*this));
}

template <class T>
bool BaseUserData<T>::ReadText(std::string_view json, std::string* error) {
    return Engine::ReadJson(json, static_cast<T&>(*this), error);
}

}  // namespace Game
