#pragma once
#include "Scripts/Game.h"

namespace Develope {

using namespace Game;

/// Puts a text into the chat bubble beside it, to see how it fits.
class TestChatBubble : public Component {
public:
    void BtnUpdate();

private:
    std::string _Teststr;

    DESCRIBE(TestChatBubble, Component, _Teststr)
};

}  // namespace Develope
