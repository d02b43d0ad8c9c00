#pragma once
#include <stdexcept>

#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/GameTables.h"

// What the compiler makes anew for each table. Only the table's own source file includes this, and says once
//
//     TABLE(LiveStyleCfgs)
//
// Without that line the linker misses LoadTable and the members of BaseCfgs.

#define TABLE(Type)                     \
    template class BaseCfgs<Type::Row>; \
    TABLE_OF_SAME_ROWS(Type)
/// For a table whose rows another one in the file has too.
#define TABLE_OF_SAME_ROWS(Type) template std::shared_ptr<Type> LoadTable<Type>();

namespace Game {

template <class T>
std::shared_ptr<T> LoadTable() {
    auto table = std::make_shared<T>();
    table->Init();
    // The game must not begin without it: records would drop what they no longer find there.
    if (table->DesList().empty())
        throw std::runtime_error("no rows in the table " + Engine::PrettyTypeName(typeid(T)));
    GameTables::Loaded().push_back(table);
    return table;
}

template <class TValue>
BaseCfgs<TValue>::BaseCfgs() = default;
template <class TValue>
BaseCfgs<TValue>::~BaseCfgs() = default;

template <class TValue>
void BaseCfgs<TValue>::Init(const std::string& args) {
    File file;
    if (!LoadFromAB(args.empty() ? ClassName() : args, Engine::ValueTypeOf<File>(), &file))
        file.datas.reset();
    datas = std::move(file.datas);
    if (datas) std::erase(*datas, nullptr);
    AfterLoaded();
}

template <class TValue>
void BaseCfgs<TValue>::AfterLoaded() {
    auto listRows = [this] {
        rows.clear();
        if (datas)
            for (auto& row : *datas) rows.push_back(row.get());
    };
    listRows();
    DoAfterConfigLoaded();
    listRows();  // it may have sorted them
    ForgetIndex(datas != nullptr);
    if (!datas) {
        Engine::WriteLog(Engine::LogKind::Error,
                         "读取到了空的表,type=" + Engine::PrettyTypeName(typeid(TValue)));
        return;
    }
    for (auto& row : *datas) {
        AddToIndex(GetID(*row), row.get());
        DispatchItem(*row);
    }
    GenericDicEnd();
}

template <class TValue>
void BaseCfgs<TValue>::OnLoadFailAndNew() {
    Engine::WriteLog(Engine::LogKind::Error, Engine::PrettyTypeName(typeid(TValue)) + " LoadFail");
}

template <class TValue>
const Engine::ValueType& BaseCfgs<TValue>::RowType() const {
    return Engine::ValueTypeOf<TValue>();
}

template <class TValue>
const std::string& BaseCfgs<TValue>::GetID(const TValue& row) const {
    return row.ID;
}

}  // namespace Game
