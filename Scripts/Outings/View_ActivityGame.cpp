/*
 * Runs the board of an outing. SetData builds the road first, then the vehicle, then the events,
 * whose places come from the sorted dots. OnMove rolls the vehicle in one tween sequence, and
 * MoveEnd reports what was on the square to the callback that came with the move. tileDots,
 * eventDic and moveStep share one numbering by dot, so SetData must have succeeded before OnMove.
 * LateUpdate pulls the camera along while isFollowing is set, and CloseGame leads through the
 * transition to GoHome.
 */
#include "Scripts/Outings/View_ActivityGame.h"

#include <algorithm>
#include <cmath>

#include "Engine/Motion/Figure.h"
#include "Engine/Motion/Particles.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Stage.h"
#include "Engine/Scene/Template.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/GameView/GameRootMgr.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/GameView/Streamer/StateMachine.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/Outings/Window_ActivityGame.h"
#include "Scripts/Rules/Vehicle.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/UITransitions.h"

namespace Game {
FOUND_BY_NAME(View_ActivityGame)

DESCRIBED(View_ActivityGame, ViewBase, _Car, _Vehicles, _CharacterFsm, _EventParent, _GridMapParent, fx,
          _MoveSpeed, _CharacterTimeScale)

using Engine::Ease;
using Engine::Sequence;
using Engine::Tween;

namespace {

Node& Camera() {
    return UIMgr::Instance->sceneCamera->GetNode();
}

void MoveCameraTo(float x) {
    Vec3 place = Camera().WorldPosition();
    Camera().SetWorldPosition({x, place.y, place.z});
}

template <class T>
AssetRef<T> Load(const std::string& name) {
    return AssetBundleMgr::Instance().LoadAsset<T>(ABNames::view_activitygame, name);
}

}  // namespace

Ref<View_ActivityGame> View_ActivityGame::Get() {
    return ViewMgr::Instance()->Find<View_ActivityGame>(EGameView::View_ActivityGame);
}

void View_ActivityGame::Open() {
    if (auto main = Window_Main::Get()) main->Close();
    GetNode().SetWorldPosition({Camera().WorldPosition().XY(), GetNode().WorldPosition().z});
    sceneNode->Focus();
    _CharacterFsm->playerStateMachine.ChangeStatus(uint32_t(EBaseCharacterState::Idle));
    _CharacterFsm->Get<ChangeCharacterSkinCtr>()->EquipNow();
    _CharacterFsm->Get<Engine::Figure>()->speed = _CharacterTimeScale;
}

// ---- the board

bool View_ActivityGame::SetData(const std::string& mapId) {
    cfgItem = GameDataMgr::ActivityMapCfg->GetConfig(mapId);
    if (!cfgItem) return Log::e("未查询到外出地图:" + mapId), false;
    if (!CreateMap()) return false;
    ChooseVehicle();
    CreateEvent();
    return true;
}

bool View_ActivityGame::CreateMap() {
    auto form = Load<Engine::Template>("Activity_" + cfgItem->ID);
    if (!form) return false;
    Node& map = form->Instantiate(*_GridMapParent);
    _roadTilemap = map.Get<RoadTilemap>();
    for (auto* dot : map.GetAllBelow<TileDot>(true)) tileDots.push_back(dot);
    // After sorting, a dot's place in the list is its number everywhere else, so gaps in the names
    // do no harm: names 0, 2 and 5 become dots 0, 1 and 2.
    std::ranges::sort(tileDots, {}, [](auto& dot) { return dot->Index(); });
    if (!_roadTilemap || tileDots.size() < 2) return Log::e("外出地图没有路:" + cfgItem->ID), false;
    Vec2 start = _roadTilemap->PlaceOn(CellOf(0));
    _Car->SetWorldPosition({start, _Car->WorldPosition().z});
    return true;
}

void View_ActivityGame::ChooseVehicle() {
    auto* row = VehicleRow();
    Node* wanted = row ? _Vehicles->Find(row->IconRes) : nullptr;
    // Without a row, or without a model named like its IconRes, the first child stands in, so
    // there must be at least one.
    if (!wanted) wanted = &_Vehicles->Child(0);
    for (Node* vehicle : _Vehicles->Children()) vehicle->SetActive(vehicle == wanted);
    if (Node* seat = wanted->Find("Seat")) _CharacterFsm->GetNode().SetParent(*seat, false);
}

void View_ActivityGame::CreateEvent() {
    for (auto& [square, info] : PlanBoard(*cfgItem, int32_t(tileDots.size()))) {
        auto form = Load<Engine::Template>(info.eventsItem->Type);
        if (!form) continue;
        const int32_t dot = square - 1;
        Node& made = form->Instantiate(*_EventParent);
        made.SetWorldPosition({tileDots[size_t(dot)]->GetNode().WorldPosition().XY(), -1});
        auto* event = made.Get<ActivityEventBase>();
        event->SetData(info);
        eventDic[dot] = event;
        // At dot 4 a forward step points to dot 5, another one to dot 3. That neighbour must
        // exist, because CellOf reads the list with at(), which throws beyond its ends.
        if (auto* step = dynamic_cast<ActivityEventStep*>(event))
            step->PointTo(AngleOf(
                direction(CellOf(dot), CellOf(info.kind == ActivityEnum::EventForward ? dot + 1 : dot - 1))));
    }
}

RoadTilemap::Cell View_ActivityGame::CellOf(int32_t dot) const {
    return _roadTilemap->WorldToCell(tileDots.at(size_t(dot))->GetNode().WorldPosition().XY());
}

View_ActivityGame::Direction View_ActivityGame::direction(RoadTilemap::Cell from, RoadTilemap::Cell to) {
    // A difference in x decides before y, so (2,1) to (3,2) counts as Right; the same cell twice
    // gives None.
    if (from.x != to.x) return from.x < to.x ? Direction::Right : Direction::Left;
    if (from.y != to.y) return from.y < to.y ? Direction::Up : Direction::Down;
    return Direction::None;
}

float View_ActivityGame::AngleOf(Direction direction) {
    constexpr float angles[] = {0, 0, 180, 90, -90};
    return angles[size_t(direction)];
}

// ---- the way

void View_ActivityGame::OnMove(int32_t moveCount, MoveEndCall moveEnd) {
    _moveEnd = std::move(moveEnd);
    // One who has looked around is brought back to the vehicle first.
    constexpr float FarAway = 2, WayBack = 1, Pause = 0.2f;
    Vec3 place = Camera().WorldPosition();
    // Less than 2 units off, the vehicle starts at once and LateUpdate closes the gap; otherwise
    // the camera travels back before Walk begins.
    if (std::abs(place.x - CameraGoal()) < FarAway) return Walk(moveCount);
    Sequence()
        .Append(Tween::Position(Camera(), {CameraGoal(), place.y, place.z}, WayBack))
        .Wait(Pause)
        .Call({this, [this, moveCount] { Walk(moveCount); }});
}

void View_ActivityGame::Walk(int32_t moveCount) {
    // The roll is cut off at the ends of the road: with 10 dots, 5 from dot 7 leads to 9, and -9
    // leads to 0. With nothing to roll, the sequence still ends in MoveEnd, so the caller gets its
    // answer.
    const int32_t last = int32_t(tileDots.size()) - 1, target = std::clamp(moveStep + moveCount, 0, last);
    Sequence way;
    for (int32_t dot = moveStep; dot != target;) {
        auto from = CellOf(dot);
        dot += target > dot ? 1 : -1;
        auto to = CellOf(dot);
        const Direction ahead = direction(from, to);
        if (std::exchange(lastDir, ahead) != ahead) GetDirTween(way, dot, ahead);
        way.Append(Tween::Position(*_Car, {_roadTilemap->PlaceOn(to), _Car->WorldPosition().z}, _MoveSpeed)
                       .Eased(Ease::Linear));
        // Each square is heard, so that one can count along.
        way.Call([] { MAudioMgr::Instance()->PlaySound("SoundEffect_StreamClick"); });
    }
    // On arrival the vehicle looks along the road ahead, even after rolling back; the last dot has
    // no next cell to look at.
    if (target != last) GetDirTween(way, target, direction(CellOf(target), CellOf(target + 1)));
    way.Call({this, &View_ActivityGame::MoveEnd});
    _CharacterFsm->playerStateMachine.ChangeStatus(uint32_t(EBaseCharacterState::Walk));
    // Already the dot of arrival, though the tweens have yet to run: MoveEnd looks up the event by
    // it.
    moveStep = target;
    isMove = isFollowing = true;
}

// Where the road leads up or down, it looks to the side to which it will turn next.
void View_ActivityGame::GetDirTween(Sequence& way, int32_t dot, Direction ahead) {
    float side = ahead == Direction::Right ? 1 : ahead == Direction::Left ? -1 : 0;
    // Up and down have no side of their own, so the scan runs from this dot to the first cell in
    // another column: columns 4, 4, 3 give -1. If there is none, side stays 0 and the vehicle
    // keeps its look.
    if (ahead == Direction::Up || ahead == Direction::Down)
        for (int32_t next = dot, column = CellOf(dot).x; side == 0 && next < int32_t(tileDots.size()); next++)
            if (int32_t x = CellOf(next).x; x != column) side = x < column ? -1 : 1;
    // A negative x scale mirrors the vehicle. The tiny tween puts the flip at its proper place in
    // the sequence.
    if (side != 0) way.Append(Tween::Scale(*_Car, {side, 1}, 0.001f).Eased(Ease::Linear));
}

void View_ActivityGame::MoveEnd() {
    if (isClosing) return;
    isMove = false;
    _CharacterFsm->playerStateMachine.ChangeStatus(uint32_t(EBaseCharacterState::Idle));
    Ref<ActivityEventBase> event;
    if (auto found = eventDic.find(moveStep); found != eventDic.end()) {
        // The event is hidden, not destroyed, because the callback still reads its goods and
        // position; once erased, a later stop here finds none.
        event = found->second;
        event->GetNode().SetActive(false);
        eventDic.erase(found);
    }
    // Short of the end the answer comes at once; at the end the effect plays first and the answer
    // follows a second later.
    if (moveStep != int32_t(tileDots.size()) - 1) return _moveEnd(event, false);
    Vec3 place = fx->GetNode().WorldPosition();
    fx->GetNode().SetWorldPosition({_Car->WorldPosition().x, place.y, place.z});
    fx->GetNode().SetActive(true);
    fx->Play();
    MAudioMgr::Instance()->PlaySound("SoundEffect_Victory");
    DelayCallAction::Instance()->DelayStart(1, {this, [this, event] { _moveEnd(event, true); }});
}

float View_ActivityGame::CameraGoal() const {
    return std::max(_Car->WorldPosition().x, 0.f);
}

void View_ActivityGame::LateUpdate() {
    if (!isFollowing) return;
    const float goal = CameraGoal(), camera = Camera().WorldPosition().x;
    // Faster than the vehicle, so that it catches up without a jump.
    const float reach = 12 * GetScene().Time().delta;
    // At 0.02 seconds a frame the reach is 0.24: a camera at 1 with its goal at 3 goes to 1.24.
    MoveCameraTo(std::clamp(goal, camera - reach, camera + reach));
    // The gap was measured before the step, so one within reach has just been closed, and
    // following stops once the vehicle rests.
    isFollowing = isMove || std::abs(goal - camera) > reach;
}

// ---- home again

void View_ActivityGame::CloseGame() {
    // Set before the transition, so a vehicle that arrives meanwhile ends in MoveEnd without
    // calling back.
    isClosing = true;
    UITransitions::Instance()->Play({this, [this] {
                                         GoHome();
                                         UITransitions::Instance()->Hide();
                                     }});
}

void View_ActivityGame::GoHome() {
    GameRootMgr::Instance->ResetCamera();
    Close();
    // The outing may have begun in another room than the one that has the focus now.
    BaseSceneNode::SetCameraFocus();
    Window_ActivityGame::CloseWindow();
    ScenesNavigation::DragEnable = true;
    PopMgr::Instance()->CloseAll();
    Window_Main::Open();
}

void View_ActivityGame::OnClosed() {
    // Open gave the focus to the board; the live room takes it back if it is there.
    if (auto room = ViewMgr::Instance()->Find<ViewBase>(EGameView::View_LiveRoom)) room->sceneNode->Focus();
}

}  // namespace Game
