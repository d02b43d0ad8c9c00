/*
 * Gives other parts of the game their way to the live's window, its room, the door and several
 * popups, without their knowing these classes. AnswerNeighbours puts the functions above it, and
 * some lambdas, into the slots of Neighbours and Ways; it is handed to StartRoad when the program
 * loads. The functions look up their target at each call, and where a window, chair or door is not
 * there they do nothing or answer false.
 */
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/GameView/Navigation/ScenesNavigation.h"
#include "Scripts/GameView/Neighbours.h"
#include "Scripts/GameView/Streamer/StreamerFSM.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/GameView/View_LiveRoom.h"
#include "Scripts/Live/AudienceInteract_ButtonDialog.h"
#include "Scripts/Live/Door/Pop_SpecialTask.h"
#include "Scripts/Live/Door/Slot_LiveRoomDoor.h"
#include "Scripts/Live/FBtn_Streaming.h"
#include "Scripts/Live/Group_RandomEvent.h"
#include "Scripts/Live/Pop_ProficiencyPropAdd.h"
#include "Scripts/Live/Pop_ProficiencyUpStage.h"
#include "Scripts/Live/Preparing/Pop_LivePrepare.h"
#include "Scripts/Live/Rating/Pop_LiveHandleScoreDes.h"
#include "Scripts/Live/Rating/Pop_LiveRateRequest.h"
#include "Scripts/Live/Window_LiveStreaming.h"
#include "Scripts/Missions/Neighbours.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/Ways.h"

namespace Game {
namespace {

// ---- the live's window

void ShowEnergyChange(int64_t change) {
    // A gain needs its plus sign added, while a loss brings its own minus: 5 becomes +5, -3 stays
    // -3, and 0 has no sign.
    if (auto window = Window_LiveStreaming::Get())
        window->Group_LiveEnergyInfo->PlayChangeEnergyTxt(Format(change > 0 ? "+{0}" : "{0}", change),
                                                          change < 0);
}

void ShowEnergyFull() {
    if (auto window = Window_LiveStreaming::Get()) window->Group_LiveEnergyInfo->PlayAreadyFullAnim();
}

void ShowSpeedUp(Vec2 place) {
    if (auto window = Window_LiveStreaming::Get())
        window->FlyToProgressTarget(place, EFlyEffModle::FlyHeart, 0.6f);
}

void ShowEnergyNotEnough(Vec2 place) {
    if (auto window = Window_LiveStreaming::Get()) window->ShowEnergyNotEnoughTip(place);
}

void FlyEnergyPoint(Vec2 from, const std::function<void()>& onLanded) {
    // onLanded is called at the end of the flight. Without a window there is no flight and no
    // call, so nothing essential may depend on it.
    if (auto window = Window_LiveStreaming::Get())
        window->FlyToProgressTarget(from, EFlyEffModle::FlyEnergyPoint, 0.4f, onLanded);
}

// ---- the room

void ShowStreamerBubble(const std::string& text) {
    auto bubble = AudienceInteract_ButtonDialog::Instance;
    if (!bubble) return;
    // An empty text still shows the button, only without words.
    text.empty() ? bubble->ShowOnlyDialogButton() : bubble->ShowBothDialogButton(text);
}

void ShowLiveIsOver(const std::string& gameId) {
    auto* game = GameDataMgr::LiveGameCfgs->GetDataByID(gameId);
    if (!game) return;
    // Runs when the icon has been loaded, after this function has returned, so it holds its own
    // name and nothing of the local variables.
    auto show = [name = game->NameID](const AssetRef<Engine::Sprite>& icon) {
        using ExtendMethods::_ToLanguage;
        Neighbours::OpenNotification(icon, Format(_ToLanguage("Notice_UI_1011"), _ToLanguage(name)),
                                     _ToLanguage("Notice_UI_1012"));
    };
    AssetBundleMgr::Instance().LoadAssetAsync<Engine::Sprite>(ABNames::livegameicon, game->ItemIcon, show);
}

// ---- who lives in the room

Ref<Slot_LiveRoomChair> Chair() {
    // Null both when the room's view is not found and when it has no such chair, so callers need a
    // single check.
    auto room = ViewMgr::Instance()->Find<View_LiveRoom>(EGameView::View_LiveRoom);
    return room ? room->FindSlot<Slot_LiveRoomChair>(ELiveRoomEquipType::Chair) : nullptr;
}

void ThankForGift(const std::string& words) {
    if (auto chair = Chair())
        chair->Streamer()->SwitchState(EBaseCharacterState::StreamerInLiveGetGift, words);
}

// The streamer follows the live unasked.
void PlayCharacterLiveAnim(const std::string& friendId) {
    if (auto chair = Chair()) chair->ShowFriend(friendId);
}

void EndCharacterLiveAnim() {
    if (auto chair = Chair()) chair->HideFriend();
}

// ---- who comes in

bool OpenDoorToSpecialVisitor() {
    auto door = Slot_LiveRoomDoor::Find();
    // False tells the caller that no special visitor was at the door and nothing was opened.
    // Otherwise the door behaves as if the player had tapped it.
    if (!door || door->m_CurStatus() != EDoorStatus::SpecialVisitor) return false;
    door->OnDoorClickAreaSelect();
    return true;
}

void ResetDoorSpecialEvent() {
    if (auto door = Slot_LiveRoomDoor::Find()) door->ResetSpecialEvent();
}

void OpenSpecialTask(const std::string& eventId, Delegate<> onClose) {
    // The lambda holds its own copy of onClose, since the popup closes long after this call.
    Pop_SpecialTask::Open(eventId, [onClose] { onClose(); });
}

std::optional<std::string> FriendInPreparation() {
    auto pop = PopMgr::Instance()->FindActive<Pop_LivePrepare>();
    // No value means that the popup is not open, which differs from an open popup that returns an
    // empty id.
    if (!pop) return {};
    return pop->curFriendId();
}

bool IsRoomAskingForTap() {
    auto event = FBtn_RandomEvent::Instance;
    auto live = FBtn_Streaming::Instance;
    auto door = Slot_LiveRoomDoor::Find();
    // One of the three is enough, and one that does not exist counts as not asking.
    return (event && event->IsEventOpen()) || (live && live->IsPointedAt()) || (door && door->IsVisited());
}

void RaiseProficiency(const std::string& gameId, Delegate<> onClose) {
    // A stage that can be gained now comes before the popup for adding proficiency. Either one is
    // given onClose, so the caller need not know which was opened.
    if (GameDataMgr::_LiveGameUserData->CheckGameCanUpStage(gameId))
        PopMgr::Instance()->Open<Pop_ProficiencyUpStage>(Pop_ProficiencyUpStageOpenArgs{gameId, onClose});
    else if (auto pop = Pop_ProficiencyPropAdd::Open())
        pop->SetGameID(gameId)->SetCloseCallBack(onClose)->RefreshUI();
}

// Each slot is simply overwritten, so a second run would leave the same functions in place.
void AnswerNeighbours() {
    Neighbours::OpenLiveWindow = [] {
        // While the player is on an outing, it waits at home.
        auto room = ScenesNavigation::CurrentFocusNode;
        // Without a focused scene the window is not opened either.
        if (room && room->GetViewType() != EGameView::View_ActivityGame) Window_LiveStreaming::Open();
    };
    // On the left is the slot in Neighbours, on the right the function of the same name above. The
    // qualifier is what tells them apart.
    Neighbours::ShowEnergyChange = ShowEnergyChange;
    Neighbours::ShowEnergyFull = ShowEnergyFull;
    Neighbours::FlyEnergyPoint = FlyEnergyPoint;
    Neighbours::RaiseLiveWindow = [] {
        // After the live there is no energy to look at, and its rating must not be covered.
        auto window = Window_LiveStreaming::Get();
        if (window && LiveHelper::CheckIsInLive()) window->ChangeTopGroupOrder();
    };
    // Unlike raising, this does not ask whether the live is still on: a window raised during the
    // live must also come down after its end.
    Neighbours::LowerLiveWindow = [] {
        if (auto window = Window_LiveStreaming::Get()) window->RecoverTopGroupOrder();
    };
    Neighbours::ShowSpeedUp = ShowSpeedUp;
    Neighbours::ShowEnergyNotEnough = ShowEnergyNotEnough;
    Neighbours::ShowStreamerBubble = ShowStreamerBubble;
    Neighbours::ShowLiveIsOver = ShowLiveIsOver;
    Neighbours::FriendInPreparation = FriendInPreparation;
    Neighbours::ThankForGift = ThankForGift;
    Neighbours::PlayCharacterLiveAnim = PlayCharacterLiveAnim;
    Neighbours::EndCharacterLiveAnim = EndCharacterLiveAnim;
    Neighbours::OpenDoorToSpecialVisitor = OpenDoorToSpecialVisitor;
    Neighbours::ResetDoorSpecialEvent = ResetDoorSpecialEvent;
    Neighbours::OpenSpecialTask = OpenSpecialTask;
    Ways::PresentParcel = [] {
        if (auto door = Slot_LiveRoomDoor::Find()) door->OnDeliverSelect();
    };
    Neighbours::IsRoomAskingForTap = IsRoomAskingForTap;
    Ways::PrepareLive = [](const std::string& gameId) {
        PopMgr::Instance()->Open(EPopName::Pop_LivePrepare, Pop_LivePrepareOpenArgs{gameId});
    };
    Ways::RaiseProficiency = RaiseProficiency;
    Ways::ExplainHandleScore = [] { Pop_LiveHandleScoreDes::Open(); };
    // The jumps for picture and for sound equipment share onToStore; only the character jump leads
    // to onToSkills.
    Ways::ExplainTrophies = [](const std::string& gameId, Delegate<> onToStore, Delegate<> onToSkills) {
        if (auto pop = PopMgr::Instance()->Open<Pop_LiveRateRequest>(Common_StringArgs{gameId}))
            pop->SetOnJumpToPictureEquip(onToStore)->SetOnJumpToSoundEquip(onToStore)->SetOnJumpToCharacter(
                onToSkills);
    };
}

// The value is not read; its initialisation does the joining. Nothing outside can refer to this
// file's names, so if it went into a static library, a linker could drop it together with all
// these answers.
const bool joined = StartRoad::Join("Live.Init", AnswerNeighbours);

}  // namespace
}  // namespace Game
