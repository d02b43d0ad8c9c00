#pragma once
#include "Scripts/Framework/EGameView.h"
#include "Scripts/GameView/MainWindow/Group_Setting.h"
#include "Scripts/GameView/Navigation/ZoneShiftButton.h"
#include "Scripts/UI/WindowMgr.h"

namespace Game {

struct OnCommonStringArgs;
struct OnEquipDeliverStatusChangedArgs;

/// What lies over the rooms: groups of buttons at the edges of the screen. Which of them show follows the
/// room that the player looks at; while a live is sped up they slide out of the picture.
class Window_Main : public WindowBase {
public:
    static Ref<Window_Main> Open();
    /// None while something else fills the screen.
    static Ref<Window_Main> Get();

    void UpdateUI();
    /// Takes no taps while something else has the screen.
    void ToggleMask(bool on);
    void RefreshLBUI() { FBtn_Left->RefreshUI(); }
    void RefreshRBUI() { FBtn_Right->RefreshUI(); }
    /// While the player is on the way into another room: the buttons that it does not have go so far aside,
    /// with the room that they belong to.
    void ShiftButtons(EGameView ahead, float x);

    /// Raises what the player owns above pops, and lets it sink back.
    void ChangeTopGroupOrder(int32_t order = 1900);
    void RecoverTopGroupOrder();

    /// The settings.
    Ref<Game::Group_Setting> Group_Setting;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override { UpdateUI(); }
    void OnRecycled() override;

    void RefreshLTGroupUI();
    void RefreshTopUI();
    void RefreshButtomUI();
    void OnFocusView(const OnFocusViewArgs&);
    void OnEquipDeliverStatusChanged(const OnEquipDeliverStatusChangedArgs&) { RefreshLTGroupUI(); }
    void OnSpeedUpChanged();
    void OnSystemUnlock(const OnCommonStringArgs& args);
    /// All groups of buttons that belong to rooms, and whether that room has them.
    std::vector<std::pair<Ref<Node>, bool>> ButtonsIn(EGameView room) const;

    Ref<Node> Tran_LTGroup, Tran_TopGroup, Tran_LBGroup, Tran_RBGroup, Tran_BottomGroup;
    /// Where parcels and downloads are counted, as long as there are any.
    Ref<Node> Delivery_Place, DownLoad_Place;
    /// Coins and fans are always counted, these two where they are used.
    Ref<Node> FBtn_Power, FBtn_ExpBook;
    /// The buttons below of the live room.
    Ref<Node> Tran_LiveRoom;
    /// Keeps all touches from the rooms while they are sped up.
    Ref<Node> Tran_AllMask;
    /// Those that the live room has, and the studio once it is open; and those of the studio alone.
    std::vector<Ref<Node>> m_CircleButtonParents, _StudioBtnGroups;
    Ref<ZoneShiftButton> FBtn_Left, FBtn_Right;
    bool isShowMask = false;

    DESCRIBE(Window_Main, WindowBase, Tran_LTGroup, Delivery_Place, DownLoad_Place, Tran_TopGroup, FBtn_Power,
             FBtn_ExpBook, Tran_LBGroup, Tran_RBGroup, Tran_BottomGroup, Group_Setting, Tran_LiveRoom,
             Tran_AllMask, m_CircleButtonParents, _StudioBtnGroups, FBtn_Left, FBtn_Right)
};

}  // namespace Game
