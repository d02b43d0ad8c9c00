#include "Scripts/Live/Room/Group_LiveStreamingBarrage.h"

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

void Group_LiveStreamingBarrage::Cross() {
    const float edge = content->Size().x / 2, length = GetNode().Size().x;
    GetNode().SetLocalPosition({edge, 0});
    crossing.Kill();
    crossing = Engine::Tween::LocalX(GetNode(), -edge - length, durtion)
                   .Eased(Engine::Ease::Linear)
                   .OnComplete({this, [this] { onMoveEnd(*this); }});
}

void Group_LiveStreamingBarrage::Deal() {
    if (isDeal || type == EBarrageType::Normal) return;
    isDeal = true;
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
    onClick(*this);
}

void Group_LiveStreamingBarrage::OnRecycle() {
    crossing.Kill();
    StopRoutine("FadeAway");
}

}  // namespace Game
