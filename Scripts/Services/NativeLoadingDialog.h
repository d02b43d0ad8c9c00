#pragma once
#include "Scripts/Framework/Log.h"
#include "Scripts/Services/AndroidJavaClassMgr.h"

namespace K_SDK {

/// The phone's own notice that something is going on. It covers the whole game.
struct NativeLoadingDialog {
    static void ShowLoading(const std::string& title, const std::string& message) {
        Game::Log::i("===========ShowLoading===============");
        AndroidJavaClassMgr::Instance().ShowLoading(title, message);
    }
    static void HideLoading() {
        Game::Log::i("===========HideLoading===============");
        AndroidJavaClassMgr::Instance().HideLoading();
    }
};

}  // namespace K_SDK
