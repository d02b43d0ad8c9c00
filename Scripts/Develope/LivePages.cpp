/*
 * Fills the pages that steer a live: energy, the layers of the room, equipment, bad comments,
 * bombs and the small games. Most buttons set switches in LiveHelper or call into the open room,
 * and do nothing to the room when none is open. Inputs store what is typed, and a separate button
 * applies it. The small games all start through Play, and the two game pages share AddStart for
 * their test settings.
 */
#include "Scripts/Develope/Pages.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Live/Room/RoomCanvas.h"
#include "Scripts/MiniGames/Cannon/Pop_LiveCannon.h"
#include "Scripts/MiniGames/InteractGameHelper.h"
#include "Scripts/MiniGames/Pop_Interact.h"
#include "Scripts/MiniGames/Pop_LiveBarrage.h"
#include "Scripts/MiniGames/Pop_LiveQA.h"
#include "Scripts/MiniGames/Singing/Pop_LiveSinging.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Develope {
namespace {

// A layer that is hidden makes nothing new.

void ShowBarrages(bool on) {
    if (!RoomCanvas::Instance) return;
    auto& barrages = *RoomCanvas::Instance->Barrages;
    barrages.SetActive(on);
    // The layer has to be active before it is asked to spawn. Hiding clears the flag by hand.
    on ? barrages.CheckNeedSpawnBarrage() : void(barrages.isSpawnBarrage = false);
}

void ShowGifts(bool on) {
    if (!RoomCanvas::Instance) return;
    auto& gifts = *RoomCanvas::Instance->Gifts;
    gifts.SetActive(on);
    // Same order as for the comments: first active, then spawning.
    on ? gifts.CheckNeedSpawnGift() : void(gifts.isSpawnGift = false);
}

void UseEquipment(int64_t level) {
    SavedOnce saved;
    auto& room = *GameDataMgr::_LiveRoomEquipUserData;
    std::vector<const LiveRoomEquipCfgsItem*> pieces;
    // Goes through all types of equipment and collects the piece of this level. A type without one
    // is left out, and what is in use there stays.
    for (auto& type : Engine::EnumMembers<ELiveRoomEquipType>())
        if (auto* piece = GameDataMgr::LiveRoomEquipCfgs->GetTargetTypeAndLvelData(
                ELiveRoomEquipType(type.value), level))
            pieces.push_back(piece);
    for (auto* piece : pieces) {
        // Only missing pieces are added, so pressing again does not add them twice; each is then
        // put to use either way.
        if (!room.CheckHaveEquip(piece->ID)) room.AddANewEquip(piece->ID, 0, false);
        room.ForceUseEquip(piece->ID);
    }
}

void SpawnBomb() {
    // Outside a running live the press ends with a message instead of a bomb.
    if (LiveHelper::GetCurLiveStatus() != ELiveStatus::InLiving)
        return UIMgr::ShowMessageCenter("直播已完成,无法创建炸弹");
    if (RoomCanvas::Instance) RoomCanvas::Instance->Bomb->ForceSpawnBomb();
}

template <class... Pops>
void ClosePops() {
    // Find may give null for a window that is not open, so each result is tested before it is
    // closed.
    auto close = [](auto pop) {
        if (pop) pop->Close();
    };
    (close(PopMgr::Instance()->Find<Pops>()), ...);
}

/// Whatever the live is at. An open game would end the new one when its award is collected.
Delegate<> Play(EInteractGame game) {
    return [=] {
        ClosePops<Pop_Interact, Pop_LiveQA, Pop_LiveBarrage, Pop_LiveCannon, Pop_LiveSinging>();
        // OpenInteractGame is given no game, so the choice must be stored before the call.
        InteractGameHelper::Instance().SetNowGame(game);
        InteractGameHelper::Instance().OpenInteractGame();
    };
}

void SetBadBarrages(bool isSet, float seconds) {
    // Switch and interval are set together; the buttons that restore normal play pass false and 0.
    LiveHelper::isDevBadBarrageMode = isSet;
    LiveHelper::devBadBarrageInterval = seconds;
}

void SetBombs(bool isSet, int64_t seconds) {
    LiveHelper::isDevBombMode = isSet;
    LiveHelper::devBombInterval = seconds;
}

}  // namespace

void DevelopeButtonRegister_LiveEnergy::Init() {
    AddDelegateButton("能量免消耗", [] { LiveHelper::avoidConsumEnergy = true; });
    AddDelegateButton("正常能量消耗", [] { LiveHelper::avoidConsumEnergy = false; });
    // The factor is copied into each action, so every button keeps its own.
    for (int64_t factor : {1, 2, 3})
        AddDelegateButton(Format("能量x{0}", factor), [=] { LiveHelper::getEnergyTime = factor; });
}

void DevelopeButtonRegister_LiveRoom::Init() {
    AddDelegateButton("添加10个游戏熟练度道具",
                      [] { GameDataMgr::_InBagItemUserData->AddItem("gameprop_prop1", 10); });
    AddDelegateButton("影藏弹幕层", [] { ShowBarrages(false); });
    AddDelegateButton("显示弹幕层", [] { ShowBarrages(true); });
    AddDelegateButton("影藏礼物层", [] { ShowGifts(false); });
    AddDelegateButton("显示礼物层", [] { ShowGifts(true); });
    // The slash makes a panel of its own below this page, which keeps the ten levels off the main
    // one.
    for (int64_t level = 1; level <= 10; level++)
        AddDelegateButton(Format("快速使用设施/购买并使用所有{0}级设施", level),
                          [=] { UseEquipment(level); });
    AddDelegateButton("模拟送快递", [] {
        // Only the event is sent; the page itself changes no record of a delivery.
        MEventCentre::Broadcast(MEventType::OnEquipDeliverStatusChangedArgs,
                                OnEquipDeliverStatusChangedArgs{1, {}});
    });
    AddDelegateButton("生成炸弹", &SpawnBomb);

    // The empty action means that a label is added and no button. Its text is made anew at each
    // drawing, so it follows the interval as it changes.
    AddDelegateButtonWithLabel(
        "直播间",
        [] {
            // Without a live they never come.
            const std::string seconds =
                LiveHelper::CheckIsInLive() ? ToText(LiveHelper::GetBadBarrageSpawnInterval()) : "-";
            return Format("恶意弹幕产生间隔: {0}s", seconds);
        },
        {});
    AddDelegateButton("恢复直播恶意弹幕产生间隔", [] { SetBadBarrages(false, 0); });
    // Ten fixed choices; the whole seconds become a float only when the button is pressed.
    for (int seconds = 1; seconds <= 10; seconds++)
        AddDelegateButton(Format("直播恶意弹幕产生间隔{0}s", seconds),
                          [=] { SetBadBarrages(true, float(seconds)); });
    // Typing changes only the page's own field. The live is not affected until the next button is
    // pressed, which reads the field at that moment. Keeping this in the actions is possible
    // because pages live as long as the program.
    AddInput("输入恶意弹幕产生间隔", [this](auto& text) { _nowInterval = EngineExtensions::ToFloat(text); });
    AddDelegateButton("使用输入的恶意弹幕间隔", [this] { SetBadBarrages(true, _nowInterval); });

    // Works like the input above, but in whole seconds and with a field of its own.
    AddInput("输入炸弹产生最小间隔",
             [this](auto& text) { bombMinInterval = EngineExtensions::ToLong(text); });
    AddDelegateButton(Format("使用输入炸弹最小间隔:{0}s", LiveHelper::GetDevBombInterval()),
                      [this] { SetBombs(true, bombMinInterval); });
    AddDelegateButton("恢复直播炸弹产生最小间隔", [] { SetBombs(false, 0); });
    AddDelegateButton("炮弹小游戏", Play(EInteractGame::LiveCannon));
    AddDelegateButton("唱歌小游戏", Play(EInteractGame::LiveSinging));
}

/// Where the game's questions or comments begin, and whether that counts.
template <class Game>
void SmallGamePage::AddStart() const {
    // The values are static members of Game, so each game has its own start and switch, and the
    // two pages do not disturb each other.
    AddInput("指定第几个开始", [](auto& text) { Game::targetOrder = EngineExtensions::ToInt(text); });
    // Reads the switch at each drawing, so it follows the button below without being told.
    AddLabel("调试状态", [] { return Game::dev_QA_Status ? "开" : "关"; });
    AddDelegateButton("调试开关", [] { Game::dev_QA_Status = !Game::dev_QA_Status; });
}

void DevelopeButtonRegister_LiveRoomQASmallGame::Init() {
    // Starts the game at once; the settings below belong to the same game and are kept between
    // starts.
    AddDelegateButton("QA小游戏", Play(EInteractGame::LiveAQ));
    AddStart<LiveAQGameDataArgs>();
}

void DevelopeButtonRegister_LiveRoomReportBarrageSmallGame::Init() {
    AddDelegateButton("屏蔽弹幕小游戏", Play(EInteractGame::ReportBarrage));
    AddStart<ReportBarrageGameDataArgs>();
}

}  // namespace Develope
