/*
 * Lists the platforms with their conditions and awards, lets the player sign with one, and
 * announces the new contract in a pop of its own. Each row reads its state from the records and
 * the condition rules into flags and then draws from these, so ReadState must come before
 * RefreshUI. A successful signing closes the list, whose onClose tells the opener.
 */
#include "Scripts/Competition/Pop_PlatformRanking.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/ReddotMgr.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/Live/LivePlatformCfgs.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Sol_PlatformAwardCell)
FOUND_BY_NAME(Sol_Platform)
FOUND_BY_NAME(Pop_PlatformRanking)
FOUND_BY_NAME(Pop_JoinPlatform)

DESCRIBED(Sol_Platform, TableViewCell, UIBtn_Sign, Tran_BaseMask, Tran_AwardMask, Tran_Lock, Tran_CurSign,
          Tran_OldSign, Tran_Award, Tran_AwardContent, KKImg_PlatformIcon, KKImg_ConditionDot,
          KKTxt_PlatformName, KKTxt_ConditionTitle, KKTxt_Condition, Sol_PlatformAwardCell, redDot, red, blue)

using ExtendMethods::_ToLanguage;

namespace {
/// With what its battles bring, and without.
constexpr float FullHeight = 225, ShortHeight = 114.33f;
/// Where the current platform stands when the list opens.
constexpr float FromTop = 331;
}  // namespace

void Sol_PlatformAwardCell::InitPKAwardData(const std::string& goodsId) {
    // Hidden until its sprite has arrived, so that a reused cell does not show the icon of earlier
    // goods.
    KKImg_Icon->SetActive(false);
    LoadAssetAsync<Engine::Sprite>(ABNames::ui, GameDataMgr::InBagItemCfgs->GetItemIconRes(goodsId),
                                   KKImg_Icon->AwaitSprite({this, [this] { KKImg_Icon->SetActive(true); }}));
}

// ---- a platform

void Sol_Platform::InitData(const LivePlatformCfgsItem& platform, Delegate<> onSigned) {
    cfg = &platform;
    onSign = std::move(onSigned);
    ExtendMethods::SetOnClick(UIBtn_Sign, {this, &Sol_Platform::OnUIBtn_SignClick});
    redDot->Tag(platform.ID);
    ReadState();
    RefreshUI();
}

void Sol_Platform::ReadState() {
    auto& platforms = *GameDataMgr::_LivePlatformUserData;
    isSign = platforms.IsSignPlatform(cfg->ID);
    isCurSign = platforms.CurSignPlatform == cfg->ID;
    notMeets.clear();
    // A signed platform counts as meeting everything and leaves notMeets empty. The signing
    // conditions are tested only once the platform is unlocked, so a locked one has nothing but
    // unlock conditions there.
    isMeetUnlockCond = isSign || ConditionHelper::IsMeetCondition(cfg->Unlock, &notMeets);
    isMeetSignCond =
        isSign || (isMeetUnlockCond && ConditionHelper::IsMeetCondition(cfg->Signing, &notMeets));
    // The red dot is cleared under the same ID with which InitData tagged it.
    if (isSign) ReddotMgr::Instance().MarkReddot(RedDotTypes::Platform_Btn_Ranking, false, cfg->ID);
}

void Sol_Platform::RefreshUI() {
    Tran_BaseMask->SetActive(!isMeetUnlockCond);
    Tran_AwardMask->SetActive(!isMeetUnlockCond);
    Tran_Lock->SetActive(!isMeetUnlockCond);
    // Shown even when signing conditions are unmet: the tap then names one that is missing.
    UIBtn_Sign->SetActive(!isSign && isMeetUnlockCond);
    Tran_CurSign->SetActive(isCurSign);
    Tran_OldSign->SetActive(isSign && !isCurSign);
    KKTxt_PlatformName->SetText(_ToLanguage(cfg->NameID));
    LoadAssetAsync<Engine::Sprite>(ABNames::platformicon, cfg->IconRes, KKImg_PlatformIcon->AwaitSprite());
    RefreshConditions();
    RefreshAwards();
}

void Sol_Platform::RefreshConditions() {
    // Locked: the unlock condition in red. Unlocked but not ready: the signing condition in red.
    // Ready or signed: the signing condition in blue. A locked platform does not turn blue, as
    // isMeetSignCond needs the unlock. Only the first condition of the chosen list is shown.
    const std::string& color = isMeetSignCond ? blue : red;
    auto& conditions = isMeetUnlockCond ? cfg->Signing : cfg->Unlock;
    auto inColor = [&](const std::string& text) { return "<color=" + color + ">" + text + "</color>"; };
    KKImg_ConditionDot->SetColor(ExtendMethods::_ToColor(color));
    KKTxt_ConditionTitle->SetText(
        inColor(_ToLanguage(isMeetUnlockCond ? "Platform_UI_1012" : "Platform_UI_1011")));
    KKTxt_Condition->SetText(
        conditions.empty() ? "" : inColor(ConditionHelper::ConvertToString(conditions.front(), false)));
}

void Sol_Platform::RefreshAwards() {
    // A platform signed earlier but no longer current hides its awards and shrinks to ShortHeight.
    const bool isShown = !isSign || isCurSign;
    Tran_Award->SetActive(isShown);
    GetNode().SetSize({GetNode().Size().x, isShown ? FullHeight : ShortHeight});
    Sol_PlatformAwardCell->SetActive(false);
    const auto goods = cfg->GetPlatformCanGetAward();
    // Cells are only added: after 5 goods, a platform with 3 keeps five cells and hides two.
    while (pkAwardCells.size() < goods.size())
        pkAwardCells.push_back(
            Sol_PlatformAwardCell->GetNode().Clone(*Tran_AwardContent).Get<Game::Sol_PlatformAwardCell>());
    for (size_t i = 0; i < pkAwardCells.size(); i++) {
        pkAwardCells[i]->SetActive(i < goods.size());
        if (i < goods.size()) pkAwardCells[i]->InitPKAwardData(goods[i]);
    }
}

void Sol_Platform::OnUIBtn_SignClick() {
    if (isSign) return;
    // The unmet conditions are those of the last ReadState, and the first of them is named.
    if (!notMeets.empty())
        return UIMgr::ShowMessageCenter(ConditionHelper::ConvertToString(*notMeets.front(), true));
    GameDataMgr::_LivePlatformUserData->SignPlatform(cfg->ID);
    PopMgr::Instance()->Open<Pop_JoinPlatform>(Common_StringArgs{cfg->ID});
    // The records have changed, so the flags must be read again before drawing; onSign comes last
    // because it closes the list.
    ReadState();
    RefreshUI();
    onSign();
}

// ---- the list

Ref<Pop_PlatformRanking> Pop_PlatformRanking::Open() {
    return PopMgr::Instance()->Open<Pop_PlatformRanking>();
}

void Pop_PlatformRanking::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_PlatformRanking::Close});
}

void Pop_PlatformRanking::Open(const OpenData& data) {
    PopBase::Open(data);
    cfgs = GameDataMgr::LivePlatformCfgs->GetAllCfgDatas();
    // The last platform of the table comes first in the list.
    std::ranges::reverse(cfgs);
    loopListView2->SetSource(this);
    // If the current platform is not found, the search gives cfgs.end() and the minimum falls back
    // to the last row: of 6 platforms, index 5.
    auto current = std::ranges::find(cfgs, GameDataMgr::_LivePlatformUserData->GetCurSignPlatformCfg());
    loopListView2->JumpTo(int(std::min(current, cfgs.end() - 1) - cfgs.begin()), 0, FromTop);
}

void Pop_PlatformRanking::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    dynamic_cast<Sol_Platform&>(cell).InitData(*cfgs.at(size_t(cell.Index())),
                                               {this, &Pop_PlatformRanking::Close});
}

void Pop_PlatformRanking::OnClosed() {
    PopBase::OnClosed();
    onClose();
}

// ---- a new contract

void Pop_JoinPlatform::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_JoinPlatform::Close});
}

void Pop_JoinPlatform::Open(const OpenData& data) {
    PopBase::Open(data);
    // The message is the platform's ID, as OnUIBtn_SignClick sends it.
    if (auto* args = std::any_cast<Common_StringArgs>(&data))
        cfg = GameDataMgr::LivePlatformCfgs->GetDataByID(args->msg);
}

void Pop_JoinPlatform::RefreshUI(const OpenData&) {
    // An ID without a config closes the pop instead of showing an empty one.
    if (!cfg) return Close();
    LoadAssetAsync<Engine::Sprite>(ABNames::platformicon, cfg->IconRes, KKImg_PlatformIcon->AwaitSprite());
    KKTxt_PlatformName->SetText(_ToLanguage(cfg->NameID));
}

}  // namespace Game
