#pragma once
#include "Scripts/Framework/Controls.h"
#include "Scripts/UI/UIButton.h"

namespace Game {

/// A button of the main window that opens something or counts something. It stands beside a UIButton.
class BaseFuncButton : public Component {
protected:
    /// Whoever overrides it calls this one first.
    void Enabled() override {
        ExtendMethods::SetOnClick(Ref(Get<UIButton>()), {this, &BaseFuncButton::OnClickButton});
    }
    virtual void OnClickButton() = 0;

    DESCRIBE(BaseFuncButton, Component)
};

/// The others find the one on the screen by its class; there is none while it can't be seen:
///
///     if (auto coins = FBtn_Coin::Instance) coins->RefreshUI();
template <class T, class Base = BaseFuncButton>
class FuncButton : public Base {
public:
    using Base::Base;
    static inline Ref<T> Instance;

protected:
    void Enabled() override {
        Instance = static_cast<T*>(this);
        Base::Enabled();
    }
    void Disabled() override {
        if (Instance == this) Instance = nullptr;
    }
};

}  // namespace Game
