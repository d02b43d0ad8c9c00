/*
 * Shows the picture named in the opening data. A tap on the close button only starts the exit
 * animation; Close is left to OnExitEnd.
 */
#include "Scripts/Friends/Pop_FriendPhoto.h"

#include "Engine/Motion/Animator.h"
#include "Scripts/Framework/Controls.h"

namespace Game {
FOUND_BY_NAME(Pop_FriendPhoto)

void Pop_FriendPhoto::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_FriendPhoto::OnUIBtn_CloseClick});
}

void Pop_FriendPhoto::Open(const OpenData& data) {
    PopBase::Open(data);
    isClose = false;
    if (auto* photo = std::any_cast<Common_StringArgs>(&data))
        LoadAssetAsync<Engine::Sprite>(ABNames::ui, photo->msg, KKImg_Photo->AwaitSprite());
}

void Pop_FriendPhoto::OnUIBtn_CloseClick() {
    // The exchange lets one tap through; further taps find the flag set until Open resets it.
    if (!std::exchange(isClose, true)) Get<Engine::Animator>()->Play("FriendPhoto_Animation_Exit");
}

}  // namespace Game
