#pragma once
#include "Scripts/GameView/ViewBase.h"
#include "Scripts/Outings/ActivityEventBase.h"
#include "Scripts/Outings/RoadTilemap.h"

namespace Engine {
class Particles;
class Sequence;
}  // namespace Engine

namespace Game {

class BaseFSM;

/// The board of an outing: a winding road, what waits on its squares, and the player's vehicle with the
/// streamer on it. It lies far below the rooms, so that they stay as they are.
///
/// Dots of the road count from 0, squares from 1: square 1 is dot 0.
class View_ActivityGame : public ViewBase {
public:
    /// Where the vehicle has come to: what waited there, or none; and whether the road ends there.
    using MoveEndCall = Delegate<const Ref<ActivityEventBase>&, bool>;

    /// None while the streamer is at home.
    static Ref<View_ActivityGame> Get();

    /// Builds the board. False, with a line in the log, when there is no such one.
    bool SetData(const std::string& mapId);
    /// Rolls so many squares, back when negative, and never beyond the road.
    void OnMove(int32_t moveCount, MoveEndCall moveEnd);
    /// The player's finger takes the camera.
    void LetGoOfCamera() { isFollowing = false; }

    /// Home again, behind the curtain.
    void CloseGame();
    /// The same at once, without it.
    void GoHome();

private:
    enum class Direction { None, Right, Left, Up, Down };

    void Open() override;
    void OnClosed() override;
    void LateUpdate() override;

    // ---- the board
    bool CreateMap();
    void CreateEvent();
    void ChooseVehicle();
    RoadTilemap::Cell CellOf(int32_t dot) const;
    static Direction direction(RoadTilemap::Cell from, RoadTilemap::Cell to);
    static float AngleOf(Direction direction);

    // ---- the way
    void Walk(int32_t moveCount);
    void GetDirTween(Engine::Sequence& way, int32_t dot, Direction direction);
    void MoveEnd();
    /// Where it sees the vehicle best: at the start of the road, not beyond it.
    float CameraGoal() const;

    /// The vehicle. Its scale says whether it drives to the right or to the left.
    Ref<Node> _Car;
    /// What it can look like, each named like its icon, with a place for the streamer.
    Ref<Node> _Vehicles;
    Ref<BaseFSM> _CharacterFsm;
    Ref<Node> _EventParent, _GridMapParent;
    /// At the end of the road.
    Ref<Engine::Particles> fx;
    /// Seconds for a square.
    float _MoveSpeed = 0.15f;
    float _CharacterTimeScale = 1;

    const ActivityMapCfgItem* cfgItem = nullptr;
    Ref<RoadTilemap> _roadTilemap;
    std::vector<Ref<TileDot>> tileDots;
    /// By dot. The vehicle takes away what it stops on.
    std::map<int32_t, Ref<ActivityEventBase>> eventDic;

    MoveEndCall _moveEnd;
    /// The dot on which the vehicle stands, or will when it has arrived.
    int32_t moveStep = 0;
    Direction lastDir = Direction::Right;
    bool isMove = false;
    /// The curtain falls: it does not matter any more where the vehicle arrives.
    bool isClosing = false;
    /// The camera has not caught up with the vehicle yet.
    bool isFollowing = false;

    DESCRIBE_LATER(View_ActivityGame, ViewBase)
};

}  // namespace Game
