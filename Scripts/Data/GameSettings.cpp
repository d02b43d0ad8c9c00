#include "Scripts/Data/GameSettings.h"

namespace Game {

void GameSettings::GenericDicEnd() {
    auto rows = GetListCopy();
    if (rows.empty()) return;
    // A kind that the row lacks counts as one full of zeros, so that who reads it needs no check.
    auto first = [](auto& list) {
        if (list.empty()) {
            Engine::WriteLog(Engine::LogKind::Error, "缺少设置: " + Engine::PrettyTypeName(typeid(list)));
            list.emplace_back();
        }
        return &list.front();
    };
    m_BarrageSettings = first(rows[0]->Barrage);
    m_LiveGiftSettings = first(rows[0]->LiveGift);
    m_SmallGameSettings = first(rows[0]->SmallGame);
    m_EnergySettings = first(rows[0]->Energy);
    m_CommonSettings = first(rows[0]->Common);
}

}  // namespace Game
