#pragma once
#include "Scripts/Guide/BaseGuidePoint.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {

/// What the three guides share that lead a new player through the first lives: they press the real buttons of
/// the real screens.
class BeginnerGuide : public BaseGuidePoint {
public:
    /// A live that stood still for explanations goes on.
    void StopScript() override;

protected:
    static constexpr const char *FirstGame = "PC_Game_1001", *SecondGame = "PC_Game_1002";

    // ---- buttons, looked for when their turn comes
    using Finder = Ref<UIButton> (*)();
    /// One of the main window: OnMain<FBtn_Shop>.
    template <class Button>
    static Ref<UIButton> OnMain() {
        return Button::Instance ? Button::Instance->_Button : nullptr;
    }
    /// One of a pop that is open: InPop<&Pop_LiveRate::UIBtn_Get>.
    template <auto button>
    static Ref<UIButton> InPop() {
        return ButtonOf(button);
    }
    /// Waits until the player clicks it. One that does not appear in two seconds is missing.
    Routine IClick(Finder find, std::string_view row);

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

    /// As it was on the first day.
    static void ResetStamina(int64_t spent = 0);

    /// Ads pay without being shown while this lives, unless that is so anyway.
    class FreeAds {
    public:
        FreeAds() : isMine(!std::exchange(AdsPlayMgr::Instance().AdFree, true)) {}
        ~FreeAds() {
            if (isMine) AdsPlayMgr::Instance().AdFree = false;
        }
        FreeAds(const FreeAds&) = delete;

    private:
        bool isMine;
    };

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
    template <class Pop>
    static Ref<UIButton> ButtonOf(Ref<UIButton> Pop::*button) {
        auto pop = PopMgr::Instance()->FindActive<Pop>();
        return pop ? (*pop).*button : nullptr;
    }
    static Ref<UIButton> ToStore();

    DESCRIBE(BeginnerGuide, BaseGuidePoint)
};

}  // namespace Game
