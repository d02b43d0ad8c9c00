/*
 * Keeps track of the one game played with viewers and its progress, and opens the matching screen.
 * SetNowGame begins a game with fresh data or ends it, while OpenInteractGame only shows the one
 * there is, so closing and reopening a screen keeps its progress. Both find the game's row in one
 * table, which also gives its icon and its name for analytics. The awards of scored games are
 * worked out here too, from the player's records and the settings.
 */
#include "Scripts/MiniGames/InteractGameHelper.h"

#include <cmath>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/MiniGames/Cannon/Pop_LiveCannon.h"
#include "Scripts/MiniGames/Pop_Interact.h"
#include "Scripts/MiniGames/Pop_LiveBarrage.h"
#include "Scripts/MiniGames/Pop_LiveQA.h"
#include "Scripts/MiniGames/Singing/Pop_LiveSinging.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/Neighbours.h"
#include "Scripts/Services/Analytics/MStatistics.h"
#include "Scripts/Tables/GameSettings.h"

namespace Game {
namespace {

struct Kind {
    EInteractGame game;
    const char* icon;
    /// As analytics knows it.
    const char* label;
    std::shared_ptr<InteractGameDataArgs> (*begin)();
    void (*open)();
};

template <class Data>
std::shared_ptr<InteractGameDataArgs> Begin() {
    return std::make_shared<Data>();
}

// Games lists them in this order. A row's begin must create the data type that its screen asks
// NowGame for, because that cast gives null for any other type.
const Kind kinds[] = {
    {EInteractGame::LiveAQ, "LiveQA_icon", "答题", Begin<LiveAQGameDataArgs>, InteractGameHelper::DealLiveAQ},
    {EInteractGame::ReportBarrage, "LiveBarrage_icon", "举报弹幕", Begin<ReportBarrageGameDataArgs>,
     InteractGameHelper::DealReportBarrage},
    {EInteractGame::LiveCannon, "LiveCannon_icon", "海上对战", Begin<LiveCannonGameDataArgs>,
     InteractGameHelper::DealLiveCannon},
    {EInteractGame::LiveSinging, "LiveSinging_icon", "唱歌", Begin<LiveSingingGameDataArgs>,
     InteractGameHelper::DealLiveSinging},
};

// Null for a game without a row, which includes None, so callers check before use.
const Kind* Find(EInteractGame game) {
    auto* found = std::ranges::find(kinds, game, &Kind::game);
    return found == std::end(kinds) ? nullptr : found;
}

}  // namespace

// ---- awards, in single precision and in this order

int64_t ScoredGameDataArgs::CalculateAwardCoin() const {
    auto& rules = *GameDataMgr::GameSettings->m_SmallGameSettings;
    const float full = float(GameDataMgr::_LiveRoomUserData->perMinAward) * float(rules.InteractAwardGold);
    // Fractions round up before the limits are handed on: 25 a minute times 3 is 75, and a score
    // of 0.5 makes 37.5, so 38.
    return LiveFormulas::GameAward(std::ceil(Score() * full), rules.InteractAwardGoldMin,
                                   rules.InteractAwardGoldMax);
}

int64_t ScoredGameDataArgs::CalculateAwardFans() const {
    auto& rules = *GameDataMgr::GameSettings->m_SmallGameSettings;
    const float fans = float(GameDataMgr::_InBagItemUserData->GetAmountById(GoodsID::ID_Fans));
    // The rate is stored as text. With 1000 fans, a rate of 0.05 and a score of 0.5, 25 is handed
    // on with the limits.
    return LiveFormulas::GameAward(fans * ExtendMethods::_ToFloat(rules.InteractAwardFansRate) * Score(),
                                   rules.InteractAwardFansMin, rules.InteractAwardFansMax);
}

// ---- the game there is

void InteractGameHelper::SetNowGame(EInteractGame game) {
    _nowGame = game;
    if (game == EInteractGame::None) {
        isGuideStart = false;
        return End();
    }
    GameDataMgr::_LiveUserData->AddPlayInteractTime(1);
    // Listeners already see the new game in nowGame, but nowGameData is still what it was before.
    MEventCentre::Broadcast(MEventType::OnStartLiveInteractArgs, OnCommonStringArgs{ToText(game)});
    // Whoever has heard it may have changed the game.
    if (_nowGame == EInteractGame::None) return End();
    // Looks up the member, not the parameter, because a listener may have switched to another
    // game.
    auto* kind = Find(_nowGame);
    if (!kind) return Log::e(Format("未处理的互动小游戏类型:{0} In SetNowGame", ToText(_nowGame)));
    // Starting the same game again also replaces its data, so its earlier progress is dropped.
    _nowGameData = kind->begin();
    _lastGame = _nowGame;
    MStatistics::OnInteractiveGamePlay(kind->label);
}

void InteractGameHelper::End() {
    RecoverWindowLiveStreamOrder();
    // Dropped before the broadcast, so that listeners find no game data. A screen that holds its
    // own shared pointer keeps the data until it lets go.
    _nowGameData = nullptr;
    MEventCentre::Broadcast(MEventType::OnInteractProgressChanged_NoArgs);
}

void InteractGameHelper::OpenInteractGame() {
    if (_nowGame == EInteractGame::None) return void(Pop_Interact::Open());
    auto* kind = Find(_nowGame);
    if (!kind) return Log::e(Format("未处理的互动小游戏类型:{0} In OpenInteractGame", ToText(_nowGame)));
    // Raised only once the game is known to have a row, since the lowering comes from the game's
    // end or from its screen closing.
    ChangeWindowLiveStreamOrder();
    kind->open();
}

void InteractGameHelper::DealLiveAQ() {
    Pop_LiveQA::Open();
}
void InteractGameHelper::DealReportBarrage() {
    Pop_LiveBarrage::Open();
}
void InteractGameHelper::DealLiveCannon() {
    Pop_LiveCannon::Open();
}
void InteractGameHelper::DealLiveSinging() {
    Pop_LiveSinging::Open();
}

// ---- the live around it

void InteractGameHelper::AddEnergy(const Ref<Node>& startTrans, int64_t energy) {
    LiveHelper::SendEnergy(startTrans->WorldPosition().XY(), energy);
}

void InteractGameHelper::ChangeWindowLiveStreamOrder() {
    Neighbours::RaiseLiveWindow();
}

// Can run twice for one game: collecting the award ends the game and comes here, and the closing
// screen comes here again. Whatever is added must bear being repeated.
void InteractGameHelper::RecoverWindowLiveStreamOrder() {
    Neighbours::LowerLiveWindow();
    OnClose();
}

void InteractGameHelper::OnClose() {
    Neighbours::HintAfterInteractGame();
}

// ---- names

std::vector<EInteractGame> InteractGameHelper::Games() {
    std::vector<EInteractGame> games;
    for (auto& kind : kinds) games.push_back(kind.game);
    return games;
}

std::string InteractGameHelper::GetInteractGameIcon(EInteractGame game) {
    if (auto* kind = Find(game)) return kind->icon;
    Log::e(Format("还未设置类型为:{0}的互动小游戏Icon", ToText(game)));
    return "";
}

std::string InteractGameHelper::ConvertTagToString(EBarrageTag tag) {
    if (tag >= EBarrageTag::Secret && tag <= EBarrageTag::Provoke)
        return ExtendMethods::_ToLanguage(Format("Barrage_Button_{0}", 1001 + int32_t(tag)));
    Log::e(Format("未处理的弹幕Tag类型:{0} ConvertTagToString", ToText(tag)));
    return "";
}

}  // namespace Game
