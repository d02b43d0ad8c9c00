#pragma once
#include "Scripts/Services/Login/LoginBtns.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Lets someone who plays as a guest log in, so that the saves can go to the cloud.
class Pop_Login : public PopBase {
public:
    /// None where the game has no cloud saves.
    static Ref<Pop_Login> Open();
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;

private:
    void OnLogin(bool isSuc, std::shared_ptr<UserInfo> account);
    void OnCloudChecked(bool hasSave);

    Ref<Game::LoginBtns> LoginBtns;
    Ref<UIButton> UIBtn_Close;

    DESCRIBE(Pop_Login, PopBase, LoginBtns, UIBtn_Close)
};

}  // namespace Game
