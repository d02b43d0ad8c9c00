/*
 * Plays the draw as one routine on top of a result that PKHelper already holds. RefreshUI gives
 * the list its length and starts Spin, which keeps replacing liveGameTypes and has the list ask
 * for them again through OnSetData. The random kinds are only for show: at the end the row takes
 * the kinds in PKHelper::perRoundInfos. Copies of the cells then fly to posL, the choose callback
 * runs, and the close callback follows from OnClosed.
 */
#include "Scripts/Competition/Battle/Pop_PKChoosePlatform.h"

#include "Engine/Motion/Tween.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Sol_PKChoosePlatformCell)
FOUND_BY_NAME(Pop_PKChoosePlatform)

using Engine::Tween;

void Sol_PKChoosePlatformCell::InitData(bool isShowUnKnow, ELiveGameType type) {
    liveGameType = type;
    KKImg_PlatformIcon->SetSprite(
        LoadAsset<Engine::Sprite>(ABNames::ui, LiveGameCfgs::GetPlatformIcon(type)));
    KKImg_UnKnow->SetActive(isShowUnKnow);
}

Ref<Pop_PKChoosePlatform> Pop_PKChoosePlatform::Open() {
    return PopMgr::Instance()->OpenToSet<Pop_PKChoosePlatform>();
}

Ref<Pop_PKChoosePlatform> Pop_PKChoosePlatform::SetCloseCallBack(Delegate<> onClose) {
    onCloseCall = std::move(onClose);
    return this;
}

Ref<Pop_PKChoosePlatform> Pop_PKChoosePlatform::SetChooseCallBack(Delegate<> onChoose) {
    onChooseCall = std::move(onChoose);
    return this;
}

Ref<Pop_PKChoosePlatform> Pop_PKChoosePlatform::SetPopPlatformFlyToTargets(std::vector<Vec3> places) {
    posL = std::move(places);
    return this;
}

void Pop_PKChoosePlatform::Open(const OpenData& data) {
    PopBase::Open(data);
    liveGameTypes = PKHelper::RandomGetGameType(int64_t(PKHelper::perRoundInfos.size()));
}

void Pop_PKChoosePlatform::RefreshUI(const OpenData&) {
    autoCenterList->SetIAutoCenterList(Ref<IAutoCenterList>(this, this));
    // Spin keeps liveGameTypes at this length, which the at() in OnSetData relies on.
    autoCenterList->SetCount(int32_t(liveGameTypes.size()));
    CenterRow();
    StartRoutine(Spin());
}

void Pop_PKChoosePlatform::OnClosed() {
    PopBase::OnClosed();
    onCloseCall();
}

void Pop_PKChoosePlatform::OnSetData(AutoCenterListItem& cell) {
    const auto place = size_t(cell.index);
    const bool isHidden = PKHelper::nowPkStatus == EPKStatus::ChoosePlatform &&
                          place < PKHelper::perRoundInfos.size() && PKHelper::perRoundInfos[place].isHide;
    dynamic_cast<Sol_PKChoosePlatformCell&>(cell).InitData(isHidden, liveGameTypes.at(place));
}

// The row always has a cell in its middle; an even one would stand half a cell too far to the right.
void Pop_PKChoosePlatform::CenterRow() {
    auto& cells = autoCenterList->Cells();
    if (cells.size() < 2 || cells.size() % 2) return;
    // Cells 200 apart move the row to x = -100. The place is set, not added to, so calling this
    // again does not push the row further.
    const float step = cells[1]->GetNode().LocalPosition().x - cells[0]->GetNode().LocalPosition().x;
    Node& row = autoCenterList->GetNode();
    row.SetLocalPosition({-step / 2, row.LocalPosition().y, 0});
}

Routine Pop_PKChoosePlatform::Spin() {
    MAudioMgr::Instance()->PlaySound("SoundEffect_PKRandomPlatform");
    // Each pause is a tenth longer than the last: 0.011 s, 0.0121 s and so on up to about 0.21 s,
    // which makes 32 changes in some 2.2 seconds.
    for (float wait = 0.01f; wait < 0.2f;) {
        liveGameTypes = PKHelper::RandomGetGameType(int64_t(liveGameTypes.size()));
        autoCenterList->Refresh();
        wait += wait * 0.1f;
        co_await Seconds(wait);
    }
    co_await Seconds(0.2f);
    liveGameTypes.clear();
    for (auto& round : PKHelper::perRoundInfos) liveGameTypes.push_back(round.liveGameType);
    autoCenterList->Refresh();
    co_await FlyToRounds();
    onChooseCall();
    Close();
}

Routine Pop_PKChoosePlatform::FlyToRounds() {
    std::vector<Ref<Node>> flying;
    auto& cells = autoCenterList->Cells();
    for (size_t i = 0; i < cells.size() && i < posL.size(); i++) {
        // The copy hangs under the pop instead of the row, so its world position has to be set
        // again before it can start from where its cell stood.
        Node& copy = cells[i]->GetNode().Clone(GetNode());
        copy.SetWorldPosition(cells[i]->GetNode().WorldPosition());
        cells[i]->GetNode().SetActive(false);
        Tween::Scale(copy, 0.5f, 0.5f);
        Tween::Position(copy, posL[i], 0.5f);
        flying.push_back(&copy);
    }
    if (flying.empty()) co_return;
    // A little longer than the half second of the tweens, so the copies arrive before they are
    // destroyed.
    co_await Seconds(0.6f);
    for (auto& copy : flying) copy->Destroy();
}

}  // namespace Game
