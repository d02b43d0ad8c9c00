/*
 * Keeps a badge registered with ReddotMgr from creation to destruction, and passes each new state
 * on to reddotSetter.
 */
#include "Scripts/UI/Controls/RedDot.h"

#include <stdexcept>

#include "Scripts/Framework/SceneMethods.h"

namespace Game {
FOUND_BY_NAME(RedDot)

void RedDot::Created() {
    if (!target) throw std::logic_error("请设置target");
    if (!reddotSetter) reddotSetter = &EngineExtensions::SetActiveTry;
    isBound = true;
    ReddotMgr::Instance().RegisterReddot(this);
}

void RedDot::Destroyed() {
    if (isBound) ReddotMgr::Instance().UnRegisterReddot(this);
}

void RedDot::Tag(const std::string& tag) {
    // Before Created a new tag is only stored; Created then registers with it.
    if (std::exchange(_tag, tag) != tag && isBound) ReddotMgr::Instance().RegisterReddot(this);
}

void RedDot::Tag(RedDotTypes key, const std::string& tag) {
    if (key == _RedDotKey) return Tag(tag);
    // Comes before the fields change, while Key() and Tag() still give the old values.
    if (isBound) ReddotMgr::Instance().UnRegisterReddot(this);
    _RedDotKey = key;
    _tag = tag;
    if (isBound) ReddotMgr::Instance().RegisterReddot(this);
}

void RedDot::SetActive(bool active) {
    _isActive = active;
    reddotSetter(target, active);
}

}  // namespace Game
