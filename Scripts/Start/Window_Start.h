#pragma once
#include "Engine/Motion/Animator.h"
#include "Engine/Motion/Figure.h"
#include "Engine/UI/Button.h"
#include "Scripts/Services/Login/UserPermission.h"
#include "Scripts/Start/OpeningWindow.h"
#include "Scripts/UI/Controls/KKImage.h"

namespace Game {

/// The start screen. While the streamer comes in, the gates open one after the other above it; then the
/// player logs in or taps, and it leads into the rooms: a new player through the comic and the making of a
/// character.
class Window_Start : public WindowBase {
public:
    static void Open();
    void Open(const OpenData& data) override;

    /// The real-name gate, and after it the services and the minors' gate.
    static void CheckIsAuthentication();
    /// Offers what starts the game: the login to someone new, to all others a tap anywhere.
    void ShowLoginBtn();
    /// Whether the game may start. The player has been told when it may not.
    static bool StartCheck();
    void Btn_StartGame();
    /// Covers the screen and goes into the game.
    void RunStartGame();

private:
    void Created() override;
    Routine LoadData();
    Routine StartGame();
    /// Lets the player go through another window, until it is gone.
    static Routine GoThrough(Ref<OpeningWindow> window);

    /// By day the sun stands behind the streamer instead of the moon.
    void LightStage();

    Ref<Engine::Animator> _StartTextAnimator;
    Ref<Engine::Figure> character, title;
    Ref<Engine::Button> Btn_Start;
    Ref<KKImage> back, front;
    Ref<UserPermission> userPermission;
    /// All that lies on the stage to let the player in.
    Ref<Node> entrance;
    bool canTouchStart = false;

    DESCRIBE(Window_Start, WindowBase, _StartTextAnimator, character, title, Btn_Start, back, front,
             userPermission, entrance)
};

}  // namespace Game
