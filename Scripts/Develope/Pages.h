/*
 * Declares the pages of the panel, which derive from DevelopeButtonRegister directly or through
 * SmallGamePage. The macro gives a page its two overrides: Init, which adds the controls, and
 * foldRoot, which returns the folder. It starts with public:, so a page with members of its own
 * has to write private: after it. Text typed into a page is kept in its fields until a button uses
 * it, and the callbacks reach these fields through the page's pointer, so a page must outlive its
 * controls. The macro is undefined at the end and does not reach the files that include this one.
 */
#pragma once
#include <filesystem>

#include "Scripts/Develope/DevelopeButtonRegister.h"

/// The pages of the developer's panel. Each is written in the file of its rooms: GoodsPages.cpp,
/// ProgressPages.cpp, WorldPages.cpp, LivePages.cpp and ServicePages.cpp.
namespace Develope {

/// Makes all pages, which fill the panel.
void InitPages();

/// A page in that folder of the panel.
#define DEVELOPER_PAGE(folder)              \
public:                                     \
    void Init() override;                   \
    std::string foldRoot() const override { \
        return folder;                      \
    }

class DevelopeButtonRegister_AD : public DevelopeButtonRegister {
    DEVELOPER_PAGE("广告")
};

class DevelopeButtonRegister_ADStatistic : public DevelopeButtonRegister {
    DEVELOPER_PAGE("")
};

class DevelopeButtonRegister_Character : public DevelopeButtonRegister {
    DEVELOPER_PAGE("角色")
};

class DevelopeButtonRegister_Cloud : public DevelopeButtonRegister {
    DEVELOPER_PAGE("云存档")
};

class DevelopeButtonRegister_CommonItem : public DevelopeButtonRegister {
    DEVELOPER_PAGE("公共资源")
};

// The folder begins with that of DevelopeButtonRegister_CommonItem, followed by a slash and a part
// of its own; the trophy, potential and book pages do the same.
class DevelopeButtonRegister_CoinAndFans : public DevelopeButtonRegister {
    DEVELOPER_PAGE("公共资源/金币&粉丝&奖杯")
};

class DevelopeButtonRegister_ExtraTrophy : public DevelopeButtonRegister {
    DEVELOPER_PAGE("公共资源/奖杯")
};

class DevelopeButtonRegister_Potential : public DevelopeButtonRegister {
    DEVELOPER_PAGE("公共资源/潜能药水")
};

class DevelopeButtonRegister_ExpBook : public DevelopeButtonRegister {
    DEVELOPER_PAGE("公共资源/经验书")
};

// Each button resets one part of today's record, so the other parts keep their counts.
class DevelopeButtonRegister_Daily : public DevelopeButtonRegister {
    DEVELOPER_PAGE("每日刷新内容")
};

class DevelopeButtonRegister_Dialog : public DevelopeButtonRegister {
    DEVELOPER_PAGE("对话框")

private:
    // Empty until an id is typed in; the button that opens the chosen dialog then does nothing.
    std::string _chatID;
};

class DevelopeButtonRegister_FriendChat : public DevelopeButtonRegister {
    DEVELOPER_PAGE("好友聊天")

private:
    // Static, so it can use nothing of the page and has to get the friend by its argument.
    static void SetFriendPassLevel(int32_t friendIndex);
};

class DevelopeButtonRegister_GoOut : public DevelopeButtonRegister {
    DEVELOPER_PAGE("外出活动")
};

class DevelopeButtonRegister_LiveEnergy : public DevelopeButtonRegister {
    DEVELOPER_PAGE("能量")
};

class DevelopeButtonRegister_LiveRoom : public DevelopeButtonRegister {
    DEVELOPER_PAGE("直播间")

private:
    /// Typed in, in seconds.
    float _nowInterval = 0;
    int64_t bombMinInterval = 0;
};

/// A small game of a live that can begin where one wants.
class SmallGamePage : public DevelopeButtonRegister {
protected:
    // The body is not in this header, so a page can call it only where the definition of the
    // template is visible as well.
    template <class Game>
    void AddStart() const;
};

class DevelopeButtonRegister_LiveRoomQASmallGame : public SmallGamePage {
    DEVELOPER_PAGE("直播间/QA小游戏")
};

class DevelopeButtonRegister_LiveRoomReportBarrageSmallGame : public SmallGamePage {
    DEVELOPER_PAGE("直播间/举报弹幕小游戏")
};

class DevelopeButtonRegister_OpenSomeUI : public DevelopeButtonRegister {
    DEVELOPER_PAGE("强制打开一些界面")
};

class DevelopeButtonRegister_PK : public DevelopeButtonRegister {
    DEVELOPER_PAGE("PK")

private:
    void SetTargetRank() const;
    int64_t targetPkRange = 0;
};

class DevelopeButtonRegister_RandomEvent : public DevelopeButtonRegister {
    DEVELOPER_PAGE("随机事件")
};

class DevelopeButtonRegister_Reporter : public DevelopeButtonRegister {
    DEVELOPER_PAGE("Reporter")

    /// A new player's device: no saves, no preferences.
    static void DeleteSaveFile();
    /// What links lead to stays.
    static void DeleteAllFile(const std::filesystem::path& dir);

private:
    void SetSceneObjectActive(bool on) const;
    std::string s;
};

class DevelopeButtonRegister_Solo : public DevelopeButtonRegister {
    DEVELOPER_PAGE("SOLO")
};

class DevelopeButtonRegister_Studio : public DevelopeButtonRegister {
    DEVELOPER_PAGE("工作室")
};

class DevelopeButtonRegister_System : public DevelopeButtonRegister {
    DEVELOPER_PAGE("系统")
};

class DevelopeButtonRegister_TutorialMission : public DevelopeButtonRegister {
    DEVELOPER_PAGE("引导任务")

private:
    // Takes the typed number and is used only when the confirm button is pressed. It stays 0 until
    // then, and typing alone does not change the mission.
    int32_t targetOrder = 0;
};

class DevelopeButtonRegister_Weather : public DevelopeButtonRegister {
    DEVELOPER_PAGE("天气")
};

#undef DEVELOPER_PAGE

}  // namespace Develope
