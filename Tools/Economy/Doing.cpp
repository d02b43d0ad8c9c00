/*
 * Chooses what the player does next and plays it out. Act weighs a stream against six other
 * activities and turns to an ad for stamina when none of them can start. An activity first checks
 * whether it may run and pays its stamina last among those checks, so a refusal costs nothing and
 * Act can try another. After that it moves the clock with Pass, hands out goods with Get and
 * reports to Count under the action names that missions use. Habits::skill and the career's
 * generator decide how well things go.
 */
#include "Tools/Economy/Career.h"

#include <algorithm>

#include "Scripts/Rules/Live/LiveFormulas.h"
#include "Tools/Economy/Cells.h"

namespace Economy {

namespace LiveFormulas = ::Game::LiveFormulas;

namespace {

/// Seconds that a game with viewers takes. The live goes on meanwhile.
constexpr int64_t GameWithViewers = 27;

}  // namespace

// False means that nothing can be done now, which ends the sitting in Session.
bool Career::Act() {
    struct Choice {
        const char* action;
        bool (Career::*act)();
    };
    // The names are the action types of the missions, so that a choice can be compared with what a
    // mission asks for.
    std::vector<Choice> choices = {
        {"TalkWithFriendTimes", &Career::Chat}, {"PlatformPKTimes", &Career::Battle},
        {"SoloComplete", &Career::Duel},        {"GoOutActivity", &Career::GoOut},
        {"SmallGameStudio", &Career::Train},    {"SmallGamePotency", &Career::Dig}};
    const auto isWanted = [&](const Choice& choice) { return IsWantedToday(choice.action); };
    const auto doSomethingElse = [&] {
        // The last sorting weighs most: the action of the mission under way comes first, then
        // those of today's missions, then the rest. Both partitions are stable, so the shuffled
        // order survives within each group.
        std::ranges::shuffle(choices, random);
        std::ranges::stable_partition(choices, isWanted);
        std::ranges::stable_partition(
            choices, [&](const Choice& choice) { return choice.action == MissionText("ActionType"); });
        constexpr int EnoughForADay = 3;
        // The key with "chose" in front keeps this counter apart from the action's own count, and
        // StartDay clears it. Three successes a day are enough unless a mission wants more; a
        // refused try is not counted.
        for (const Choice& choice : choices)
            if (int64_t& count = doneToday["chose " + std::string(choice.action)];
                (count < EnoughForADay || isWanted(choice)) && (this->*choice.act)()) {
                ++count;
                return true;
            }
        return false;
    };
    // Once in a while something else than streaming, and whatever today's missions ask for.
    const bool isBored = Random(0, 1) < 0.35 || std::ranges::any_of(choices, isWanted);
    // A bored player streams when nothing else works, and the others turn to something else when
    // no stream does. The two tests of isBored keep the activities from being tried twice.
    if ((isBored && doSomethingElse()) || Stream() || (!isBored && doSomethingElse())) return true;
    const Json& energy = Setting("Energy");
    // The last resort, within both the player's ads for the day and the game's own limit for this
    // kind.
    if (adsLeft > 0 && doneToday["power ad"] < Whole(energy, "AdAddPowerTimes") && !games.empty()) {
        WatchAd();
        ++doneToday["power ad"];
        // This may lift the stamina above its limit; Pass does not cut it back.
        bag["goods_power"] += Whole(energy, "AdAddPowerValue");
        return true;
    }
    return false;
}

bool Career::Stream() {
    // Where the most fans wait: a hot game or a new one. Now and then any game, to win its greatest fan.
    std::string best;
    // Below any wish, so that a game worth 0 fans can still be chosen.
    double most = -1;
    const bool isForFans = Random(0, 1) < 0.3;
    const std::string wanted = MissionText("Value2");
    for (auto& [id, game] : games) {
        // For 50 fans, a hot game in its second live comes to 50 * 2 = 100, and chance makes that
        // 60 to 140. Being asked for by the mission under way makes it 600 to 1400. The factor of
        // 100 for a missing fan outweighs both, but applies in three streams out of ten.
        const double wish = Number(Level(id, game.level), "LiveGetFans") *
                            (game.hot > 0 ? 1 : Number(Setting("Common"), "NoHotGetFansRate")) *
                            (game.lives < 4 ? 2 : 1) * Random(0.6, 1.4) *
                            (isForFans && !fans.contains(id) ? 100 : 1) * (id == wanted ? 10 : 1);
        // A game that is being downloaded or upgraded is passed over, whatever its level.
        if (game.ready <= now && AllHold(Level(id, game.level), "LiveCond") && wish > most)
            best = id, most = wish;
    }
    if (best.empty()) return false;
    Game& game = games[best];
    const Json &row = Row("LiveGameCfgs", best), &level = Level(best, game.level),
               &common = Setting("Common");
    if (!UsePower(Whole(level, "StrengthConsume"))) return false;

    // Bought before the live, since Play and TakeGifts compare the clock with doubleUntil. A new
    // ad waits until the last doubling has run out.
    if (adsLeft > 0 && open.contains("ButtonCondition_1001") && doubleUntil < now &&
        doneToday["double"] < Whole(Setting("LiveGift"), "DoubleAwardTimes")) {
        WatchAd();
        ++doneToday["double"];
        doubleUntil = now + Number(Setting("LiveGift"), "DoubleAwardDuration");
        Count("UseDoubleIncome");
    }
    // Chosen before Learn, so what this live teaches can bring a new style in the next one at the
    // earliest.
    const std::string style = StyleFor(game, row);
    const Json& perfect = List(row, "PerfectStyle");
    const int fit = std::ranges::any_of(perfect, [&](const Json& one) { return one == style; }) ? 1 : 0;
    const double length = Number(level, "PlayTime");
    // Must run before the awards: it moves the clock to the end of the live, and TakeGifts goes by
    // that time.
    Play(row, level);

    // The audience is reckoned for the full PlayTime, even if taps or a friend shortened the live.
    const int64_t audience = LiveFormulas::Viewers(
        0,
        {{0, LiveFormulas::ViewersPerSecond(Whole(common, "DefaultAudAddPer"), Effects("PerIncreaseAud"))}},
        int64_t(length), int64_t(length), 0);
    Get("goods_coin", TakeGifts(best, level, fit), "gifts");
    Get("goods_coin", LiveFormulas::Coins(audience, Whole(common, "AudConvCoinPct")), "audience");
    Get("goods_fans",
        LiveFormulas::Fans(Whole(level, "LiveGetFans"), game.hot, Number(common, "NoHotGetFansRate")));
    Learn(game, Number(common, "ProficiencyValue"));
    // The heat drops after the fans are given, so this live is paid at the heat it began with.
    game.hot = std::max<int>(0, game.hot - Whole(common, "GameHotReducePerStream"));
    game.bestAudience = std::max(game.bestAudience, audience);
    ++game.lives;
    ++game.styles[style];
    const int64_t score = Score(row);
    const int before = game.trophies;
    // As many trophies as thresholds reached: a score of 250 against 100, 200 and 400 makes two.
    game.trophies = std::ranges::count_if(row["Score"],
                                          [&](const std::string& need) { return score >= std::stoll(need); });
    if (game.trophies > before)
        Reach("trophy", best + " trophy " + std::to_string(game.trophies),
              Name(Text(row, "NameID")) + ", trophy " + std::to_string(game.trophies));
    // The best score of all games so far, which Today prints.
    done["score"] = std::max(done["score"], score);
    // One live counts under both names, so missions that use either of them move on.
    for (const char* action : {"LiveTimes", "CompleteLiveTimes"}) Count(action);
    for (const char* action : {"LiveGameComplete", "TotalLiveGameTimes"}) Count(action, best);
    return true;
}

// Besides choosing, this may teach the game one new style, so it belongs once to each live.
std::string Career::StyleFor(Game& game, const Json& row) {
    const std::string perfect = List(row, "PerfectStyle").front();
    const auto isKnown = [&](const std::string& style) { return std::ranges::count(game.known, style) > 0; };
    std::vector<std::string> others;
    for (const auto& style : book.Rows("LiveStyleCfgs")) {
        const std::string id = Text(style.data, "ID");
        // The first live gives the game its default style. This comes before the test below, so
        // that the default is not offered again among the others.
        if (game.known.empty() && Whole(style.data, "IsDeafault")) game.known.push_back(id);
        if (!isKnown(id)) others.push_back(id);
    }
    // Each step reached allows one style beyond the default. With two steps reached and two styles
    // known a third is learned; with three known nothing is. Learning stops once the perfect one
    // is found, so others has an entry to draw as long as the table lists the perfect style.
    const auto learned = std::ranges::count_if(book.Rows("ProficiencyUnlockStyleCfgs"), [&](auto& step) {
        return game.proficiency >= Whole(step.data, "UnlockStyleValue");
    });
    if (!isKnown(perfect) && int64_t(game.known.size()) <= learned)
        game.known.push_back(others[size_t(Random(0, others.size() - 0.001))]);
    return isKnown(perfect) ? perfect : game.known.back();
}

// Follows two times at once: the clock, which Pass moves, and the place in the live, which taps
// push ahead faster. Energy pays for the taps and comes back from the barrage and the gifts.
void Career::Play(const Json& game, const Json& level) {
    const Json &common = Setting("Common"), &barrage = Setting("Barrage"), &gifts = Setting("LiveGift"),
               &viewers = Setting("SmallGame");
    const std::string property = Text(game, "CharacterProp");
    const Json& skill = Row("CharacterCfgs", property + "_" + std::to_string(skills.at(property)));
    // The player may end the live a little before its full length, and does so as soon as
    // possible.
    const int64_t length = Whole(level, "PlayTime"), end = length - Whole(common, "FreeImmEndRemainTime"),
                  cost = Whole(common, "ConsumeEnergyPerTap");
    // Energy for each second of the live. With a skill of 0.6, 10 for a barrage each 5 seconds and
    // 20 for a gift each 10 seconds, it is 0.6 * (2 + 2) = 2.4.
    const double multiple = now < doubleUntil ? Number(common, "DoubleAwardAddEnergyMultiple") : 1,
                 perSecond = habits.skill *
                             (Number(barrage, "AddEnergyPerBarrage") / Number(level, "BadBarrageInterval") +
                              Number(gifts, "AddEnergyPerTapGift") / Number(gifts, "SpawnGiftInterval"));
    int64_t energy = Whole(skill, "DefaultEnergy"), interest = Whole(common, "DefaultInteractSchedule");
    double taps = 0, earned = 0;
    // The way to the live, and at its end the rush, the rating and what the room has earned.
    constexpr double Choosing = 12, Ending = 10, Collecting = 6;
    Pass(Choosing);
    for (int64_t live = HeadStart(game, length); live < end;) {
        int64_t step = 1;
        if (open.contains("ButtonCondition_1009") && interest >= Whole(common, "MaxInteractSchedule")) {
            // PlayWithViewers moves the clock itself, so this branch has no Pass of its own; the
            // live advances by the same seconds.
            const bool isWon = PlayWithViewers() > 0.5;
            earned += Number(viewers, isWon ? "InteractWinAddEnergy" : "InteractFailAddEnergy");
            step = GameWithViewers;
            // The next game has to be earned by tapping from nothing.
            interest = 0;
        } else {
            Pass(1);
            // Who never misses taps five times a second.
            for (taps = std::min(taps, 1.) + 5 * habits.skill; taps >= 1 && energy > 0; --taps) {
                // A skill of 0.85 gives 4.25 taps a second: four are made and 0.25 waits for the
                // next. At most one tap is carried over, so running out of energy does not store
                // up a burst. Each tap also skips part of the live and raises the interest.
                energy = LiveFormulas::EnergyAfterTap(energy, cost);
                step += Whole(common, "DecStreamingSec");
                interest += Whole(common, "AdInteractSchedulePerTap");
            }
        }
        live += step;
        // The step includes the seconds skipped by taps, so faster progress brings its energy
        // along.
        earned += step * perSecond;
        energy = LiveFormulas::AddEnergy(energy, int64_t(earned * multiple), Whole(skill, "LiveEnergyLimit"))
                     .energy;
        // Energy is added in whole points and the rest is kept, in its undoubled size. With 2.4
        // earned and a multiple of 2, 4 of the 4.8 are added, 2 is taken off and 0.4 stays.
        earned -= std::floor(earned * multiple) / multiple;
    }
    // Collecting takes time only when the room earns something.
    Pass(Ending + (Effects("PlaceAward") > 0 ? Collecting : 0));
}

// The first friend in the order of ids who fits the game's type, has rested and meets the
// condition helps, and no second one does. The call starts that friend's rest, so it must happen
// once in a live.
int64_t Career::HeadStart(const Json& game, int64_t length) {
    for (const auto& [id, chats] : friends) {
        const Json& helper = Row("FriendCfgs", id);
        if (Text(helper, "AffectType") != Text(game, "Type") || friendRests[id] > now ||
            !Holds("NeedWithFriend", {id}))
            continue;
        // Friends who have not helped yet have a rest of 0 and are free at once.
        friendRests[id] = now + Number(helper, "LiveCD");
        Count("LiveWithFriendTimes");
        return LiveFormulas::HeadStart(Number(helper, "AffectValue"), length);
    }
    return 0;
}

// Returns the coins and leaves it to Stream to hand them out.
int64_t Career::TakeGifts(const std::string& gameId, const Json& level, int fit) {
    const Json& settings = Setting("LiveGift");
    std::vector<LiveFormulas::Gift> gifts;
    for (const auto& row : book.Rows("LiveGiftCfgs"))
        if (Text(row.data, "Type") == "InLive")
            gifts.push_back({Text(row.data, "ID"), Whole(row.data, "Weight")});
    // List returns an empty list for a field that is not there, so "none" means no extra weight.
    const Json& extra = List(settings, fit > 0 ? "BestStyleGift" : "none");
    if (!extra.empty()) {
        // One entry is drawn, written as a gift and a weight: "rose:50" would add 50 to the weight
        // of rose. This has to precede FillPool, which takes the weights.
        const std::string more = extra[size_t(Random(0, extra.size() - 0.001))];
        for (auto& gift : gifts)
            if (gift.id == more.substr(0, more.find(':')))
                gift.weight += std::stoll(more.substr(more.find(':') + 1));
    }
    // Having won the game's fan raises the price of the gifts; without the fan the bonus stays 0.
    int64_t bonus = 0;
    if (fans.contains(gameId))
        for (const auto& fan : book.Rows("FansCfgs"))
            if (Text(fan.data, "GameID") == gameId) bonus = At(List(fan.data, "Affects")[0]["Value"], 0);

    const float length = Number(level, "PlayTime"), interval = Number(settings, "SpawnGiftInterval");
    const float multiple = Number(level, "GiftMultiple");
    Engine::SeededRandom draw{int32_t(random())};
    auto pool = LiveFormulas::FillPool(gifts, int64_t(length), interval, draw);
    int64_t coins = 0;
    for (int64_t due = LiveFormulas::Due(length, interval); due > 0; --due) {
        const std::string gift = LiveFormulas::DrawGift(pool, draw);
        // A draw may come up empty, and that turn brings nothing.
        if (!gift.empty())
            coins += LiveFormulas::GiftPrice(Whole(Row("LiveGiftCfgs", gift), "Value"), multiple, bonus);
    }
    // The clock already stands at the end of the live, so the doubling has to last until then.
    return now < doubleUntil ? coins * 2 : coins;
}

// Hands out the awards itself and returns the score, from which Play decides whether the game was
// won.
double Career::PlayWithViewers() {
    Pass(GameWithViewers);
    // Luck moves the result by up to a quarter. A skill of 0.6 scores between 0.35 and 0.85, and
    // so beats Play's mark of 0.5 in seven games out of ten.
    const double score = std::clamp(habits.skill + Random(-0.25, 0.25), 0., 1.),
                 income = Effects("PlaceAward"), fans = Has("goods_fans");
    // One of four; the battle at sea has rows of its own.
    if (Random(0, 4) < 1) {
        // Better players get later rows: 0.6 * 6 rounds to index 4 and 0.85 * 6 to index 5. A
        // skill of 1 needs seven rows.
        const Json& sea = book.Rows("LiveCannonCfgs")[size_t(std::lround(habits.skill * 6))].data;
        const auto part = [&](double full, const char* least, const char* most) {
            return LiveFormulas::SeaAward(std::lround(score * Number(sea, "HP")), Whole(sea, "HP"), full,
                                          Whole(sea, least), Whole(sea, most));
        };
        // The time is divided by 60 to match the income: 120 with an income of 50 offers 100 coins
        // in full.
        Get("goods_coin", part(Number(sea, "CoinAwardTime") / 60 * income, "CoinAwardMin", "CoinAwardMax"),
            "small games");
        Get("goods_fans", part(Number(sea, "FansRatio") * fans, "FansAwardMin", "FansAwardMax"));
    } else {
        const Json& rules = Setting("SmallGame");
        Get("goods_coin",
            LiveFormulas::GameAward(score * income * Number(rules, "InteractAwardGold"),
                                    Whole(rules, "InteractAwardGoldMin"),
                                    Whole(rules, "InteractAwardGoldMax")),
            "small games");
        Get("goods_fans", LiveFormulas::GameAward(fans * Number(rules, "InteractAwardFansRate") * score,
                                                  Whole(rules, "InteractAwardFansMin"),
                                                  Whole(rules, "InteractAwardFansMax")));
    }
    for (const char* action : {"LiveInteractTimes", "TotalLiveInteractTimes"}) Count(action);
    return score;
}

// The lock is tested before UsePower, which would spend the stamina at once. A skill of 0.6 brings
// 0.5 * 0.6 = 0.3 of what is buried.
bool Career::Dig() {
    if (!open.contains("ButtonCondition_1002") || !UsePower(Whole(Setting("SmallGame"), "DigConsumePower")))
        return false;
    Pass(30);
    // Sixteen taps reach about a third of what lies there, as played.
    Get("goods_Potential", BuriedPotential() * 0.5 * habits.skill);
    Count("SmallGamePotency");
    return true;
}

bool Career::Duel() {
    if (!open.contains("ButtonCondition_1003") || duelRest > now) return false;
    // The day's rivals, or better ones for who is far ahead of them.
    auto game = games.begin();
    // A random game decides which skill the player brings, so games must not be empty here.
    std::advance(game, size_t(Random(0, games.size() - 0.001)));
    // A rival three or more levels below is replaced by one two levels below the player: skill 5
    // against rival 3 stays at 3, while skill 8 meets 6.
    const int own = skills.at(Text(Row("LiveGameCfgs", game->first), "CharacterProp")),
              other = own - rival < 3 ? rival : own - 2;
    const Json& row = RivalRow(other);
    // Paid after the rival is known, because the price is in the rival's row.
    if (!UsePower(Whole(row, "SoloConsumePower"))) return false;
    Pass(30);
    // The rest begins when the duel has ended, as Pass has already run.
    duelRest = now + Number(Setting("Solo"), "SoloCD");
    // Whose bar is full first. A shot that hits fills a tenth of it; one that misses helps the rival.
    constexpr double TapsASecond = 5;
    const Json& rules = Setting("Solo");
    // Both sides read the PC rows, whichever skill was drawn, so only the levels make the
    // difference.
    const auto power = [&](int level) {
        return Number(Row("CharacterCfgs", "PC_" + std::to_string(level)), "PerTapAddEnergy");
    };
    // Two shots, each of which hits with the chance of the player's skill.
    const int hits = (Random(0, 1) < habits.skill) + (Random(0, 1) < habits.skill);
    // Seconds until the player's bar is full, to compare with the rival's. With 100 taps, equal
    // levels and one hit, the player needs 100 * 0.9 / 5 = 18 seconds. At 0.25 seconds a tap the
    // rival needs 100 * 0.9 * 0.25 = 22.5, so the player wins.
    const double taps = Number(rules, "EnemyTapCount"),
                 needed = taps * (1 - 0.1 * hits) * power(other) / power(own) / TapsASecond;
    const bool isWon = needed < taps * (0.8 + 0.1 * hits) * Number(rules, "EnemyTapIntv");
    // First one of the certain awards for this outcome, then perhaps one of the others, with the
    // chance given in the rival's row.
    for (int isMust : {1, 0}) {
        std::vector<const Json*> awards;
        std::vector<int64_t> weights;
        for (const auto& award : List(row, "SoloAwardInfo"))
            if (Whole(award, "IsWinAward") == isWon && Whole(award, "IsMustGet") == isMust)
                awards.push_back(&award), weights.push_back(Whole(award, "Weight"));
        if (awards.empty() || (!isMust && Random(0, 1) > Number(row, "GetSoloAwardPr"))) continue;
        const Json& award = *awards[Draw(weights)];
        Get(Text(award, "GoodsID"), std::round(Random(Number(award, "MinLimit"), Number(award, "MaxLimit"))));
    }
    if (isWon) {
        // The share is in ten-thousandths: 20000 fans at 50 bring 100, before the limits apply.
        Get("goods_fans", std::clamp(Has("goods_fans") * Number(rules, "AwardFansPecent") / 10000,
                                     Number(rules, "FansMinLimit"), Number(rules, "FansMaxLimit")));
        const Json& strongest = book.Rows("SoloCharacterCfgs").back().data["LeveRange"];
        // Enough wins bring the next rival and start the count anew, up to the end of the last
        // range. Wins over a replaced, stronger rival count too, and StartDay sets both numbers
        // back.
        if (++rivalWins >= Whole(RivalRow(rival), "NeedWinTimes") && rival < At(strongest, 1))
            rivalWins = 0, ++rival;
    }
    Count("SoloComplete");
    return true;
}

// Costs no stamina. The daily number of battles and the games that are ready hold it back instead.
bool Career::Battle() {
    if (ranks.empty() || doneToday["PlatformPKTimes"] >= Whole(Setting("PK"), "DailyPKTimes")) return false;
    // Where the latest contract is; there is no way back to an easier platform.
    auto& [id, rank] = *ranks.rbegin();
    // The rank refers into ranks, so RiseOn changes the stored one. The bracket is settled before
    // the fight, and the awards go by it.
    const Json &platform = Row("LivePlatformCfgs", id), &bracket = Bracket(platform, rank);
    if (GamesReady() < Whole(bracket, "Round")) return false;
    Pass(32);
    const bool isWon = Random(0, 1) < ChanceAgainst(bracket, rank);
    GetBattleAwards(platform, bracket, isWon);
    if (isWon) RiseOn(platform, rank);
    Count("PlatformPKTimes");
    return true;
}

// The brackets must cover each rank that can be reached; a gap throws.
const Json& Career::Bracket(const Json& platform, int rank) const {
    for (const auto& bracket : platform["Anchor"])
        if (rank >= Whole(bracket, "RankMin") && rank <= Whole(bracket, "RankMax")) return bracket;
    throw std::runtime_error(Text(platform, "ID") + " has no bracket for rank " + std::to_string(rank));
}

double Career::ChanceAgainst(const Json& bracket, int rank) const {
    const Json& range = bracket["ProficiencyRange"];
    // The middle of the bracket's proficiency plus a bonus for each whole step above its lowest
    // rank. With RankMax 100, rank 75 and an offset of -10, 25 / 10 gives two steps in whole
    // numbers. The offset is negative because rising lowers the rank.
    const double theirs = (At(range, 0) + At(range, 1)) / 2 * Number(Setting("PK"), "ProficiencyTransferCE") +
                          (Whole(bracket, "RankMax") - rank) / -Whole(bracket, "RankOffset") *
                              Number(bracket, "ProficiencyAddValue");
    double mine = 0;
    // The average over all games, so a weak new game lowers the chance.
    for (const auto& [id, game] : games) mine += double(Strength(game)) / games.size();
    // Equal strength leaves 0.5 and a little for skill. With a skill of 0.6, 200 against 140 gives
    // 0.56 + 60 / 200 = 0.86. The 60 below the line softens the difference when both are weak, and
    // no battle is more certain than 0.95.
    return std::clamp(0.5 + habits.skill / 10 + (mine - theirs) / (theirs + 60), 0.0, 0.95);
}

void Career::GetBattleAwards(const Json& platform, const Json& bracket, bool isWon) {
    const char* amount = isWon ? "WinAmount" : "LoseAmount";
    std::vector<const Json*> others;
    std::vector<int64_t> weights;
    // Certain awards are given at once; the rest are gathered for the draw below.
    for (const auto& award : bracket["PKAward"]) {
        if (Whole(award, "IsMustGet")) {
            Get(Text(award, "GoodsID"), Number(award, amount));
        } else {
            others.push_back(&award);
            weights.push_back(Whole(award, "Weight"));
        }
    }
    for (int i = Whole(platform, isWon ? "WinPKAwardCount" : "LosePKAwardCount"); i > 0 && !others.empty();
         --i) {
        // An award leaves both lists once drawn, so none comes twice and the weights still fit.
        // The loop ends early when none are left.
        const size_t one = Draw(weights);
        Get(Text(*others[one], "GoodsID"), Number(*others[one], amount));
        others.erase(others.begin() + one);
        weights.erase(weights.begin() + one);
    }
    const Json& power = List(Setting("PK"), isWon ? "PKWinAwardPowerCount" : "PKLoseAwardPowerCount");
    Get("goods_power", std::round(Random(At(power, 0), At(power, 1))));
}

// The bracket is read again after each step, since the offset may change on the way up. Rank 1 is
// the end.
void Career::RiseOn(const Json& platform, int& rank) {
    const int before = rank;
    // One of the next four above.
    for (int rivals = Random(1, 4.99); rivals > 0 && rank > 1; --rivals)
        rank = std::max<int>(1, rank + Whole(Bracket(platform, rank), "RankOffset"));
    // Each mark passed is noted, even several at once: from 105 to 8 it records the top 100 and
    // the top 10.
    for (int top : {1000, 100, 10, 1})
        if (before > top && rank <= top)
            Reach("rank", Text(platform, "ID") + " top " + std::to_string(top),
                  Name(Text(platform, "NameID")) + ", top " + std::to_string(top));
}

bool Career::GoOut() {
    if (!open.contains("ButtonCondition_1004")) return false;
    // A later activity replaces an earlier one in seven cases out of ten, so the last ones in the
    // table are favoured: of three, they are chosen with 0.09, 0.21 and 0.7.
    const Json* best = nullptr;
    for (const auto& row : book.Rows("GoOutActivityCfgs"))
        if (AllHold(row.data, "Unlock") && Whole(row.data, "Mileage") <= Mileage() &&
            (!best || Random(0, 1) < 0.7))
            best = &row.data;
    // What the mission under way asks for goes before the draw.
    if (const Json* wanted = book.Find("GoOutActivityCfgs", MissionText("Value2"))) best = wanted;
    if (!best || !UsePower(Whole(*best, "Power"))) return false;
    Pass(35);
    const Json& board = Row("ActivityMapCfg", Text(*best, "ActivityMapID"));
    const int moves = std::max(3., StaffEffect("Staff_Broker", "BrokerAddActionCount"));
    // The place adds up over the moves, and where it ends also decides which boxes are found
    // afterwards.
    int place = 0;
    for (int i = 0; i < moves; ++i) {
        // With a skill of 0.6 a move goes 2 to 4 squares.
        place += std::lround(Random(1.5, 3) + habits.skill);
        const Json* square = nullptr;
        for (const auto& event : board["Events"])
            if (Text(event, "Type") == "EventAward" && Contains(event["Range"], place)) square = &event;
        // About a third of the squares with an award bring nothing, and so does a place outside
        // the ranges.
        if (!square || Random(0, 1) > 0.65) continue;
        const Json& awards = (*square)["Awards"];
        const Json& award = awards[size_t(Random(0, awards.size() - 0.001))];
        Get(Text(award, "GoodsID"),
            std::ceil(Number(award, "GoodsCount") * std::atof(Text(*square, "ExtraValue1").c_str())));
    }
    // Each box lies somewhere in its range.
    for (const auto& event : board["Events"])
        if (Text(event, "Type").starts_with("EventBox") &&
            place >= Random(At(event["Range"], 0), At(event["Range"], 1)))
            GetAll(event["Awards"]);
    // Counted once for going out at all and once for this activity.
    Count("GoOutActivityTimes");
    Count("GoOutActivity", Text(*best, "ID"));
    return true;
}

bool Career::Train() {
    if (StaffLevels() < 2 || !UsePower(Whole(Setting("SmallGame"), "StudioConsumePower"))) return false;
    Pass(23);
    const double work = BooksOfAShift();
    // The skill decides how many boxes open, at 2.5, 5 and 7.5 points: 0.6 makes 5.4 and opens
    // two, 0.85 makes 7.65 and opens all three.
    for (int box = 1; box <= 3 && habits.skill * 9 >= box * 2.5; ++box)
        for (int slot = 1; slot <= 3; ++slot) {
            // The awards listed for the same box and slot are alternatives, and one is picked with
            // equal chances.
            std::vector<const Json*> awards;
            for (const auto& award : TrainingRow()["TaskBox"])
                if (Whole(award, "BoxType") == box && Whole(award, "BoxAwardSlot") == slot)
                    awards.push_back(&award);
            if (awards.empty()) continue;
            const Json& award = *awards[size_t(Random(0, awards.size() - 0.001))];
            // Either a plain number or a word and a factor with a colon between: "FormatExp:0.5"
            // is half of the books of a shift, and "FormatPlace" goes by the income of the room.
            const std::string amount = Text(award, "Amount");
            const double number = std::atof(
                amount.c_str() + (amount.find(':') == std::string::npos ? 0 : amount.find(':') + 1));
            Get(Text(award, "GoodsID"), number * (amount.starts_with("FormatExp")     ? work
                                                  : amount.starts_with("FormatPlace") ? Effects("PlaceAward")
                                                                                      : 1));
        }
    Count("SmallGameStudio");
    return true;
}

bool Career::Chat() {
    // The number of finished chats is also the index of the next one in the list.
    for (auto& [id, talks] : friends) {
        const Json& list = Row("FriendCfgs", id)["ChatList"];
        // UsePower stands last, so a friend with no chat left or a locked one costs no stamina.
        if (talks >= int(list.size()) || !AllHold(list[talks], "Unlock") ||
            !UsePower(Whole(list[talks], "Power")))
            continue;
        Pass(20);
        // A chat that ends badly has used its time and stamina, so Act must hear true. The number
        // stays, and the same chat can be tried again.
        if (!EndsWell(Text(list[talks], "StartChatID"))) return true;
        // Before the number goes up, since it still points at the chat just held.
        GetAll(list[talks]["AddAwards"]);
        ++talks;
        Count("TalkWithFriendTimes");
        Reach("chat", id + " chat " + std::to_string(talks),
              RoleName(Row("FriendCfgs", id)) + ", chat " + std::to_string(talks));
        return true;
    }
    // An old chat once more brings nothing but its mission.
    for (const auto& [id, talks] : friends) {
        // Only a friend with a finished chat can repeat one, and only while a mission of today
        // asks for it.
        if (talks == 0 || !IsWantedToday("TalkWithFriendTimes") ||
            !UsePower(Whole(Row("FriendCfgs", id)["ChatList"][0], "RestartPower")))
            continue;
        Pass(20);
        Count("TalkWithFriendTimes");
        return true;
    }
    return false;
}

// Skill gives a good end at once; otherwise a random walk through the messages decides. With a
// skill of 0.6 and a walk that ends well half the time, the chance is 0.6 + 0.4 * 0.5 = 0.8.
bool Career::EndsWell(std::string message) {
    if (Random(0, 1) < habits.skill) return true;
    // Who does not think may still say the right thing.
    for (;;) {
        const Json& row = Row("FriendChatCfgs", message);
        // A result ends the walk, so each path through the table has to lead to one.
        if (const std::string result = Text(row, "ChatResult"); !result.empty()) return result == "1";
        const Json& answers = List(row, "Answer");
        // The row's own successor serves when there is nothing to answer.
        message = Text(row, "NextChatID");
        if (!answers.empty()) {
            const std::string answer = answers[size_t(Random(0, answers.size() - 0.001))];
            // The next message stands after the colon. Without a colon find gives npos, adding 1
            // makes 0, and the whole answer is the id.
            message = answer.substr(answer.find(':') + 1);
        }
    }
}

// Takes either the full amount or nothing, and spends at once. In a condition it therefore belongs
// after the tests that cost nothing.
bool Career::UsePower(int64_t power) {
    if (Has("goods_power") < power) return false;
    bag["goods_power"] -= power;
    return true;
}

}  // namespace Economy
