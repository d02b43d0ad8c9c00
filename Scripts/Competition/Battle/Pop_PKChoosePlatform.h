#pragma once
#include "Scripts/Competition/Battle/PKHelper.h"
#include "Scripts/UI/Controls/AutoCenterList.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// A kind of games in the row that spins.
class Sol_PKChoosePlatformCell : public AutoCenterListItem, AssetUser {
public:
    void InitData(bool isShowUnKnow, ELiveGameType type);
    ELiveGameType liveGameType{};

private:
    Ref<KKImage> KKImg_PlatformIcon;
    Ref<Node> KKImg_UnKnow;

    DESCRIBE(Sol_PKChoosePlatformCell, AutoCenterListItem, KKImg_PlatformIcon, KKImg_UnKnow)
};

/// Draws for which kinds of games the rounds of a battle are: a row that changes ever more slowly, comes to
/// rest, and flies to its rounds.
class Pop_PKChoosePlatform : public PopBase, public IAutoCenterList {
public:
    static Ref<Pop_PKChoosePlatform> Open();
    Ref<Pop_PKChoosePlatform> SetCloseCallBack(Delegate<> onClose);
    /// They have arrived.
    Ref<Pop_PKChoosePlatform> SetChooseCallBack(Delegate<> onChoose);
    /// Where the rounds stand. Without them nothing flies.
    Ref<Pop_PKChoosePlatform> SetPopPlatformFlyToTargets(std::vector<Vec3> places);

private:
    using PopBase::Open;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void OnLanguageChanged() override {}
    void OnClosed() override;
    void OnSetData(AutoCenterListItem& cell) override;
    void OnCenter(AutoCenterListItem&) override {}
    void CenterRow();
    Routine Spin();
    Routine FlyToRounds();

    Ref<Game::AutoCenterList> autoCenterList;
    std::vector<ELiveGameType> liveGameTypes;
    std::vector<Vec3> posL;
    Delegate<> onChooseCall, onCloseCall;

    DESCRIBE(Pop_PKChoosePlatform, PopBase, autoCenterList)
};

}  // namespace Game
