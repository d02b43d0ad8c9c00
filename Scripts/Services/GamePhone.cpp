/*
 * Ties the simulated phone to the running application: the constructor installs the Java bridge
 * and connects exit and pause, and the destructor takes the bridge out again.
 */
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
    onPause = [&application](bool paused) { application.Leave(paused); };
    // A pause travels from the phone through Leave to the application; this handler passes it on
    // to the game, Neighbours first, then NonageChecker.
    application.onPause = [](bool paused) {
        Neighbours::OnApplicationPause(paused);
        NonageChecker::OnApplicationPause(paused);
    };
}

GamePhone::~GamePhone() {
    DeviceBridge::Install(nullptr);
}

}  // namespace Game
