#pragma once
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/UGUIBase.h"

namespace Game {

class FriendCharacter;

/// A message in a chat, with the face of who wrote it. It is as large as its text.
class FriendChatBubble : public Component {
public:
    void SetText(const std::string& text);
    /// Finds its size anew.
    void BtnRef();

    Ref<FriendCharacter> Head;
    Ref<KKText> _Text;

private:
    Ref<Node> Bubble;
    float TextContentMinWidth = 210, TextContentMaxWidth = 492, TextMinHeight = 120;

    DESCRIBE_LATER(FriendChatBubble, Component)
};

/// A photo in a chat. At first it is out of focus.
class FriendChatImageBubble : public Component, protected AssetUser {
public:
    /// `action` runs at a tap on it, as long as it is not revealed.
    void SetImage(const std::string& imageName, Delegate<> action);
    void Reveal();

    Ref<FriendCharacter> Head;

private:
    void Show(const AssetRef<Engine::Sprite>& photo);
    void OnUIBtn_PhotoClick();

    Ref<KKImage> KKImg_Photo, KKImg_Blur;
    Ref<UIButton> UIBtn_Photo;
    Delegate<> action;
    bool isRevealed = false;

    DESCRIBE_LATER(FriendChatImageBubble, Component)
};

}  // namespace Game
