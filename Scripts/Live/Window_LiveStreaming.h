#pragma once
#include "Scripts/Live/Group_LiveEnergyInfo.h"
#include "Scripts/Live/Group_StreamingInfo.h"
#include "Scripts/UI/WindowMgr.h"

namespace Engine {
class Canvas;
class Particles;
}  // namespace Engine

namespace Game {

/// What flies to the live's window: a heart to the clock, or a point of energy to the energy bar.
enum class EFlyEffModle { FlyHeart, FlyEnergyPoint };

/// Lies over the rooms from the start of a live until it is rated: its clock, its viewers, its energy.
class Window_LiveStreaming : public WindowBase {
public:
    static Ref<Window_LiveStreaming> Open();
    /// None while no live runs or waits for its rating.
    static Ref<Window_LiveStreaming> Get();

    /// Lets one fly in from a place of the world. `onEnd` comes when it lands.
    void FlyToProgressTarget(Vec2 start, EFlyEffModle model, float dura, Delegate<> onEnd = {});
    /// Tells at a place of the world, usually under the finger, that a tap needs energy.
    void ShowEnergyNotEnoughTip(Vec2 place);

    /// Raises it above pops, and lets it sink back.
    void ChangeTopGroupOrder(int32_t order = 1900);
    void RecoverTopGroupOrder();

    Ref<Game::Group_StreamingInfo> Group_StreamingInfo;
    Ref<Game::Group_LiveEnergyInfo> Group_LiveEnergyInfo;

private:
    /// A hidden node and its copies. Those that are hidden are free.
    struct Effects {
        Ref<Node> form;
        std::vector<Ref<Node>> copies;
        Node& Take();
    };

    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void OnRecycled() override;
    void OnStreamingStatusChanged_NoArgs();
    void Land(Node& flown, const Ref<Engine::Particles>& burst);

    Ref<Node> heart, energyPoint, notEnoughEnergy;
    Ref<Engine::Canvas> canvas;
    Effects hearts, energyPoints, notEnoughTips;

    DESCRIBE_LATER(Window_LiveStreaming, WindowBase)
};

}  // namespace Game
