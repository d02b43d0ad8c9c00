#pragma once
#include "Engine/Core/Methods.h"
#include "Scripts/Framework/Events/EventArgs.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/UI/Controls/AutoCenterList.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopBase.h"

namespace Engine {
class Animator;
}

namespace Game {

/// A game on the reel.
class Sol_InteractChoosePlatformCell : public AutoCenterListItem {
public:
    void InitData(EInteractGame game);
    EInteractGame interactGameType() const { return game; }

private:
    Ref<KKImage> KKImg_PlatformIcon;
    EInteractGame game = EInteractGame::None;

    DESCRIBE(Sol_InteractChoosePlatformCell, AutoCenterListItem, KKImg_PlatformIcon)
};

/// Viewers want to play with the streamer, and a reel picks what: it speeds up, runs, slows down and glides
/// to its game. No finger can stop it, and whoever closes it before keeps what the viewers have gathered.
class Pop_Interact : public PopBase, public IAutoCenterList {
public:
    static Ref<Pop_Interact> Open();
    /// Another ride of the reel, for a clip that does without StartScrollToSelectGame.
    Routine StartScroll();

    Ref<UIButton> UIBtn_Confirm, UIBtn_Close;

private:
    enum Stage { Resting = -1, Starting, SpeedingUp, Running, SlowingDown, Gliding };

    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void OnClosed() override;
    void OnRecycled() override;
    void FixedUpdate() override;
    void OnSetData(AutoCenterListItem& cell) override;
    void OnCenter(AutoCenterListItem& cell) override;

    void OnUIBtn_ConfirmClick();
    void OnUIBtn_CloseClick();
    void OnGameLiveComplete(const OnGeneralArgs&) { Close(); }

    // ---- the clips call these
    void SpawnGameCell();
    void StartScrollToSelectGame();
    void OpenGame();
    void OnCloseAnimEnd() { Close(); }

    void GlideToTarget(int32_t frames);

    Ref<Sol_InteractChoosePlatformCell> cell;
    Ref<AutoCenterList> autoCenterList;
    Ref<Engine::Animator> anim;

    /// What passes by. The last one is it.
    std::vector<EInteractGame> interactGameTypes;
    Stage scrollStatus = Resting;
    float keepTime = 0;
    /// How far the reel moves at each step.
    Vec2 vx;
    /// It glides to its game, and only that one counts.
    bool isScroll = false;
    /// The game is chosen, or the player has left: whichever comes first.
    bool isOver = false;
    MAudioMgr::Source reelSound;

    DESCRIBE_LATER(Pop_Interact, PopBase)
    METHODS(Pop_Interact, SpawnGameCell, StartScrollToSelectGame, OpenGame, OnCloseAnimEnd)
};

}  // namespace Game
