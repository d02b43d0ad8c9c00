/*
 * Shows the progress and energy of a running live and lets hearts, energy points and tips appear
 * over it. Status events lead to one handler, which refreshes the window or closes it when no live
 * is left. Flying things come from small pools in which an inactive node is a free one, so showing
 * and hiding a node also takes it and gives it back.
 */
#include "Scripts/Live/Window_LiveStreaming.h"

#include <algorithm>

#include "Engine/Motion/Particles.h"
#include "Engine/Motion/Trail.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Tables/People/CharacterCfgs.h"
#include "Scripts/UI/MAudioMgr.h"

namespace Game {
FOUND_BY_NAME(Window_LiveStreaming)

using Engine::Tween;

DESCRIBED(Window_LiveStreaming, WindowBase, Group_StreamingInfo, Group_LiveEnergyInfo, heart, energyPoint,
          notEnoughEnergy, canvas)

Ref<Window_LiveStreaming> Window_LiveStreaming::Open() {
    return WindowMgr::Instance()->Open<Window_LiveStreaming>(EWindowName::Window_LiveStreaming);
}

Ref<Window_LiveStreaming> Window_LiveStreaming::Get() {
    return WindowMgr::Instance()->Find<Window_LiveStreaming>(EWindowName::Window_LiveStreaming);
}

void Window_LiveStreaming::Init(const OpenData&) {
    // Take clones these forms, so they must be set before anything flies.
    hearts.form = heart;
    energyPoints.form = energyPoint;
    notEnoughTips.form = notEnoughEnergy;
    for (auto event :
         {MEventType::OnStreamingInfoChanged_NoArgs, MEventType::OnEndImmediatelyStatusChange_NoArgs,
          MEventType::OnFriendAddLiveSpeedStatusChange_NoArgs})
        MEventCentre::AddListener(this, event, &Window_LiveStreaming::OnStreamingStatusChanged_NoArgs);
}

void Window_LiveStreaming::OnRecycled() {
    WindowBase::OnRecycled();
    MEventCentre::RemoveListener(this);
}

void Window_LiveStreaming::Open(const OpenData&) {
    // The other windows lie above it.
    GetNode().SetAsFirstSibling();
    Group_LiveEnergyInfo->InitData();
}

void Window_LiveStreaming::RefreshUI(const OpenData&) {
    Group_StreamingInfo->RefreshUI();
    // The window can be open in other states than InLiving; then only the streaming info remains.
    Group_LiveEnergyInfo->GetNode().SetActive(LiveHelper::GetCurLiveStatus() == ELiveStatus::InLiving);
    Group_LiveEnergyInfo->RefreshUI();
}

void Window_LiveStreaming::OnStreamingStatusChanged_NoArgs() {
    LiveHelper::GetCurLiveStatus() == ELiveStatus::None ? Close() : RefreshUI({});
}

void Window_LiveStreaming::ChangeTopGroupOrder(int32_t order) {
    canvas->SetOrder(order);
    canvas->SetOverrides(true);
}

void Window_LiveStreaming::RecoverTopGroupOrder() {
    // Only the override is lifted. The order itself is set anew with each raise.
    canvas->SetOverrides(false);
}

// ---- what flies

Node& Window_LiveStreaming::Effects::Take() {
    // The caller must activate the node before the next Take, or the same one would be given out
    // twice. The list grows only when all copies are in use: with two in flight a third is cloned,
    // and later flights reuse these three.
    auto free = std::ranges::find_if(copies, [](auto& copy) { return !copy->IsActive(); });
    Node& taken = free != copies.end() ? **free : form->Clone(*form->Parent());
    if (free == copies.end()) copies.push_back(&taken);
    return taken;
}

void Window_LiveStreaming::FlyToProgressTarget(Vec2 start, EFlyEffModle model, float dura, Delegate<> onEnd) {
    const bool isEnergy = model == EFlyEffModle::FlyEnergyPoint;
    const Ref<Node>& goal =
        isEnergy ? Group_LiveEnergyInfo->Tran_Handle : Group_StreamingInfo->progressHandleTran;
    auto burst = isEnergy ? Group_LiveEnergyInfo->Tran_EnergySliderFx : Group_StreamingInfo->slidFX;
    Node& flown = (isEnergy ? energyPoints : hearts).Take();
    if (isEnergy) {
        // A reused copy still has the colour of its last flight, so it is painted each time.
        const Color color = CharacterCfgs::GetTargetPropColor(Group_LiveEnergyInfo->prop);
        for (auto* part : flown.GetAllBelow<Engine::Drawable>(true)) part->SetColor(color);
        burst->SetStartColor(color);
    }
    // Read once at the start: the flight ends here even if the handle moves on meanwhile.
    const Vec3 target = goal->WorldPosition();
    const float height = target.y - start.y;
    // The bend grows with the height. Over a height of 5 the middle lies up to 1 to either side
    // and 1 to 4 above the start; towards a lower goal the height is negative and the middle lies
    // below.
    const Vec3 middle{start.x + Random::Range(-0.2f, 0.2f) * std::abs(height),
                      start.y + Random::Range(0.2f, 0.8f) * height, target.z};
    flown.SetWorldPosition({start, target.z});
    flown.SetActive(true);
    Tween::Path(flown, {middle, target}, dura)
        .OnComplete({this, [this, flown = Ref<Node>(&flown), burst, isEnergy, onEnd] {
                         // Landing frees the copy before onEnd runs, so an onEnd that starts
                         // another flight can already reuse it.
                         Land(*flown, burst);
                         if (isEnergy) MAudioMgr::Instance()->PlaySound("SoundEffect_EnergyParticle");
                         onEnd();
                     }});
}

void Window_LiveStreaming::Land(Node& flown, const Ref<Engine::Particles>& burst) {
    flown.SetActive(false);
    burst->GetNode().SetActive(true);
    burst->Play();
}

void Window_LiveStreaming::ShowEnergyNotEnoughTip(Vec2 place) {
    Node& tip = notEnoughTips.Take();
    tip.SetWorldPosition({place, tip.WorldPosition().z});
    // Near the edge of the screen it moves inwards.
    const float room = std::max(0.f, (tip.Parent()->Size().x - tip.Size().x) / 2);
    Vec3 at = tip.LocalPosition();
    // In a parent 1000 wide, a tip 200 wide has a room of 400, so an x of 450 becomes 400. A tip
    // wider than its parent gets a room of 0 and stays at x 0; without that floor the lower bound
    // would exceed the upper one, which std::clamp does not allow.
    at.x = std::clamp(at.x, -room, room);
    tip.SetLocalPosition(at);
    tip.SetActive(true);
    // Hiding the tip after a second also makes it free for the next Take.
    Tween::Wait(1).BoundTo(tip).OnComplete({&tip, [tip = &tip] { tip->SetActive(false); }});
}

}  // namespace Game
