#pragma once
#include "Engine/Core/Methods.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// A friend's photo at its full size. Opened with its name as Common_StringArgs.
class Pop_FriendPhoto : public PopBase {
public:
    void OnExitEnd() { Close(); }

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void OnUIBtn_CloseClick();

    Ref<KKImage> KKImg_Photo;
    Ref<UIButton> UIBtn_Close;
    bool isClose = false;

    DESCRIBE(Pop_FriendPhoto, PopBase, KKImg_Photo, UIBtn_Close)
    METHODS(Pop_FriendPhoto, OnExitEnd)
};

}  // namespace Game
