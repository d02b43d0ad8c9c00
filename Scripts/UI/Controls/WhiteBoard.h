#pragma once
#include "Engine/UI/Text.h"
#include "Scripts/Game.h"

namespace Game {

/// The board in the studio with the streamer's name on it.
class WhiteBoard : public Component {
public:
    void SetTextMesh();

private:
    void Enabled() override;
    void Disabled() override;

    Ref<Engine::Text> textMesh;

    DESCRIBE(WhiteBoard, Component, textMesh)
};

}  // namespace Game
