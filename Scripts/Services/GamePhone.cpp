#include "Scripts/Services/GamePhone.h"

#include "Engine/Run/Application.h"
#include "Phone/Screen/PhoneScreen.h"
#include "Scripts/Framework/Addresses.h"
#include "Scripts/Framework/Storage.h"
#include "Scripts/Services/AndroidJavaClassMgr.h"
#include "Scripts/Services/Neighbours.h"
#include "Scripts/Services/Pop_NonageTip.h"

namespace Game {

GamePhone::GamePhone(Engine::Application& application)
    : SimulatedPhone(Storage::PersistentFolder() / "phone", Addresses::Current().cloudStorage) {
    device.dataFolder = Storage::PersistentFolder();
    DeviceBridge::Install(&AndroidJavaClassMgr::Instance());
    application.GetScene().Get<Phone::PhoneScreen>();
    onExit = [&application] { application.Quit(); };
    application.onPause = onPause = [](bool paused) {
        Neighbours::OnApplicationPause(paused);
        NonageChecker::OnApplicationPause(paused);
    };
}

GamePhone::~GamePhone() {
    DeviceBridge::Install(nullptr);
}

}  // namespace Game
