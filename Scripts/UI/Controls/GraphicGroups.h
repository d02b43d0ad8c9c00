#pragma once
#include "Engine/Draw/DrawList.h"
#include "Engine/Scene/Graphic.h"
#include "Scripts/Game.h"

namespace Game {

/// Takes the colours out of a picture, or of all pictures and texts below it, and gives them back.
class UIGrayCommonpent : public Component {
public:
    void SetUIGray(bool gray);
    /// Adds itself to all below that lack it.
    void SetUIAndChildrenGray(bool gray);
    /// How grey things are drawn.
    static const Engine::Effect& GetGrayMat();

private:
    bool isGray = false;
    /// How it was before.
    bool wasGray = false;

    DESCRIBE(UIGrayCommonpent, Component, isGray)
};

/// One colour for a picture, or for all active ones below it as well.
class UIColorGroup : public Component {
public:
    void SetColor(Color wanted);

private:
    void Started() override { SetColor(color); }

    Color color;
    bool includeChild = false;

    DESCRIBE(UIColorGroup, Component, color, includeChild)
};

}  // namespace Game
