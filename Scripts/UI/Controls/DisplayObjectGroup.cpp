/*
 * Switches nodes on and off so that one group, or one child, shows at a time. Both components
 * split a request from its effect: Display stores what is wanted, and UpdateDisplayNode compares
 * that with what was applied last and returns if nothing changed. Update calls it too, so a wanted
 * key or index that was set in the data takes effect without a call of Display.
 */
#include "Scripts/UI/Controls/DisplayObjectGroup.h"

#include <algorithm>

#include "Engine/Scene/Drawable.h"

namespace Game {
FOUND_BY_NAME(DisplayObjectGroup)
FOUND_BY_NAME(DisplayChildSwitchTool)

namespace {

void Show(Node& node, bool shown) {
    if (node.IsActive() != shown) node.SetActive(shown);
}

}  // namespace

// ---- by key

void DisplayObjectGroup::ObjectGroup::DisplayToggle(bool shown) const {
    for (auto& node : _Group)
        if (node) Show(*node, shown);
}

// The groups are copied by key, so later changes to _SettingsGroup don't reach _DicGroup. Children
// with equal names share one entry, which holds the last of them.
void DisplayObjectGroup::InitIfNeed() {
    if (std::exchange(_Inited, true)) return;
    for (auto& group : _SettingsGroup) _DicGroup[group._Key] = group;
    if (_SettingsGroup.empty())
        for (Node* child : GetNode().Children()) _DicGroup[child->name] = {child->name, {child}};
}

const DisplayObjectGroup::ObjectGroup* DisplayObjectGroup::FindGroupWithKey(const std::string& key) {
    return _DicGroup.Find(key);
}

void DisplayObjectGroup::Display(const std::string& key) {
    _WillDisplayNodeKey = key;
    UpdateDisplayNode();
}

void DisplayObjectGroup::UpdateDisplayNode() {
    if (_CurrentKey == _WillDisplayNodeKey) return;
    // Set before the search, so an unknown key is looked up once and not in each frame.
    // _CurrentShownKey then still names the group shown before.
    _CurrentKey = _WillDisplayNodeKey;
    auto* wanted = FindGroupWithKey(_CurrentKey);
    if (!wanted) return;
    // The wanted one last: a node may be in several groups.
    for (auto& [key, group] : _DicGroup)
        if (key != _CurrentKey) group.DisplayToggle(false);
    wanted->DisplayToggle(true);
    _CurrentShownKey = _CurrentKey;
}

// ---- by index

void DisplayChildSwitchTool::Display(int32_t index) {
    displayNodeIndex = index;
    UpdateDisplayNode();
}

bool DisplayChildSwitchTool::CheckIgnore(int32_t index) const {
    return std::find(ignoreIndex.begin(), ignoreIndex.end(), index) != ignoreIndex.end();
}

void DisplayChildSwitchTool::Enabled() {
    if (showRandChildOnEnable) Display(Random::Range(0, int32_t(GetNode().ChildCount())));
    EnableSortingGroups(true);
}

void DisplayChildSwitchTool::UpdateDisplayNode() {
    if (m_CurrentDisplayNodeIndex == displayNodeIndex) return;
    auto children = GetNode().Children();
    // The number of children is allowed as an index and matches none: with 3 children, 7 becomes 3
    // and hides all, while -2 becomes 0. Writing the result back to both fields makes the next
    // comparison equal.
    displayNodeIndex = m_CurrentDisplayNodeIndex = std::clamp(displayNodeIndex, 0, int32_t(children.size()));
    for (int32_t i = 0; i < int32_t(children.size()); i++)
        if (!CheckIgnore(i)) Show(*children[size_t(i)], i == m_CurrentDisplayNodeIndex);
}

void DisplayChildSwitchTool::EnableSortingGroups(bool on) {
    if (!std::exchange(hasSortingGroups, true))
        for (auto* group : GetNode().GetAllBelow<Engine::SortingGroup>(true)) sortingGroups.push_back(group);
    for (auto& group : sortingGroups)
        if (group) group->SetEnabled(on);
}

}  // namespace Game
