#pragma once
#include "Engine/Core/Methods.h"
#include "Engine/Motion/Animator.h"
#include "Scripts/Start/OpeningWindow.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Game {

/// The comic that a new player sees first. A tap finishes the page that still moves, or turns to the next.
class Window_Comics : public OpeningWindow {
public:
    static Ref<Window_Comics> Open();
    static bool WasSeen();

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    /// From now on the comic counts as seen.
    void OnClosed() override;

    void OnNextClick();
    void ShowPage();
    /// Each page calls it at its end.
    void OnPerAnimOver();

    static constexpr int32_t PageCount = 6;
    static constexpr const char* saveKey = "IsShowComic";
    /// The page that is shown, or the next one once it has ended.
    int32_t index = 0;

    Ref<UIButton> UIBtn_Next, UIBtn_Skip;
    /// Says that it goes on with a tap.
    Ref<Node> Tran_Tips;
    Ref<Engine::Animator> animator;

    DESCRIBE(Window_Comics, OpeningWindow, UIBtn_Next, UIBtn_Skip, Tran_Tips, animator)
    METHODS(Window_Comics, OnPerAnimOver)
};

}  // namespace Game
