/*
 * Carries out the taps on the settings buttons. Those that drive the settings panel look up the
 * main window at each tap and do nothing without one. The two sound buttons share one flow in
 * SoundSwitch: it asks the derived button for its state, hands the opposite back and redraws,
 * while the state itself lives in MAudioMgr. The others pass the tap straight on to another
 * module.
 */
#include "Scripts/GameView/MainWindow/SettingButtons.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/Rules/MLocalNotificationMgr.h"
#include "Scripts/Services/Cloud/Pop_CloudUpData.h"
#include "Scripts/Services/Login/LoginGame.h"
#include "Scripts/Services/Login/Pop_Login.h"
#include "Scripts/Services/Login/UserInfo.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/Pop_RateUs.h"

namespace Game {
FOUND_BY_NAME(FBtn_Setting)
FOUND_BY_NAME(FBtn_MoreGame)
FOUND_BY_NAME(SoundSwitch)
FOUND_BY_NAME(FBtn_BGM)
FOUND_BY_NAME(FBtn_Sound)
FOUND_BY_NAME(FBtn_Discuss)
FOUND_BY_NAME(FBtn_CloudStorage)
FOUND_BY_NAME(FBtn_Notice)

namespace {

/// None, with an error, without a main window.
Ref<Group_Setting> Settings() {
    if (auto window = Window_Main::Get()) return window->Group_Setting;
    Log::e(Format("场景中未找到窗口{0}", EWindowName::Window_Main));
    return nullptr;
}

}  // namespace

void FBtn_Setting::OnClickButton() {
    if (auto settings = Settings()) settings->isShow ? settings->Hide() : settings->Show();
}

void FBtn_MoreGame::OnClickButton() {
    if (auto settings = Settings()) settings->ShowMoreGame();
}

// ---- sound

void SoundSwitch::Enabled() {
    // The switch listens to no event, so it reads its state afresh whenever it is enabled.
    BaseFuncButton::Enabled();
    RefreshUI();
}

void SoundSwitch::OnClickButton() {
    // No copy of the state is kept here: RefreshUI asks IsOpen again, so the icons show what the
    // setter left in MAudioMgr.
    SetIsOpen(!IsOpen());
    RefreshUI();
}

void SoundSwitch::RefreshUI() {
    Tran_SoundIconOn->SetActive(IsOpen());
    Tran_SoundIconOff->SetActive(!IsOpen());
}

bool FBtn_BGM::IsOpen() const {
    return MAudioMgr::Instance()->BGMIsOpen();
}
void FBtn_BGM::SetIsOpen(bool open) {
    MAudioMgr::Instance()->SetBGMIsOpen(open);
}

bool FBtn_Sound::IsOpen() const {
    return MAudioMgr::Instance()->SoundIsOpen();
}
void FBtn_Sound::SetIsOpen(bool open) {
    // Stored first, so that the click below is played with sound already on. Switching off adds no
    // click.
    MAudioMgr::Instance()->SetSoundIsOpen(open);
    // The click of this tap came too early to be heard.
    if (open) OnClickSound();
}

// ---- what lies around the game

void FBtn_Notice::OnClickButton() {
    MLocalNotificationMgr::OpenNotificationPop();
}

void FBtn_Discuss::OnClickButton() {
    Pop_RateUs::OpenRateUsWeb();
}

void FBtn_CloudStorage::OnClickButton() {
    if (!LoginGame::IsOpenCloud) return;
    if (UserInfo::hasCheckCloudData())
        Pop_CloudUpData::Open();
    else
        Pop_Login::Open();
}

}  // namespace Game
