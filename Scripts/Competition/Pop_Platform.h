#pragma once
#include <map>

#include "Engine/UI/TableView.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

class ChangeCharacterSkinCtr;
struct Outfit;

/// Someone in a platform's ranking. The player's own row stands below the list and counts the battles that
/// are left today.
class Sol_LivePlatformAnchors : public Engine::TableViewCell {
public:
    void InitData(const LivePlatformAnchorData& anchor, int64_t characterRank, bool isSelf, bool isTop10);
    /// Offers more battles for an ad. The callback also comes when the player turns it down.
    static void OnUIBtn_AddPKCountClick(Delegate<> onADPopClose);

    LivePlatformAnchorData livePlatformAnchorData;
    /// The one that is shown: those behind the player have moved down.
    int64_t rank = 0;
    Ref<UIButton> UIBtn_PK;
    Ref<ChangeCharacterSkinCtr> changeCharacterSkinCtr;

private:
    void RefreshUI();
    void RefreshSelf();
    void OnAddTapped();

    int64_t characterRank = 0;
    bool isSelf = false, isTop10 = false;

    Ref<UIButton> UIBtn_AddPKCount;
    Ref<Node> Tran_PKCount, KKImg_SelfBg, KKImg_OtherBg;
    Ref<KKText> KKTxt_PKCount, KKTxt_Rank, KKTxt_Name, KKTxt_Strength;
    /// For the first three.
    std::vector<Ref<Node>> medals;

    DESCRIBE_LATER(Sol_LivePlatformAnchors, TableViewCell)
};

/// The platform that the player has signed with: the rivals right above, or the best ten. From here one goes
/// into battle, to the other platforms and to the player's cards.
class Pop_Platform : public PopBase, public Engine::TableViewSource {
public:
    static Ref<Pop_Platform> Open();

    int numberOfCellsInTableView(Engine::TableView&) override { return int(Shown().size()); }
    void setCellData(Engine::TableView&, Engine::TableViewCell& cell) override;
    /// The button for a battle was tapped.
    void tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) override;

    // ---- for guides
    Ref<UIButton> UIBtn_SignPlatform, UIBtn_MyCard;
    Ref<Engine::TableView> TV_AnchoresRanking;

private:
    using Anchors = std::vector<LivePlatformAnchorData>;

    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void ReadRanking();
    void RefreshPlatform();
    void Refresh() { RefreshUI({}); }
    void OnToggleClick();
    void OnMyCardClick();
    void OnSignClick();
    void OnPlatformsClosed();
    const Anchors& Shown() const { return isTop10 ? curTop10 : curRankEnemy; }

    Ref<UIButton> UIBtn_Close, UIBtn_Top10;
    Ref<KKImage> KKImg_PlatformIcon;
    Ref<KKText> KKTxt_PlatformName, KKTxt_Top10;
    Ref<Node> Tran_NoPlatform, Tran_CanSign;
    Ref<Sol_LivePlatformAnchors> myRankInfo;

    /// Null without a contract.
    const LivePlatformUserDataArgs* curPlatformUserData = nullptr;
    bool isPlatformCanSign = false, isTop10 = false;
    Anchors curRankEnemy, curTop10;
    /// What people wear who have been in sight: they come back as the list is scrolled.
    std::map<std::string, std::shared_ptr<const Outfit>> seenOutfits;

    DESCRIBE(Pop_Platform, PopBase, UIBtn_SignPlatform, UIBtn_MyCard, TV_AnchoresRanking, UIBtn_Close,
             UIBtn_Top10, KKImg_PlatformIcon, KKTxt_PlatformName, KKTxt_Top10, Tran_NoPlatform, Tran_CanSign,
             myRankInfo)
};

}  // namespace Game
