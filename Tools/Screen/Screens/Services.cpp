/*
 * Gives the table of screens those around the game itself: permissions, authentication, the tip
 * for minors, the log reporter and the offer of a new version. The openers that depend on an
 * earlier answer delete it from the preferences first. Pops that need a parent node get the one
 * from AboveAll.
 */
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Services/Login/Pop_Authentication.h"
#include "Scripts/Services/Login/Pop_NonageTip.h"
#include "Scripts/Services/Login/Pop_PermissionsRequest.h"
#include "Scripts/Services/Pop_VersionUpdate.h"
#include "Scripts/Services/Support/Reporter.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"
#include "Tools/Screen/Screens.h"

using namespace Game;

// Dereferences UIMgr::Instance, so it can be called only once the game's interface is up, as it is
// when an opener runs.
static Node& AboveAll() {
    return *UIMgr::Instance->UINotificationForItemContent;
}

static void OfferVersion(const char* title, const char* news) {
    PopMgr::Instance()->Open<Pop_VersionUpdate>(
        Pop_VersionUpdateOpenArgs{{.update = true, .title = title, .content = news}});
}

static void AskForPermissions() {
    // An answer kept in the preferences, as in a copied save, could make IfNeedOpen decide that
    // there is nothing to ask.
    Storage::Preferences().Remove("IsAgreement");
    Pop_PermissionsRequest::IfNeedOpen({}, std::make_shared<DefaultShowMsg>(),
                                       std::make_shared<DefaultPermission>(), AboveAll(), {});
}

static void AskForName() {
    // Removed for the same reason as IsAgreement above: IfNeedOpen decides by itself whether to
    // open.
    Storage::Preferences().Remove("AuthenticationPi");
    Pop_Authentication::IfNeedOpen(std::make_shared<DefaultAuthentication>(), AboveAll(), {});
}

static const bool joined = Screens::Join({
    {"Pop_PermissionsRequest", AskForPermissions},
    {"Pop_Authentication", AskForName},
    {"Pop_NonageTip", [] { Pop_NonageTip::Open(AboveAll(), {}); }},
    {"ReporterWindow",
     [] {
         // Fetched before anything is logged, so that the reporter exists when the lines below are
         // written.
         auto reporter = Reporter::Instance();
         Log::w("====版本:1.0.5_105");
         for (int line = 1; line <= 30; line++)
             Engine::WriteLog(Engine::LogKind::Info,
                              Format("==[数据统计]==:发送 自定义事件, id=直播游戏 {0}", line));
         // 300 letters without a space, so that no line break can fall between words.
         Log::w(std::string("==解压错误:") + std::string(300, 'x'));
         reporter->Show();
     }},
    {"Pop_VersionUpdate", [] { OfferVersion("发现新版本", "更新内容\n全新的小游戏\n更多粉丝"); }},
    {"Pop_VersionUpdate.long",
     [] {
         // Seven lines of news, some far longer than the Chinese ones and others a single word,
         // for wrapping and height.
         OfferVersion("Eine neue Version mit sehr vielen Neuigkeiten",
                      "Das ist neu in dieser Version, die lange auf sich warten liess\n"
                      "Ein neues kleines Spiel, in dem die Streamerin Kisten öffnet und darin Dinge findet\n"
                      "Mehr Fans, mehr Geschenke und ein Studio, in dem endlich alle einen Platz haben\n"
                      "Kurz\nFehler behoben\nNoch mehr Fehler behoben\nUnd alle übrigen Fehler behoben");
     }},
});
