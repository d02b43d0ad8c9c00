/*
 * Answers the native helper class that the game asks about the phone. OfferValues registers
 * questions that return a value at once, mostly read from the device; OfferDialogs registers
 * actions, several of which open a dialog and tell the game of the pressed button later through
 * bridge.Answer. The progress dialog is remembered by its id so that it can be replaced or closed,
 * and alerts are numbered so that only the latest one answers. Handlers keep this, so the object
 * must stay in place while the bridge or a dialog may call them.
 */
#include "Phone/AppUtils.h"

#include <SDL_clipboard.h>
#include <SDL_video.h>

#include "Engine/System/Files.h"
#include "Phone/CrashReporter.h"

namespace Phone {
namespace {

constexpr const char* Class = "com.kestrum.sdk.AppUtils";
constexpr const char* Receiver = "K_SDK";

using Kind = PendingDialog::Kind;

// Leaves out empty parts, so "a,,b," gives a and b. For the last part find returns npos, which min
// cuts to the length of the text, and the step past the end stops the loop.
std::vector<std::string> Split(const std::string& text, char separator) {
    std::vector<std::string> parts;
    for (size_t start = 0; start < text.size();) {
        const size_t end = std::min(text.find(separator, start), text.size());
        if (end > start) parts.push_back(text.substr(start, end - start));
        start = end + 1;
    }
    return parts;
}

// The comma goes before a part only when there is text already, so there is none at either end,
// and an empty list gives an empty text.
std::string Join(const std::vector<std::string>& parts) {
    std::string text;
    for (const std::string& part : parts) text += (text.empty() ? "" : ",") + part;
    return text;
}

/// "A,B;a,b" names the links A and B with their addresses a and b.
std::vector<Paragraph> ReadLinks(const std::string& protocols) {
    const std::vector<std::string> halves = Split(protocols, ';');
    // A text without two filled halves, such as "A,B" or "A,B;", gives no links.
    if (halves.size() != 2) return {};
    const std::vector<std::string> names = Split(halves[0], ','), addresses = Split(halves[1], ',');
    std::vector<Paragraph> links;
    // The shorter list sets the number of links: "A,B;a" gives only A with a.
    for (size_t i = 0; i < std::min(names.size(), addresses.size()); i++)
        links.push_back({Paragraph::Kind::Link, names[i], addresses[i]});
    return links;
}

}  // namespace

AppUtils::AppUtils(NativeBridge& bridge, Device& device, Dialogs& dialogs, Permissions& permissions,
                   WebPages& pages)
    : bridge(bridge), device(device), dialogs(dialogs), permissions(permissions), pages(pages) {
    OfferValues();
    OfferDialogs();
}

void AppUtils::OfferValues() {
    // Keeps the function and not its result, so the device is read again at every call and a
    // change made there later shows in the next answer.
    const auto offer = [this](const char* method, auto value) {
        bridge.Offer(Class, method, [value](auto&) { return value(); });
    };
    bridge.Offer(NativeBridge::Activity, "getPackageName", [this](auto&) { return device.packageName; });
    offer("getCurApplication", [] { return std::string("application"); });
    offer("packageName", [this] { return device.packageName; });
    offer("appVer", [this] { return device.versionName; });
    offer("versionCode", [this] { return int64_t(device.versionCode); });
    offer("GetUUID", [this] { return device.uuid; });
    offer("GetInternalPath", [this] { return device.internalFolder.string(); });
    // Lists what the device declares, whether granted or not, as one text with commas.
    offer("getPermisions", [this] { return Join(device.permissions); });
    offer("IsNotificationOpen", [this] { return permissions.IsGranted(Permissions::Notifications); });
}

void AppUtils::OfferDialogs() {
    const auto offer = [this](const char* method, auto run) { bridge.Offer(Class, method, run); };
    offer("showProgressDialog", [this](auto& it) { ShowProgress(it.at(0).Text(), it.at(1).Text()); });
    offer("hideProgressDialog", [this](auto&) { HideProgress(); });
    offer("ShowAlert", [this](auto& it) { ShowAlert(it); });
    offer("ShowPrivacyDialog", [this](auto& it) { ShowPrivacy(it); });
    offer("ShowWeb", [this](auto& it) { pages.Open(it.at(0).Text()); });
    offer("OpenNotificationSetting", [this](auto&) { ShowNotificationSettings(); });
    // The game sends the permissions in one text, separated by commas.
    offer("requestPermissions",
          [this](auto& it) { permissions.Request(Split(it.at(0).Text(), ','), nullptr); });
    offer("CopyTextToClipboard", [this](auto& it) {
        // The phone's own clipboard is set in any case. The desktop's follows only if SDL has a
        // video driver running, as its clipboard belongs to the video part.
        device.clipboard = it.at(1).Text();
        if (SDL_GetCurrentVideoDriver()) SDL_SetClipboardText(device.clipboard.c_str());
    });
    offer("InitSelfCrash", [this](auto&) { CrashReporter::Install(device.dataFolder / "kestrum/CrashLog"); });
    offer("TestCrash", [](auto&) { CrashReporter::Crash(); });
    // Looks at onExit when the call comes, so it may be set after the constructor has run. Without
    // it the call does nothing.
    offer("exitGame", [this](auto&) {
        if (onExit) onExit();
    });
}

// Closes the earlier message first, because only one id is remembered and the old dialog would
// otherwise stay open with nothing left to close it.
void AppUtils::ShowProgress(const std::string& title, const std::string& message) {
    HideProgress();
    progress =
        dialogs.Show({.kind = Kind::Progress, .title = title, .text = {{Paragraph::Kind::Text, message}}});
}

// Sets progress to 0 while closing, so a second call does no harm: ids start at 1 and 0 matches no
// dialog.
void AppUtils::HideProgress() {
    dialogs.Close(std::exchange(progress, 0));
}

void AppUtils::ShowAlert(const NativeArguments& arguments) {
    // The arguments from 1 on are the title, the text, the first button and the second. An empty
    // text for the second button leaves the alert with one.
    std::vector<std::string> buttons = {arguments.at(3).Text()};
    if (!arguments.at(4).Text().empty()) buttons.push_back(arguments.at(4).Text());
    // The game keeps one handler, that of its latest alert. An earlier one only closes.
    dialogs.Show({.kind = Kind::Alert,
                  .title = arguments.at(1).Text(),
                  .text = {{Paragraph::Kind::Text, arguments.at(2).Text()}},
                  .buttons = std::move(buttons),
                  .onPressed = [this, alert = ++latestAlert](size_t button) {
                      // The game counts buttons from 1: the first answers "1", the second "2".
                      if (alert == latestAlert)
                          bridge.Answer(Receiver, "AlertCallBack", std::to_string(button + 1));
                  }});
}

// The arguments are the title, the text, the links and the button. The links are read first and
// the text is then put in front of them, so it stands above them in the dialog.
void AppUtils::ShowPrivacy(const NativeArguments& arguments) {
    std::vector<Paragraph> text = ReadLinks(arguments.at(2).Text());
    text.insert(text.begin(), {Paragraph::Kind::Text, arguments.at(1).Text()});
    dialogs.Show({.kind = Kind::Privacy,
                  .title = arguments.at(0).Text(),
                  .text = std::move(text),
                  .buttons = {arguments.at(3).Text()},
                  .onPressed = [this](size_t) { bridge.Answer(Receiver, "PrivacyCall", ""); }});
}

// The press sets the permission either way, so refusing here also takes back an earlier consent.
// The game gets no callback and can ask IsNotificationOpen.
void AppUtils::ShowNotificationSettings() {
    dialogs.Show(
        {.kind = Kind::Settings,
         .title = device.Say("通知设置", "Notifications"),
         .text = {{Paragraph::Kind::Text,
                   device.Say("允许开播小屋发送通知？", "May the studio send notifications?")}},
         .buttons = {device.Say("允许", "Allow"), device.Say("不允许", "Don't allow")},
         .onPressed = [this](size_t button) { permissions.Grant(Permissions::Notifications, button == 0); }});
}

// Also opened by the ad class's OnExit. Button 1, which plays on, is named as the back button, so
// only a press of button 0 leads to onExit.
void AppUtils::ConfirmExit() {
    dialogs.Show({.kind = Kind::Alert,
                  .title = device.Say("退出游戏", "Leave the game"),
                  .text = {{Paragraph::Kind::Text,
                            device.Say("要退出游戏吗？没玩完的外出和比赛不会保留。",
                                       "Leave the game? Unfinished outings and matches are not kept.")}},
                  .buttons = {device.Say("退出", "Leave"), device.Say("继续玩", "Play on")},
                  .backButton = 1,
                  .onPressed = [this](size_t button) {
                      if (button == 0 && onExit) onExit();
                  }});
}

}  // namespace Phone
