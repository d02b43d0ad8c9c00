#pragma once
#include "Scripts/MiniGames/Singing/LiveSingingGameData.h"
#include "Scripts/UI/Controls/KKImage.h"

namespace Engine {
class Animator;
}

namespace Game {

class Pop_LiveSinging;

/// A bar of the song on the screen. It comes to the pointer by itself, and fills there as long as a finger is
/// down anywhere.
class SingingProgress : public Component {
public:
    void Init(Pop_LiveSinging& pop, const Ref<Node>& pointer, float speed, PerProgressData& progress);
    /// A finger holds it.
    bool IsFilling() const { return startFill; }

private:
    void Update() override;

    /// Where the pointer is, counted from the bar's beginning.
    float PointerAt() const;
    void Press(float at);
    void Hold(float at);
    void EndHold();
    /// It has gone by, and is judged.
    void Pass();
    void CheckEndStar(float at);
    void Fill(float at);
    void AddStretch(const PerFillInfoData& data);
    void ShowStretch(const PerFillInfoData& data);
    Engine::Vec3 AtPointer() const;

    Ref<KKImage> bg;
    /// Copied for each stretch and each note.
    Ref<KKImage> fill;
    std::vector<Ref<Engine::Animator>> symbolPres;
    Ref<Node> symbolContent, fillContent;
    Ref<Engine::Animator> starStart, starEnd;

    Ref<Pop_LiveSinging> popLiveSinging;
    Ref<Node> pointer;
    float speed = 0;
    PerProgressData* perProgress = nullptr;
    std::vector<Ref<Engine::Animator>> symbols;
    std::vector<Ref<KKImage>> fills;

    bool startFill = false;
    /// This press was in time for the first star.
    bool _isLightStar = false;
    /// Where its stretch begins; and whether there is one yet.
    float fillStart = 0;
    bool hasStretch = false;
    /// The next share of the bar that sends energy.
    int32_t addEnergyIndex = 1;

    DESCRIBE_LATER(SingingProgress, Component)
};

}  // namespace Game
