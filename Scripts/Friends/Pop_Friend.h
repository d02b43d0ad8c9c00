#pragma once
#include "Scripts/Friends/FriendChatList.h"
#include "Scripts/UI/Controls/FuncButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// All who are friends or could be, and behind each friend the chats with them.
class Pop_Friend : public PopBase, public Engine::TableViewSource {
public:
    static Ref<Pop_Friend> Open();
    void ShowChatList(const std::string& friendId);
    void BackFriend();

    int numberOfCellsInTableView(Engine::TableView&) override;
    void setCellData(Engine::TableView&, Engine::TableViewCell& cell) override;

    Ref<Engine::TableView> _TableView;
    Ref<FriendChatList> _ChatList;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void OnRecycled() override;
    void OnChatSuc();

    Ref<UIButton> UIBtn_Close;
    std::vector<const FriendCfgsItem*> friends;

    DESCRIBE(Pop_Friend, PopBase, _TableView, _ChatList, UIBtn_Close)
};

/// The button of the live room that leads to them.
class FBtn_Friend : public FuncButton<FBtn_Friend> {
public:
    static bool IsUnlock();
    /// Also from elsewhere; while friends are still closed it tells what is missing.
    static void OpenFriend();

private:
    void OnClickButton() override { OpenFriend(); }

    DESCRIBE(FBtn_Friend, BaseFuncButton)
};

}  // namespace Game
