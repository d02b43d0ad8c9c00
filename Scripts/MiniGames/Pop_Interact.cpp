/*
 * Spins a reel of game icons in a popup and settles on the next mini game. Opening fills the list
 * of games with the target at the end, then the clips call in to build the cells and to start the
 * reel. FixedUpdate or the StartScroll routine moves it, and both end in GlideToTarget, after
 * which OnCenter stores the game and plays the exit clip. The close button and OnCenter share
 * isOver, so only the first of the two takes effect.
 */
#include "Scripts/MiniGames/Pop_Interact.h"

#include "Engine/Motion/Animator.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Lists.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/MiniGames/InteractGameHelper.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Sol_InteractChoosePlatformCell)
FOUND_BY_NAME(Pop_Interact)

using Engine::FrameTime;

DESCRIBED(Pop_Interact, PopBase, UIBtn_Confirm, UIBtn_Close, cell, autoCenterList, anim)

void Sol_InteractChoosePlatformCell::InitData(EInteractGame wanted) {
    game = wanted;
    std::string icon = InteractGameHelper::GetInteractGameIcon(game);
    if (!icon.empty())
        KKImg_PlatformIcon->SetSprite(
            AssetBundleMgr::Instance().LoadAsset<Engine::Sprite>(ABNames::ui, icon));
}

Ref<Pop_Interact> Pop_Interact::Open() {
    return PopMgr::Instance()->Open<Pop_Interact>();
}

void Pop_Interact::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Confirm, {this, &Pop_Interact::OnUIBtn_ConfirmClick});
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_Interact::OnUIBtn_CloseClick});
    MEventCentre::AddListener(this, MEventType::OnGameLiveComplete, &Pop_Interact::OnGameLiveComplete);
}

void Pop_Interact::Open(const OpenData& data) {
    PopBase::Open(data);
    constexpr int PassingBy = 5;
    const auto games = InteractGameHelper::Games();
    interactGameTypes.clear();
    for (int i = 0; i < PassingBy; i++)
        interactGameTypes.push_back(games[size_t(Random::Range(0, int32_t(games.size())))]);
    const EInteractGame last = InteractGameHelper::Instance().lastGame();
    // What lastGame() gives is left out of this draw, so the reel can't land on it. The five that
    // pass by may still show it, and may repeat.
    const EInteractGame target = ExtendMethods::_GetRandElement(
        ExtendMethods::_Where(games, [last](EInteractGame game) { return game != last; }));
    // Must stay the last entry, here index 5 of six, because GlideToTarget aims at the end of the
    // list.
    interactGameTypes.push_back(target);
    Log::i(Format("=====>目标小游戏:{0}", ToText(target)));
}

void Pop_Interact::OnClosed() {
    PopBase::OnClosed();
    // The popup may close while the reel still runs, so its sound is stopped here.
    MAudioMgr::Instance()->StopSound(reelSound);
}

void Pop_Interact::OnRecycled() {
    PopBase::OnRecycled();
    MEventCentre::RemoveListener(this);
}

void Pop_Interact::OnUIBtn_ConfirmClick() {
    if (isOver) return;
    anim->Play("Interact_Animation_Update");
    cell->SetActive(false);
}

void Pop_Interact::OnUIBtn_CloseClick() {
    if (std::exchange(isOver, true)) return;
    anim->Play("Interact_Animation_DirectExit");
}

// ---- the reel

void Pop_Interact::SpawnGameCell() {
    autoCenterList->SetIAutoCenterList({this, this});
    autoCenterList->SetCount(int32_t(interactGameTypes.size()));
    // isScroll is still false, so an OnCenter that comes from this placement chooses nothing.
    autoCenterList->ItemCenterIndex(0, true);
}

void Pop_Interact::OnSetData(AutoCenterListItem& item) {
    dynamic_cast<Sol_InteractChoosePlatformCell&>(item).InitData(interactGameTypes[size_t(item.index)]);
}

void Pop_Interact::StartScrollToSelectGame() {
    scrollStatus = Starting;
    reelSound = MAudioMgr::Instance()->PlaySound1("SoundEffect_InteractGameStart");
}

void Pop_Interact::FixedUpdate() {
    if (scrollStatus == Resting || scrollStatus == Gliding || isOver) return;
    constexpr float step = FrameTime::FixedStep;
    // Each stage by its seconds, and by what it adds to the way of a step in a second.
    constexpr struct { float seconds, push; } stages[] = {{}, {1, -70}, {0.5f, 0}, {1, 67}, {0, 67}};
    if (keepTime > 0) {
        keepTime -= step;
    } else {
        // keepTime begins at 0, so the first step after StartScrollToSelectGame already enters
        // SpeedingUp. From rest vx.x falls to about -70 in a second, holds for half a second and
        // comes back to about -3 before the glide.
        scrollStatus = Stage(scrollStatus + 1);
        keepTime = stages[scrollStatus].seconds;
    }
    // The step in which a stage runs out moves nothing, and the next one enters the following
    // stage. Gliding has 0 seconds and must get past this, since its single step starts the glide.
    if (keepTime <= 0 && scrollStatus != Gliding) return;
    vx.x += stages[scrollStatus].push * step;
    autoCenterList->Slide(vx.x);
    if (scrollStatus == Gliding) GlideToTarget(30);
}

Routine Pop_Interact::StartScroll() {
    // Leaves scrollStatus at Resting, so FixedUpdate stays out of the way. The speed goes from
    // -0.1 to about -40 and back to about -0.1.
    vx = {-0.1f, 0};
    constexpr struct { float seconds, push; } stages[] = {{1, -40}, {0.5f, 0}, {1, 40}};
    for (auto& stage : stages)
        for (float left = stage.seconds; left > 0; left -= Engine::Scene::Current().Time().delta) {
            vx.x += stage.push * Engine::Scene::Current().Time().delta;
            autoCenterList->Slide(vx.x);
            co_await NextFrame();
            if (isOver) co_return;
        }
    GlideToTarget(40);
}

void Pop_Interact::GlideToTarget(int32_t frames) {
    // Set before the centring is asked for, because OnCenter ignores whatever comes while this is
    // false.
    isScroll = true;
    autoCenterList->Speed = frames;
    autoCenterList->ItemCenterIndex(int32_t(interactGameTypes.size()) - 1);
}

void Pop_Interact::OnCenter(AutoCenterListItem& item) {
    // isScroll is tested first: otherwise an early centring would set isOver, which stops the reel
    // and deadens both buttons.
    if (!isScroll || std::exchange(isOver, true)) return;
    InteractGameHelper::Instance().SetNowGame(
        dynamic_cast<Sol_InteractChoosePlatformCell&>(item).interactGameType());
    anim->Play("Interact_Animation_Exit");
    LiveHelper::UseInteractPower();
}

void Pop_Interact::OpenGame() {
    InteractGameHelper::Instance().OpenInteractGame();
}

}  // namespace Game
