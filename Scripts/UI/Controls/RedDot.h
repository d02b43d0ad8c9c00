#pragma once
#include "Scripts/Rules/ReddotMgr.h"

namespace Game {

/// A badge on a button, a tab or a cell: shows its target while something waits there.
///
/// Of several badges with the same leaf and tag only the first hears when that changes. A cell that is no
/// longer in use gives its tag back: Tag("").
class RedDot : public Component, public IRedDot {
public:
    RedDotTypes Key() const override { return _RedDotKey; }
    const std::string& Tag() const override { return _tag; }
    /// Stands for another thing from now on.
    void Tag(const std::string& tag);
    /// The same, where cells show things of several kinds.
    void Tag(RedDotTypes key, const std::string& tag);
    void SetActive(bool active) override;
    bool IsLit() const { return _isActive; }

    /// Shows or hides the target; another one may do it more nicely.
    Delegate<const Ref<Node>&, bool> reddotSetter;

private:
    void Created() override;
    void Destroyed() override;

    RedDotTypes _RedDotKey{};
    Ref<Node> target;
    std::string _tag;
    bool _isActive = false, isBound = false;

    DESCRIBE(RedDot, Component, _RedDotKey, target, _tag)
};

}  // namespace Game
