/*
 * Puts _Teststr into the FriendChatBubble on its node, which must exist, then calls BtnRef.
 */
#include "Scripts/Develope/TestChatBubble.h"

#include "Scripts/Friends/FriendChatBubble.h"

namespace Develope {
FOUND_BY_NAME(TestChatBubble)

void TestChatBubble::BtnUpdate() {
    auto& bubble = *Get<FriendChatBubble>();
    bubble._Text->SetText(_Teststr);
    bubble.BtnRef();
}

}  // namespace Develope
