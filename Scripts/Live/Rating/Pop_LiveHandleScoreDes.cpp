/*
 * Explains the streamer's handling scores, one cell for each property, and offers a way to the
 * character screen. RefreshUI gives every cell its property, and the cell fetches level and score
 * from the character record itself.
 */
#include "Scripts/Live/Rating/Pop_LiveHandleScoreDes.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Live/Neighbours.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/People/CharacterCfgs.h"

namespace Game {
FOUND_BY_NAME(Sol_HandleScoreCell)
FOUND_BY_NAME(Pop_LiveHandleScoreDes)

Ref<Pop_LiveHandleScoreDes> Pop_LiveHandleScoreDes::Open() {
    return PopMgr::Instance()->Open<Pop_LiveHandleScoreDes>();
}

void Pop_LiveHandleScoreDes::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_LiveHandleScoreDes::Close});
    ExtendMethods::SetOnClick(UIBtn_Jump, {this, &Pop_LiveHandleScoreDes::OnJumpClick});
}

void Pop_LiveHandleScoreDes::RefreshUI(const OpenData&) {
    // The position of a cell is its property, so the cells must stand in the order of
    // ECharacterProperty and not outnumber it.
    for (size_t i = 0; i < characterHandleScore.size(); i++)
        characterHandleScore[i]->InitData(ECharacterProperty(i));
}

void Pop_LiveHandleScoreDes::OnJumpClick() {
    Close();
    // The store is closed only if it is open, and before the character screen is called up.
    if (PopMgr::Instance()->Find(EPopName::Pop_LiveStore))
        PopMgr::Instance()->CloseAndRecycle(EPopName::Pop_LiveStore);
    Ways::OpenCharacterInfo();
}

void Sol_HandleScoreCell::InitData(ECharacterProperty property) {
    auto& streamer = *GameDataMgr::_CharacterUserData;
    std::string name;
    // Returns the icon and writes the shown name through the pointer, so it must run before name
    // is used.
    const std::string icon = CharacterCfgs::ConvertCharacterPropertyToString(property, &name);
    KKImg_HandleIcon->SetSprite(LoadAsset<Engine::Sprite>(ABNames::ui, icon));
    KKTxt_HandleNameAndLevel->SetText(Format("{0}Lv.{1}", name, streamer.GetTargetPropertyLv(property)));
    KKTxt_HandleScore->SetText(
        Format(ExtendMethods::_ToLanguage("技巧:{0}"), streamer.GetTargetPropertyScore(property)));
}

}  // namespace Game
