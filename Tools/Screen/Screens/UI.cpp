/*
 * Gives the table of screens the general pops, the chat dialog and the banner, each opened with
 * sample texts that are written here and need no records of the player.
 */
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/UI/Notification_Normal.h"
#include "Scripts/UI/Pop_CommonSingleAD.h"
#include "Scripts/UI/Pop_CommonWarning.h"
#include "Scripts/UI/Pop_Warning.h"
#include "Scripts/UI/StackPop_Dialog.h"
#include "Tools/Screen/Screens.h"

using namespace Game;

// The icon is loaded from the ui bundle at each call and handed to the notification with the
// texts, so both banners differ only in their words.
static void ShowBanner(const std::string& title, const std::string& message) {
    auto icon = AssetBundleMgr::Instance().LoadAsset<Engine::Sprite>(ABNames::ui, "Follow_icon");
    NotificationMgr::Instance()->Open(ENotificationName::Notification_Normal,
                                      Notification_NormalOpenArgs{icon, title, message});
}

static const bool joined = Screens::Join({
    {"Pop_Warning", [] { Pop_Warning::Open()->SetDes("要花费<sprite=Cash_icon/>2,400购买吗？"); }},
    {"Pop_CommonWarning", [] { Pop_CommonWarning::OpenNewVersion(); }},
    {"Pop_CommonSingleAD",
     [] { Pop_CommonSingleAD::Open()->SetTitle("双倍礼物")->SetTip("看完广告，礼物翻倍！")->RefreshUI(); }},
    {"StackPop_Dialog",
     [] { StackPopMgr::Instance()->Open<StackPop_Dialog>(Common_StringArgs{"Chat_Body_1002"}); }},
    {"Notification_Normal", [] { ShowBanner("新粉丝", "小雨关注了你"); }},
    {"Notification_Normal.long",
     [] {
         // Title and message are both long and mix umlauts with emoji, so wrapping or cutting has
         // to cope with characters of several bytes.
         ShowBanner(
             "Eine sehr lange Überschrift 🌙, die niemand gekürzt hat, bevor sie hierher kam",
             "Und 💖 eine Nachricht, die auch dann noch nicht endet, wenn man schon denkt, sie sei zu Ende");
     }},
});
