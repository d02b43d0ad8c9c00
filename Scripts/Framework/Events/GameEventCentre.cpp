/*
 * Lists are copied on write: a broadcast holds a second pointer to the list it walks, so a change
 * made meanwhile goes to a new copy.
 */
#include "Scripts/Framework/Events/GameEventCentre.h"

#include "Scripts/Framework/Log.h"

namespace Game::GameEventSystem {

// An unknown key gets an entry with a null list, so callers must expect null.
std::shared_ptr<GameEventCentre::List>& GameEventCentre::ListOf(std::string_view key) {
    auto found = _EventsDic.find(key);
    return found == _EventsDic.end() ? _EventsDic[std::string(key)] : found->second;
}

GameEventCentre::List& GameEventCentre::Change(std::string_view key) {
    auto& list = ListOf(key);
    // A use count of 1 means nobody walks the list, and it is changed in place.
    if (!list || list.use_count() > 1) list = list ? std::make_shared<List>(*list) : std::make_shared<List>();
    return *list;
}

void GameEventCentre::WarnOfDouble(std::string_view key, const std::type_info& callback) {
    Log::w(Format("Your try to add same delegate : type = {0} , callback = {1}", key,
                  Engine::PrettyTypeName(callback)));
}

void GameEventCentre::TellOfMiss(std::string_view key, const std::type_info& callback) {
    Log::i(Format("Remove lsn fail ,type={0},args={1}", key, Engine::PrettyTypeName(callback)));
}

}  // namespace Game::GameEventSystem
