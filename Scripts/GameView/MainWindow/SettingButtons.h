#pragma once
#include "Scripts/UI/Controls/FuncButton.h"

namespace Game {

/// Slides the settings in and out.
class FBtn_Setting : public FuncButton<FBtn_Setting> {
    void OnClickButton() override;
    DESCRIBE(FBtn_Setting, BaseFuncButton)
};

/// Turns to the maker's other games.
class FBtn_MoreGame : public FuncButton<FBtn_MoreGame> {
    void OnClickButton() override;
    DESCRIBE(FBtn_MoreGame, BaseFuncButton)
};

/// Switches something that sounds on and off.
class SoundSwitch : public BaseFuncButton {
protected:
    void Enabled() override;
    virtual bool IsOpen() const = 0;
    virtual void SetIsOpen(bool open) = 0;

private:
    void OnClickButton() override;
    void RefreshUI();

    Ref<Node> Tran_SoundIconOn, Tran_SoundIconOff;

    DESCRIBE(SoundSwitch, BaseFuncButton, Tran_SoundIconOn, Tran_SoundIconOff)
};

/// The music.
class FBtn_BGM : public FuncButton<FBtn_BGM, SoundSwitch> {
    bool IsOpen() const override;
    void SetIsOpen(bool open) override;
    DESCRIBE(FBtn_BGM, SoundSwitch)
};

/// All other sounds.
class FBtn_Sound : public FuncButton<FBtn_Sound, SoundSwitch> {
    bool IsOpen() const override;
    void SetIsOpen(bool open) override;
    DESCRIBE(FBtn_Sound, SoundSwitch)
};

/// Opens the page where players rate the game.
class FBtn_Discuss : public FuncButton<FBtn_Discuss> {
    void OnClickButton() override;
    DESCRIBE(FBtn_Discuss, BaseFuncButton)
};

/// Keeps the save in the cloud; who has not looked there yet logs in first.
class FBtn_CloudStorage : public FuncButton<FBtn_CloudStorage> {
    void OnClickButton() override;
    DESCRIBE(FBtn_CloudStorage, BaseFuncButton)
};

/// Invites the player to allow reminders.
class FBtn_Notice : public FuncButton<FBtn_Notice> {
    void OnClickButton() override;
    DESCRIBE(FBtn_Notice, BaseFuncButton)
};

}  // namespace Game
