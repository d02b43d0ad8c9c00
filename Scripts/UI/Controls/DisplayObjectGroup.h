#pragma once
#include <string>
#include <vector>

#include "Scripts/Game.h"

namespace Game {

/// Shows one of several groups of nodes. Without groups of its own, each child is one, by its name.
class DisplayObjectGroup : public Component {
public:
    struct ObjectGroup {
        std::string _Key;
        std::vector<Ref<Node>> _Group;

        void DisplayToggle(bool shown) const;
        DESCRIBE(ObjectGroup, Plain, _Key, _Group)
    };

    /// A key that no group has leaves everything as it is.
    void Display(const std::string& key);
    template <class E>
    requires std::is_enum_v<E>
    void Display(E member) { Display(ToText(member)); }
    const ObjectGroup* FindGroupWithKey(const std::string& key);
    /// What shows now; empty at first.
    const std::string& CurrentShownKey() const { return _CurrentShownKey; }

private:
    void Created() override { InitIfNeed(); }
    void Update() override { UpdateDisplayNode(); }
    void InitIfNeed();
    void UpdateDisplayNode();

    std::string _WillDisplayNodeKey;
    /// Of groups with equal keys the last one counts.
    std::vector<ObjectGroup> _SettingsGroup;
    OrderedMap<std::string, ObjectGroup> _DicGroup;
    bool _Inited = false;
    std::string _CurrentShownKey, _CurrentKey;

    DESCRIBE(DisplayObjectGroup, Component, _WillDisplayNodeKey, _SettingsGroup)
};

/// Shows the child at an index and hides its brothers and sisters.
class DisplayChildSwitchTool : public Component {
public:
    /// An index beyond the last child shows none.
    void Display(int32_t index);
    bool CheckIgnore(int32_t index) const;

private:
    void Enabled() override;
    void Disabled() override { EnableSortingGroups(false); }
    void Started() override { UpdateDisplayNode(); }
    void Update() override { UpdateDisplayNode(); }
    void UpdateDisplayNode();
    void EnableSortingGroups(bool on);

    int32_t displayNodeIndex = 0;
    /// These children stay as they are.
    std::vector<int32_t> ignoreIndex;
    bool showRandChildOnEnable = false;
    int32_t m_CurrentDisplayNodeIndex = -1;
    std::vector<Ref<Component>> sortingGroups;
    bool hasSortingGroups = false;

    DESCRIBE(DisplayChildSwitchTool, Component, displayNodeIndex, ignoreIndex, showRandChildOnEnable)
};

}  // namespace Game
