/*
 * Shows chat messages as bubbles that grow into view: text bubbles sized to their content, and
 * photos that stay blurred until Reveal. A photo's tap runs the action from SetImage, and its
 * sprite arrives later through Show.
 */
#include "Scripts/Friends/FriendChatBubble.h"

#include <algorithm>

#include "Engine/Draw/Blur.h"
#include "Engine/Motion/Tween.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Friends/FriendCharacter.h"

namespace Game {
FOUND_BY_NAME(FriendChatBubble)
FOUND_BY_NAME(FriendChatImageBubble)

using Engine::Ease;
using Engine::Tween;

DESCRIBED(FriendChatBubble, Component, Head, _Text, Bubble, TextContentMinWidth, TextContentMaxWidth,
          TextMinHeight)
DESCRIBED(FriendChatImageBubble, Component, Head, KKImg_Photo, KKImg_Blur, UIBtn_Photo)

static void Grow(Node& bubble) {
    bubble.SetLocalScale(0);
    Tween::Scale(bubble, 1, 0.5f).Eased(Ease::InOutBack);
}

void FriendChatBubble::SetText(const std::string& text) {
    _Text->SetText(text);
    BtnRef();
    Grow(*Bubble);
}

void FriendChatBubble::BtnRef() {
    constexpr float Sides = 94, Ends = 45, Gap = 23, MinHeight = 149;
    // With the default limits, text 300 wide gives 394; text 500 wide gives 594, is cut to 492 and
    // wraps within 398.
    const float width =
        std::clamp(_Text->PreferredSize().x + Sides, TextContentMinWidth, TextContentMaxWidth);
    // Measured at the inner width just chosen, so width must come first. Text 40 high gives 85,
    // raised to 120; the row then needs 143 and gets 149.
    const float height = std::max(TextMinHeight, _Text->HeightAt(width - Sides) + Ends);
    Bubble->SetSize({width, height});
    GetNode().SetSize({GetNode().Size().x, std::max(height + Gap, MinHeight)});
}

// ---- photos

void FriendChatImageBubble::SetImage(const std::string& imageName, Delegate<> onTap) {
    action = std::move(onTap);
    ExtendMethods::SetOnClick(UIBtn_Photo, {this, &FriendChatImageBubble::OnUIBtn_PhotoClick});
    LoadAssetAsync<Engine::Sprite>(ABNames::ui, imageName, {this, &FriendChatImageBubble::Show});
    Grow(UIBtn_Photo->GetNode());
}

void FriendChatImageBubble::Show(const AssetRef<Engine::Sprite>& photo) {
    // A load that brought nothing leaves both images as they were.
    if (!photo) return;
    KKImg_Photo->SetSprite(photo);
    KKImg_Blur->SetSprite(Engine::Blurred(*photo, 16));
}

void FriendChatImageBubble::Reveal() {
    // Further calls stop here, so the fade runs once; the same flag also ends the taps.
    if (std::exchange(isRevealed, true)) return;
    KKImg_Photo->GetNode().SetActive(true);
    Tween::Alpha(*KKImg_Blur, 0, 0.6f);
}

void FriendChatImageBubble::OnUIBtn_PhotoClick() {
    if (!isRevealed) action();
}

}  // namespace Game
