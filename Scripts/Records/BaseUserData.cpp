/*
 * Names, stamps and saves records, and copies described objects. SaveData hands over the text at
 * once or, while a SavedOnce lives, only notes the record in a shared list. The outermost
 * SavedOnce empties that list by calling SaveData again.
 */
#include "Scripts/Records/BaseUserData.h"

#include <algorithm>

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Records/Saves/GameDataSaveHelper.h"

namespace Game {

std::string UserDataRecord::DefaultFileName() const {
    return FileName.empty() ? Engine::PrettyTypeName(typeid(*this)) : FileName;
}

void UserDataRecord::SetSign() {
    if (deviceId.empty()) deviceId = Tools::GetDeviceID();
    // Stays empty until an account is logged in; a later save can then fill it.
    if (unionId.empty() && Neighbours::IsAccountLogin()) unionId = Neighbours::AccountId();
    if (tkID.empty()) tkID = Tools::GetTkID();
}

void UserDataRecord::SaveData() {
    auto& changed = SavedOnce::changed;
    if (SavedOnce::depth > 0) {
        if (std::find(changed.begin(), changed.end(), this) == changed.end()) changed.push_back(this);
        return;
    }
    SetSign();
    // The text is the copy: whatever changes from here on belongs to the next save.
    GameDataSaveHelper::AddData(DefaultFileName(), WriteText());
}

SavedOnce::~SavedOnce() {
    // Inner ones only count down. The depth must be 0 before the loop, or SaveData would just note
    // the records again.
    if (--depth > 0) return;
    for (auto& record : std::exchange(changed, {}))
        if (record) Engine::Guard("SaveData", [&] { record->SaveData(); });
}

bool CloneExtend::CopyFields(const Engine::RecordType& type, void* to, const void* from) {
    for (auto& field : type.fields) {
        auto assign = field.assign;
        if (!assign)
            return Log::e(Format("=克隆=type={0} name={1}  {2}", type.name, field.name, "no copies")), false;
        assign(field.address(to), field.address(const_cast<void*>(from)));
    }
    return true;
}

}  // namespace Game
