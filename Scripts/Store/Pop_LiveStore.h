#pragma once
#include "Scripts/Store/Group_StoreDress.h"
#include "Scripts/Store/Group_StoreEquipment.h"
#include "Scripts/Store/Group_StoreGame.h"
#include "Scripts/UI/Controls/FuncButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// The store: things for the live room, games and costumes. It reopens where it was left, or where the opener
/// wants it:
///
///     Pop_LiveStore::showTag = Pop_LiveStore::Games;
///     Pop_LiveStore::Open();
class Pop_LiveStore : public PopBase {
public:
    enum Tag { Equipment, Games, Costumes };
    static inline int32_t showTag = Equipment;

    static Ref<Pop_LiveStore> Open();
    static Ref<Pop_LiveStore> OpenData(const OpenData& data, bool isPlayInAnim);

    const Ref<Game::Group_StoreEquipment>& EquipmentTab() const { return Group_StoreEquipment; }
    const Ref<Game::Group_StoreGame>& GameTab() const { return Group_StoreGame; }
    const Ref<Game::Group_StoreDress>& DressTab() const { return Group_StoreDress; }

    Ref<UIButton> UIBtn_Close;
    Ref<UITab> Tog_2nd;

private:
    void Init(const Game::OpenData& data) override;
    void Open(const Game::OpenData& data) override;
    void RefreshUI(const Game::OpenData& data) override;
    void OnClosed() override;
    void OnTabChanged(bool isOn);
    void RefreshTab();
    void OnUIBtn_CloseClick() { Close(); }

    Ref<UITab> Tog_1st, Tog_3rd;
    Ref<Game::Group_StoreEquipment> Group_StoreEquipment;
    Ref<Game::Group_StoreGame> Group_StoreGame;
    Ref<Game::Group_StoreDress> Group_StoreDress;
    bool isSettingTab = false;

    DESCRIBE(Pop_LiveStore, PopBase, UIBtn_Close, Tog_1st, Tog_2nd, Tog_3rd, Group_StoreEquipment,
             Group_StoreGame, Group_StoreDress)
};

/// Opens the store from the main window.
class FBtn_Shop : public FuncButton<FBtn_Shop> {
    void OnClickButton() override;

    DESCRIBE(FBtn_Shop, BaseFuncButton)
};

}  // namespace Game
