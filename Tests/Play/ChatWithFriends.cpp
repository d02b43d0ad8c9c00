/*
 * Lets an automatic player chat with friends, kindly or carelessly. Act runs while the chat is on
 * screen: it closes a finished chat or taps an answer in random order. A kind player taps only
 * answers from which the chat table still leads to a good end.
 */
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/People/FriendChatCfgs.h"
#include "Tests/Play/Habits.h"
#include "Tests/Play/Watch.h"

using D = Game::GameDataMgr;

namespace {

/// Whether a chat can still end well after that message.
bool IsKind(const std::string& id, std::set<std::string>& seen) {
    auto* message = D::FriendChatCfgs->GetConfig(id);
    // An unknown id ends the search, and so does one already seen, or chats that lead back to
    // themselves would never finish.
    if (!message || !seen.insert(id).second) return false;
    if (message->ChatResult == "1" || IsKind(message->NextChatID, seen)) return true;
    // An answer reads "text:id". Without a colon, find gives npos and npos + 1 is 0, so the whole
    // string is the id.
    return std::ranges::any_of(message->Answer, [&](const std::string& answer) {
        return IsKind(answer.substr(answer.find(':') + 1), seen);
    });
}

/// What can be said without hurting anybody.
const std::set<std::string>& KindWords() {
    static const auto words = [] {
        std::set<std::string> kind;
        for (auto* message : D::FriendChatCfgs->DesList())
            for (const std::string& answer : message->Answer)
                if (std::set<std::string> seen; IsKind(answer.substr(answer.find(':') + 1), seen))
                    kind.insert(Game::ExtendMethods::_ToLanguage(answer.substr(0, answer.find(':'))));
        return kind;
    }();
    return words;
}

}  // namespace

bool ChatWithFriends::Act() {
    if (Eyes::TopScreen() != "Pop_FriendChat") return isOpen = false;
    // Drawn once per opened chat: a skill of 0.8 makes about four in five kind.
    if (!std::exchange(isOpen, true)) isKind = std::uniform_real_distribution()(random) < skill;
    const auto things = Eyes::Things();
    if (auto end = Eyes::Find(things, "Pop_FriendChat/UIBtn_CloseResult", ""); !end.empty())
        return watch.Tap(end.front()), true;
    std::vector<Eyes::Thing> answers;
    for (auto& thing : things)
        if (thing.name.starts_with("Pop_FriendChat/Answer_")) answers.push_back(thing);
    std::ranges::shuffle(answers, random);
    for (auto& answer : answers)
        if (!isKind || KindWords().contains(answer.node->GetBelow<Engine::Text>()->GetText()))
            return watch.Tap(answer), true;
    return true;
}
