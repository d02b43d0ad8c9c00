#include "Scripts/Services/GamePhone.h"

#include "Engine/Run/Application.h"
#include "Phone/Screen/PhoneScreen.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Web/Addresses.h"
#include "Scripts/Services/AndroidJavaClassMgr.h"
#include "Scripts/Services/Login/Pop_NonageTip.h"
#include "Scripts/Services/Neighbours.h"

namespace Game {

GamePhone::GamePhone(Engine::Application& application)
    : SimulatedPhone(Storage::PersistentFolder() / "phone", Addresses::Current().cloudStorage) {
    device.dataFolder = Storage::PersistentFolder();
    DeviceBridge::Install(&AndroidJavaClassMgr::Instance());
    application.GetScene().Get<Phone::PhoneScreen>();
    onExit = [&application] { application.Quit(); };
    application.onPause = onPause = [this](bool paused) {
        // One may put the window away while an ad plays: the game is back when both are over.
        reasonsToBeAway += paused ? 1 : -1;
        if (reasonsToBeAway != int(paused)) return;
        Neighbours::OnApplicationPause(paused);
        NonageChecker::OnApplicationPause(paused);
    };
}

GamePhone::~GamePhone() {
    DeviceBridge::Install(nullptr);
}

}  // namespace Game
