#pragma once
#include "Scripts/Guide/BaseGuidePoint.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {

/// What all scripts of the guides share: they press the real buttons of the real screens.
class GuideScript : public BaseGuidePoint {
protected:
    // ---- buttons, looked for when their turn comes
    using Finder = Ref<UIButton> (*)();
    /// One of the main window: OnMain<FBtn_Shop>.
    template <class Button>
    static Ref<UIButton> OnMain() {
        return Button::Instance ? Button::Instance->_Button : nullptr;
    }
    /// The pop, while it is open.
    template <class Pop>
    static Ref<Pop> Opened() {
        return PopMgr::Instance()->FindActive<Pop>();
    }
    /// One of its buttons: InPop<&Pop_LiveRate::UIBtn_Get>.
    template <auto button>
    static Ref<UIButton> InPop() {
        return ButtonOf(button);
    }
    /// Whether it can be tapped now.
    static bool IsUsable(const Ref<UIButton>& button) {
        return button && button->IsRunning() && button->IsInteractable();
    }
    /// Waits until the player clicks it. One that does not appear in two seconds is missing.
    Routine IClick(Finder find, std::string_view row);

    // ---- what comes by itself
    /// How long something may take to appear that the player's last tap has called.
    static constexpr float SoonSeconds = 2;
    /// Until that holds; or so long, when whatever was to bring it was refused. Time behind a curtain does
    /// not count.
    static Routine IWaitFor(std::function<bool()> holds, float most = SoonSeconds);

    // ---- from where the guide goes on after a restart of the game
    std::string Mark() const;
    void Remember(const std::string& step) const;

    // ---- changes that end with the script, wherever that is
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
    /// While this lives nothing can be tapped, but all is bright: something comes that is worth a look.
    class Spectacle {
    public:
        Spectacle() { SetClear(true); }
        ~Spectacle() { SetClear(false); }
        Spectacle(const Spectacle&) = delete;

    private:
        static void SetClear(bool isClear);
    };
    /// Something that the player must not see or use while this lives.
    class Hidden {
    public:
        explicit Hidden(Ref<Node> thing) : thing(std::move(thing)) { Show(false); }
        ~Hidden() { Show(true); }
        Hidden(const Hidden&) = delete;

    private:
        void Show(bool on) {
            if (thing) thing->SetActive(on);
        }
        Ref<Node> thing;
    };

private:
    template <class Pop>
    static Ref<UIButton> ButtonOf(Ref<UIButton> Pop::*button) {
        auto pop = Opened<Pop>();
        return pop ? (*pop).*button : nullptr;
    }

    DESCRIBE(GuideScript, BaseGuidePoint)
};

}  // namespace Game
