#include "Scripts/Tables/GameSettings.h"

#include "Scripts/Tables/DefineTable.h"

namespace Game {

TABLE(GameSettings)

void GameSettings::DoAfterConfigLoaded() {
    auto first = [](auto& list) {
        // Each settings type gets its own copy, and being static it outlives the call, so the
        // members can keep its address.
        static const typename std::decay_t<decltype(list)>::value_type zeros{};
        if (!list.empty()) return &list.front();
        Engine::WriteLog(Engine::LogKind::Error, "缺少设置: " + Engine::PrettyTypeName(typeid(zeros)));
        return &zeros;
    };
    auto& row = *FirstRow();
    m_BarrageSettings = first(row.Barrage);
    m_LiveGiftSettings = first(row.LiveGift);
    m_SmallGameSettings = first(row.SmallGame);
    m_EnergySettings = first(row.Energy);
    m_CommonSettings = first(row.Common);
}

}  // namespace Game
