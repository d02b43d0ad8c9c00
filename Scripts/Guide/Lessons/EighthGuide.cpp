/*
 * Leads the player through digging for potential and raising a skill with it. Two marks cut the
 * run into stages, and a stage runs when it finds the mark that the one before has left, so a
 * restart goes on at the first unfinished stage. In between, the script waits for the real pops
 * and for the curtain to open before it points at anything in them.
 */
#include "Scripts/Guide/Lessons/EighthGuide.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Guide/GuideManager.h"
#include "Scripts/MiniGames/Digging/Pop_SmallGameGetPotency.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/Services/UpdateVersionHelper.h"
#include "Scripts/Studio/Streamer/Pop_CharacterInfo.h"
#include "Scripts/Studio/Streamer/Pop_CharacterUpPropLevel.h"
#include "Scripts/UI/Pop_RateUs.h"
#include "Scripts/UI/UITransitions.h"

namespace Game {
FOUND_BY_NAME(EighthGuide)

namespace {

// Marks of the finished stages, and also the rows shown at the last click of each.
constexpr const char *Dug = "cguide_1709", *Raised = "cguide_1713";

bool IsCurtainOpen() {
    return !UITransitions::Instance()->IsPlay();
}

/// Only this card, and only until it closes.
void DigForFree(Pop_CharacterInfo& card) {
    // The card's usual handler gives way to one that opens the small game directly, and the label
    // and icon of the price change to match.
    card.UIBtn_MakeSure->onClick.Remove({&card, &Pop_CharacterInfo::OnUIBtn_MakeSureClick});
    ExtendMethods::SetOnClick(card.UIBtn_MakeSure, {&card, &Pop_CharacterInfo::OpenSmallGame});
    card.KKTxt_ConsumPower->SetText(ExtendMethods::_ToLanguage("Common_Button_1014"));
    card.KKImg_ConsumeIcon->SetActive(false);
}

/// Players who have come so far may like the game, when the store wants to know.
void AskForRating() {
    auto& version = UpdateVersionHelper::readedVersionInfo;
    if (version && version->showReview &&
        version->excludeReviewVersion != float(UpdateVersionHelper::GetMyVersionCode()))
        PopMgr::Instance()->Open<Pop_RateUs>();
}

}  // namespace

bool EighthGuide::CheckNeedStartGuide() {
    return IsUsable(OnMain<FBtn_Character>()) && SystemUnlockHelper::CheckIsUnlock(SysID::ID_Character);
}

Routine EighthGuide::OnStartGuide_Loop() {
    // The mark is read anew for each stage, because the one before may just have written it: an
    // empty mark can lead through all three in one run. If the digging breaks off without its
    // mark, the next two are passed over.
    if (Mark().empty()) co_await IDig();
    if (Mark() == Dug) co_await IRaiseSkill();
    if (Mark() == Raised) co_await IShowCharacterIfNeed("cguide_1714");
    Neighbours::OnLevel(19);
    Neighbours::OnMission_Fresh_Complete(DigForPotential);
    Neighbours::OnMission_Fresh_Start(BuyFifthGame);
    AskForRating();
    SetNext();
}

// ---- digging

Routine EighthGuide::IDig() {
    PopMgr::Instance()->CloseAll();
    co_await IShowCharacterIfNeed("cguide_1701");
    co_await IClick(OnMain<FBtn_Character>, "cguide_1702");
    auto card = Opened<Pop_CharacterInfo>();
    if (!card) co_return;
    DigForFree(*card);
    co_await IShowCharacterIfNeed("cguide_1703");
    co_await IClick(InPop<&Pop_CharacterInfo::UIBtn_MakeSure>, "cguide_1704");
    // The pop alone is not enough, since the curtain may still cover it.
    auto isReady = [] { return Opened<Pop_SmallGameGetPotency>() && IsCurtainOpen(); };
    co_await IWaitFor(isReady);
    auto game = Opened<Pop_SmallGameGetPotency>();
    if (!game) co_return;

    // Lasts until the digging ends. The game may be gone by then, which is why Hidden tests its
    // node before showing it again.
    const Hidden wayOut(&game->UIBtn_Close->GetNode());
    co_await IShowCharacterIfNeed("cguide_1705");
    const Ref<Node> taps = game->GetNode().FindBelow("KKImageVimBg");
    SetHighlight(taps, true, false);
    co_await IShowCharacterIfNeed("cguide_1706");
    SetHighlight(taps, false, false);
    co_await IFindSomething();
    co_await IShowCharacterIfNeed("cguide_1708");

    GuideManager::SetMask(false);
    // The game may also close without a result; without the second condition the script would wait
    // forever. The mask is off meanwhile, so the player digs freely.
    co_await Until([&] { return Opened<Pop_SmallGameGetPotencyResult>() || (!game && IsCurtainOpen()); });
    GuideManager::SetMask(true);
    co_await Seconds(0.3f);
    if (Opened<Pop_SmallGameGetPotencyResult>())
        co_await IClick(InPop<&Pop_SmallGameGetPotencyResult::UIBtn_Get>, Dug);
    // Set whether or not a result was collected, so a restart does not send the player digging
    // again.
    Remember(Dug);
    co_await Until([&] { return !game && IsCurtainOpen(); });
}

Routine EighthGuide::IFindSomething() {
    auto game = Opened<Pop_SmallGameGetPotency>();
    auto tiles = game ? game->hexGame->MustGoodsItems() : std::vector<Ref<TileItem>>();
    while (game && game->debrisAmount <= 0 && !tiles.empty()) {
        co_await IWaitUntilClickButton(tiles.front()->GetNode().GetBelow<UIButton>(), "cguide_1707");
        // Drops tiles that are gone, used up or no longer running. One that still needs taps stays
        // in front and is pointed at again in the next round.
        std::erase_if(tiles, [](auto& tile) { return !tile || tile->TouchNum() <= 0 || !tile->IsRunning(); });
    }
}

// ---- the first skill

Routine EighthGuide::IRaiseSkill() {
    co_await IShowCharacterIfNeed("cguide_1710");
    co_await IClick(OnMain<FBtn_Character>, "cguide_1711");
    co_await Seconds(0.3f);
    auto card = Opened<Pop_CharacterInfo>();
    // One that a player has raised on his own may wait for its next stage, which takes more than potential.
    auto skills = card ? card->_solCharacterProperties : decltype(card->_solCharacterProperties)();
    // Keeps the skills whose button works right now. With none left there is no tap to ask for,
    // and the stage still counts as done.
    std::erase_if(skills, [](auto& skill) { return !IsUsable(skill->UIBtn_UpLevel); });
    if (!skills.empty()) {
        auto skill = skills.front();
        const Ref<Node> row = &skill->GetNode();
        SetHighlight(row, true, true);
        co_await IWaitUntilClickButton(skill->UIBtn_UpLevel, "cguide_1712");
        SetHighlight(row, false, true);
        co_await Seconds(0.3f);
        co_await IClick(InPop<&Pop_CharacterUpPropLevel::UIBtn_UpLevel>, Raised);
    }
    Remember(Raised);
}

}  // namespace Game
