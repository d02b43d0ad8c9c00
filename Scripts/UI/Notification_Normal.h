#pragma once
#include "Engine/Motion/Tween.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/NotificationMgr.h"

namespace Game {

/// What the normal banner says; icons are allowed in both texts.
struct Notification_NormalOpenArgs {
    Engine::AssetRef<Engine::Sprite> iconSprite;
    std::string title, msg;
};

/// The banner with an icon, a title and a message. It slides in, stays three seconds and slides out.
class Notification_Normal : public NotificationBase {
    void Open(const OpenData& wanted) override;
    void RefreshUI(const OpenData& wanted) override;
    void LateUpdate() override;

    Ref<KKImage> KKImg_Icon;
    /// Hangs from the upper edge of the screen.
    Ref<Node> RTran_Bg, Tran_TitleAndMsg;
    Ref<CustomImageText> ImgTxt_Title, ImgTxt_Msg;
    std::optional<Notification_NormalOpenArgs> data;
    Engine::Tween seq;

    DESCRIBE(Notification_Normal, NotificationBase, KKImg_Icon, RTran_Bg, Tran_TitleAndMsg, ImgTxt_Title,
             ImgTxt_Msg)
};

}  // namespace Game
