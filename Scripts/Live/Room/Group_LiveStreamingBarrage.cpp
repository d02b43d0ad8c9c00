/*
 * Sends one comment from right to left along its track and reports back once it has left the
 * picture or has been dealt with. InitData dresses the line first and then starts the run, because
 * the run depends on the width of the text. Only bad comments can be dealt with: that stops the
 * run, gives energy and fades the line out. A line ends through one of the two callbacks, not
 * both.
 */
#include "Scripts/Live/Room/Group_LiveStreamingBarrage.h"

#include <algorithm>
#include <limits>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/Live/LiveBarrageCfgs.h"

namespace Game {
FOUND_BY_NAME(Group_LiveStreamingBarrage)

void Group_LiveStreamingBarrage::InitData(const Ref<Node>& track, EBarrageType kind, Callback atEnd,
                                          Callback whenDealt, float seconds) {
    ExtendMethods::SetOnClick(UIBtn_Barrage, {this, &Group_LiveStreamingBarrage::Deal});
    content = track;
    type = kind;
    onMoveEnd = std::move(atEnd);
    onClick = std::move(whenDealt);
    durtion = seconds;
    isDeal = false;
    Refresh();
    Cross();
}

// Lines are reused, so this also undoes what Deal and FadeAway left behind: the effect, the hidden
// text and its pale colour.
void Group_LiveStreamingBarrage::Refresh() {
    const bool isBad = type == EBarrageType::Bad;
    const std::string& game = GameDataMgr::_LiveUserData->GameID;
    auto& comments = *GameDataMgr::LiveBarrageCfgs;
    autoCollectEffAnim->GetNode().SetActive(false);
    ground->SetActive(!isBad);
    kkImgClickArea->SetActive(isBad);
    KKTxt_Barrage->GetNode().SetActive(true);
    KKTxt_Barrage->SetText(isBad ? comments.RandomGetBadBarrage(game)
                                 : comments.RandomGetNormalBarrage(game));
    KKTxt_Barrage->SetColor(isBad ? Tools::GetColorHex("#F95E98") : Color());
    constexpr float Margins = 44;
    GetNode().SetSize({KKTxt_Barrage->PreferredSize().x + Margins, GetNode().Size().y});
}

/// All run at one pace, so that none catches up with another: a short one starts further out. One that would
/// still run over the one before it waits behind it, but not for long; one that darts in does not wait.
void Group_LiveStreamingBarrage::Cross() {
    // On a track 900 wide, a line of 244 with 10 seconds plans to start at 450 + 176 = 626 and
    // covers 1320 at a pace of 132. A line of 300 starts at 570 and covers 1320 as well. If the
    // one before ends at 700, the first starts at 712 and takes about 10.7 seconds at the same
    // pace.
    constexpr float Long = 420, Gap = 12, LongestWait = 400, Dart = 1;
    const float edge = content->Size().x / 2, length = GetNode().Size().x;
    const float planned = edge + std::max(0.f, Long - length), pace = (planned + edge + length) / durtion;
    const float latest = durtion > Dart ? planned + LongestWait : planned;
    const float start = std::clamp(EndOfTrack() + Gap, planned, latest);
    GetNode().SetLocalPosition({start, 0});
    crossing.Kill();
    crossing = Engine::Tween::LocalX(GetNode(), -edge - length, (start + edge + length) / pace)
                   .Eased(Engine::Ease::Linear)
                   .OnComplete({this, [this] { onMoveEnd(*this); }});
}

/// Where the last of those that run on the track ends.
float Group_LiveStreamingBarrage::EndOfTrack() const {
    // On an empty track this stays the lowest float, and the clamp in Cross lifts it to the
    // planned start.
    float end = std::numeric_limits<float>::lowest();
    for (Node* other : content->Children())
        if (other != &GetNode() && other->IsActive())
            end = std::max(end, other->LocalPosition().x + other->Size().x);
    return end;
}

void Group_LiveStreamingBarrage::Deal() {
    if (isDeal || type == EBarrageType::Normal) return;
    isDeal = true;
    // The line stands still from here on, and onMoveEnd is no longer called.
    crossing.Kill();
    kkImgClickArea->SetActive(false);
    ground->SetActive(true);
    KKTxt_Barrage->SetColor(Color().WithAlpha(0.6f));
    autoCollectEffAnim->GetNode().SetActive(true);
    autoCollectEffAnim->Play("Barrages_Animation", 0);
    LiveHelper::SendEnergy(GetNode().WorldRect().Center(),
                           GameDataMgr::GameSettings->m_BarrageSettings->AddEnergyPerBarrage);
    StartRoutine(FadeAway(), "FadeAway");
}

Routine Group_LiveStreamingBarrage::FadeAway() {
    co_await Seconds(1.5f);
    KKTxt_Barrage->GetNode().SetActive(false);
    ground->SetActive(false);
    co_await Seconds(0.8f);
    autoCollectEffAnim->GetNode().SetActive(false);
    // Comes last, after 2.3 seconds in all, because the owner may reuse the line from then on.
    onClick(*this);
}

// Stops both the run and the fading, so that neither callback arrives for a line already taken
// back.
void Group_LiveStreamingBarrage::OnRecycle() {
    crossing.Kill();
    StopRoutine("FadeAway");
}

}  // namespace Game
