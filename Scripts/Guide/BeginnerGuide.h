#pragma once
#include "Scripts/Guide/GuideScript.h"

namespace Game {

/// What the three guides share that lead a new player through the first lives.
class BeginnerGuide : public GuideScript {
public:
    /// A live that stood still for explanations goes on.
    void StopScript() override;

protected:
    static constexpr const char *FirstGame = "PC_Game_1001", *SecondGame = "PC_Game_1002";

    // ---- a live
    struct GameRows {
        std::string_view own, toStore = {}, pick = {}, buy = {};
    };
    /// From the choice of a game to its details; by way of the store when it is not the player's yet.
    Routine IPickGame(std::string game, GameRows rows);
    /// From the game's details. The first live in a style shows how the two fit; without a row it is not the
    /// first.
    Routine IGoLive(std::string_view live, std::string_view start, std::string_view styleResult = {});
    /// The room rushes to the end of the live, in full light.
    Routine IWatchRush();

    /// Whoever has less of it than a guided purchase costs gets the rest: the guide shows no way to earn it.
    static void MakeUpFor(const std::string& goods, int64_t price);

    /// As it was on the first day.
    static void ResetStamina(int64_t spent = 0);

    // ---- the steps of a newcomer, as analytics counts them
    enum FreshStep {
        TreatCommentAndGift = 5,
        EndForFree = 6,
        CollectFirstLive = 7,
        BuyCamera = 8,
        StartSecondLive = 9,
        CollectSecondLive = 10,
        StartThirdLive = 11,
        CompleteThirdLive = 12,
    };
    enum AdditionalStep { TreatComment = 3, TapEnd = 4, TapStore = 5, TapCamera = 6 };

private:
    static Ref<UIButton> ToStore();

    DESCRIBE(BeginnerGuide, GuideScript)
};

}  // namespace Game
