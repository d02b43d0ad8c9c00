#pragma once
#include "Engine/UI/TableView.h"
#include "Scripts/Friends/FriendChatDataGroup.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/UGUIBase.h"

namespace Game {

class DisplayChildSwitchTool;
class FriendCharacter;
class Pop_Friend;
struct OnBagGoodsItemCountChangedArgs;

/// One chat: done, next, or still closed.
class FriendChatListCell : public Engine::TableViewCell, protected AssetUser {
public:
    void SetData(const FriendChatDataGroup& chat);
    /// Once more, after something that it asks for has changed.
    void RefUI();
    void Btn_Click();
    void ShowPhoto();
    void OnjumpBtnClick();

    Ref<UIButton> chatBtn;

private:
    /// In the order of their looks.
    enum Look { Passed, Playable, Locked };

    int64_t Cost() const;
    void RefreshPhoto();

    Ref<CustomImageText> ImgTxt_Title, ImgTxt_Tip;
    Ref<DisplayChildSwitchTool> Looks;
    Ref<Node> Lock, Mask;
    Ref<KKText> KKTxt_Cost;
    Ref<UIButton> UIBtn_Photo, UIBtn_Jump;
    Ref<KKImage> KKImg_Photo;

    FriendChatDataGroup data;
    /// The first condition that keeps it closed; none when nothing does.
    const Condition* notMeet = nullptr;

    DESCRIBE_LATER(FriendChatListCell, TableViewCell)
};

/// All chats with a friend.
class FriendChatList : public Component, public Engine::TableViewSource {
public:
    void SetData(const std::string& friendId, Pop_Friend& pop);
    /// Also goes to the next chat.
    void Reload();
    void Btn_Back();

    int numberOfCellsInTableView(Engine::TableView&) override;
    void setCellData(Engine::TableView&, Engine::TableViewCell& cell) override;

    Ref<Engine::TableView> _TableView;

private:
    void Enabled() override;
    void Disabled() override;
    void OnBagItemCountChanged(const OnBagGoodsItemCountChangedArgs& args);

    Ref<KKText> KKTxt_Name;
    Ref<FriendCharacter> Head;
    Ref<UIButton> UIBtn_Back;
    const FriendCfgsItem* cfg = nullptr;
    Ref<Pop_Friend> pop;

    DESCRIBE_LATER(FriendChatList, Component)
};

}  // namespace Game
