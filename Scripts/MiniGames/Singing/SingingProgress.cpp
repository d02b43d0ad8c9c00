/*
 * Carries one bar to the left past the pointer, turns the finger's press, hold and release into
 * filled stretches, and judges the bar once its end has gone by. Update drives it: Press begins a
 * stretch, Hold lengthens it, EndHold lets go and Pass gives the verdict. What must outlast this
 * object is written straight into the PerProgressData, from which Init draws the bar again; the
 * fields about the present press are not kept. Places are counted from the bar's beginning, so the
 * pointer's place grows as the bar moves.
 */
#include "Scripts/MiniGames/Singing/SingingProgress.h"

#include "Engine/Motion/Animator.h"
#include "Engine/Run/Input.h"
#include "Scripts/MiniGames/Singing/Pop_LiveSinging.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/GameSettings.h"

namespace Game {
FOUND_BY_NAME(SingingProgress)

DESCRIBED(SingingProgress, Component, bg, fill, symbolPres, symbolContent, fillContent, starStart, starEnd)

namespace {

const SmallGameSettings& Rules() {
    return *GameDataMgr::GameSettings->m_SmallGameSettings;
}

void ShowStar(const Ref<Engine::Animator>& star, bool isLight) {
    star->Play(isLight ? "Singing_BarStar_Animation_True_Idle" : "Singing_BarStar_Animation_False_Idle");
}

}  // namespace

// The record is kept by address and must outlive the bar. Until this has run, Update does nothing.
void SingingProgress::Init(Pop_LiveSinging& pop, const Ref<Node>& thePointer, float theSpeed,
                           PerProgressData& progress) {
    popLiveSinging = &pop;
    pointer = thePointer;
    speed = theSpeed;
    perProgress = &progress;
    GetNode().SetLocalPosition(progress.pos);
    bg->GetNode().SetSize({progress.length, bg->GetNode().Size().y});
    starEnd->GetNode().SetLocalPosition({progress.length, 0});
    ShowStar(starStart, progress.startIsLight);
    ShowStar(starEnd, progress.endIsLight);
    for (auto& stretch : progress.perFillInfoDatas) AddStretch(stretch);
    for (size_t i = 0; i < progress.perSymbosInfos.size(); i++) {
        auto& symbol = progress.perSymbosInfos[i];
        // The patterns are used in turn: with three of them the fourth note takes the first again.
        // There must be at least one, or the remainder divides by zero.
        Node& made = symbolPres[i % symbolPres.size()]->GetNode().Clone(*symbolContent);
        made.SetActive(true);
        made.SetLocalPosition(symbol.pos);
        // Same order as perSymbosInfos, for Fill uses one index for both.
        symbols.push_back(made.Get<Engine::Animator>());
        symbols.back()->Play(symbol.isLight ? "Singing_BarSymbol_Animation_Start"
                                            : "Singing_BarSymbol_Animation_False_Idle");
    }
    // What was paid before the game was closed is not paid again.
    const float share = progress.length * ExtendMethods::_ToFloat(Rules().InteractAddEnergyPerPercent);
    // With a share of 40 and 100 already filled this gives 1 + 2 = 3, so the next energy comes
    // beyond 120.
    addEnergyIndex = 1 + int32_t(progress.GetNowFillLength() / share);
}

float SingingProgress::PointerAt() const {
    return GetNode().FromWorld(pointer->WorldPosition()).x;
}

void SingingProgress::Update() {
    if (!perProgress || !popLiveSinging->isCanMove()) return;
    // The record moves first and the node follows it, so a bar built anew stands where the old one
    // was.
    perProgress->pos.x -= GetScene().Time().delta * speed;
    GetNode().SetLocalPosition(perProgress->pos);
    // A judged bar still slides away with the song, but no longer hears the finger.
    if (perProgress->isEnd) return;
    const float at = PointerAt();
    if (at > perProgress->length) return Pass();
    auto& finger = GetScene().Get<Engine::Input>();
    if (finger.Pressed())
        Press(at);
    else if (finger.Held())
        Hold(at);
    else if (finger.Released()) {
        EndHold();
        popLiveSinging->HideTapTip(false);
    }
}

// ---- the finger

void SingingProgress::Press(float at) {
    // A press may come up to 40 units ahead of the bar: at -30 it counts, at -40 it only brings
    // the tip.
    constexpr float Early = 40;
    if (at <= -Early) return popLiveSinging->ShowTapTip();
    perProgress->isStart = startFill = true;
    // Makes the next Fill open a new stretch. Otherwise a second press would lengthen the old one
    // across the gap.
    hasStretch = false;
    // A press at -30 fills from 0, one at 50 from 50; what was missed before it stays empty.
    fillStart = std::max(0.f, at);
    // The first star is won only by a press ahead of the beginning, and only once.
    _isLightStar = at < 0 && !perProgress->startIsLight;
    if (_isLightStar) {
        perProgress->startIsLight = true;
        starStart->Play("Singing_BarStar_Animation_Start");
    }
    popLiveSinging->HideTapTip(true);
    popLiveSinging->PlayHoldCircle(AtPointer(), _isLightStar ? "Singing_HoldCircle_Animation_True_Start"
                                                             : "Singing_HoldCircle_Animation_False_Start");
    // The press fills within its own frame; startFill is already set, so Hold accepts it.
    Hold(at);
}

void SingingProgress::Hold(float at) {
    // A finger that was down before the bar came near does not count: it takes a new press to hold
    // a bar.
    if (!startFill) return popLiveSinging->ShowTapTip();
    CheckEndStar(at);
    // Held ahead of the bar, nothing fills until its beginning reaches the pointer.
    if (at >= 0) Fill(at);
}

void SingingProgress::EndHold() {
    // Both a release and Pass come here, so the exit animation plays once for a hold, and not at
    // all for a bar nobody held.
    if (!std::exchange(startFill, false)) return;
    popLiveSinging->PlayHoldCircle(AtPointer(), _isLightStar ? "Singing_HoldCircle_Animation_True_Exit"
                                                             : "Singing_HoldCircle_Animation_False_Exit");
    _isLightStar = false;
}

void SingingProgress::Pass() {
    // Held to the end it is full to its end, however long this frame was.
    if (startFill && GetScene().Get<Engine::Input>().Held()) Hold(perProgress->length);
    EndHold();
    // Set before CheckIsEnd counts the bars, or the last bar would not end the song.
    perProgress->isEnd = true;
    // The perfect share is asked first, so a bar that meets both counts as perfect.
    const int32_t state = perProgress->IsFilledTo(Rules().InteractPerfectBarPercent)  ? 1
                          : perProgress->IsFilledTo(Rules().InteractNormalBarPercent) ? 0
                                                                                      : -1;
    popLiveSinging->PlayResultAnim(AtPointer(), "Singing_ResultText_Animation_Start", state);
    popLiveSinging->CheckIsEnd();
}

Engine::Vec3 SingingProgress::AtPointer() const {
    return {pointer->LocalPosition().x, perProgress->pos.y};
}

// ---- what fills

void SingingProgress::CheckEndStar(float at) {
    constexpr float Near = 20;
    // A bar of 300 lights its last star from 280 on. Pass holds at the full length, so a long
    // frame that jumps over these 20 units still lights it.
    if (perProgress->endIsLight || perProgress->length - at > Near) return;
    perProgress->endIsLight = true;
    starEnd->Play("Singing_BarStar_Animation_Start");
}

void SingingProgress::Fill(float at) {
    // The stretch is made here and not on the press, so a press let go ahead of the bar leaves no
    // empty stretch behind.
    if (!std::exchange(hasStretch, true)) {
        perProgress->perFillInfoDatas.push_back({.pos = {fillStart, 0}});
        AddStretch(perProgress->perFillInfoDatas.back());
    }
    auto& stretch = perProgress->perFillInfoDatas.back();
    // Measured from the start rather than added up frame by frame, so no error gathers.
    stretch.length = at - fillStart;
    ShowStretch(stretch);
    const float share = perProgress->length * ExtendMethods::_ToFloat(Rules().InteractAddEnergyPerPercent);
    // One call pays one share at most, and the index keeps a share from being paid twice.
    if (perProgress->GetNowFillLength() > share * float(addEnergyIndex)) {
        addEnergyIndex++;
        InteractGameHelper::AddEnergy(pointer, Rules().InteractAddEnergy);
    }
    for (size_t i = 0; i < symbols.size(); i++) {
        auto& symbol = perProgress->perSymbosInfos[i];
        // A note lights only within the present stretch: pressed at 100 and now at 160, the one at
        // 120 lights and the one at 80 stays dark.
        if (symbol.isLight || symbol.pos.x < fillStart || symbol.pos.x > at) continue;
        symbol.isLight = true;
        symbols[i]->Play("Singing_BarSymbol_Animation_Start");
    }
}

void SingingProgress::AddStretch(const PerFillInfoData& data) {
    Node& made = fill->GetNode().Clone(*fillContent);
    made.SetActive(true);
    made.SetLocalPosition(data.pos);
    // Must come before ShowStretch, which sizes the last of the fills.
    fills.push_back(made.Get<KKImage>());
    ShowStretch(data);
}

void SingingProgress::ShowStretch(const PerFillInfoData& data) {
    Node& node = fills.back()->GetNode();
    node.SetSize({data.length, node.Size().y});
}

}  // namespace Game
