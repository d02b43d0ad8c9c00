/*
 * Keeps the tree of badges and the saved marks that light it. Init builds the nodes from a config
 * asset and links them both ways: questions go down to the leaves, changes go up to the parents.
 * Marks are stored for leaves alone, as a list of tags for each key, while a branch works out its
 * state from its children. MarkReddot saves the mark first and then tells the badges on the
 * screen. Init must come before any use that needs the tree.
 */
#include "Scripts/Rules/ReddotMgr.h"

#include <algorithm>
#include <stdexcept>

#include "Engine/Assets/Resources.h"
#include "Scripts/Framework/Files/JsonUtil.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Records/RedDotUserData.h"

namespace Game {
namespace {

struct ReddotDataItem {
    std::string key;
    std::vector<std::string> children;
    int32_t index = 0;

    DESCRIBE(ReddotDataItem, Plain, key, children, index)
};

/// Which badges there are, and which stand below which.
struct ReddotDataCfg {
    std::vector<ReddotDataItem> data;
    int32_t index = 1;

    DESCRIBE(ReddotDataCfg, Plain, data, index)
};

std::unique_ptr<ReddotDataCfg> LoadTree() {
    auto asset = Engine::Resources::Load<Engine::TextAsset>("ReddotDataCfg");
    // A missing asset gives null, which Init treats like an empty tree.
    return asset ? JsonUtil::FromJson<ReddotDataCfg>(asset->text, "ReddotDataCfg") : nullptr;
}

}  // namespace

/// The marks: for each leaf the things that wait there.
class RedDotData {
public:
    // Holds a reference, so the data must outlive this object; Clear in ReddotMgr lets go of it.
    explicit RedDotData(IRedDotData& data) : _iRedDotData(data) {}

    std::vector<std::string>* Find(const std::string& key) { return _iRedDotData.GetRedDotDic().Find(key); }

    /// For an empty tag: whether anything waits.
    bool IsRedDotActive(const std::string& key, const std::string& tag) {
        auto* tags = Find(key);
        if (!tags || tags->empty()) return false;
        return tag.empty() || std::find(tags->begin(), tags->end(), tag) != tags->end();
    }

    /// False when nothing had to be done. Clearing always saves where anything was ever marked.
    bool SetRedDotState(bool state, const std::string& key, const std::string& tag) {
        if (state) {
            auto& tags = _iRedDotData.GetRedDotDic()[key];
            // A tag stands in the list once, so marking a thing twice changes nothing and one
            // clearing is enough.
            if (std::find(tags.begin(), tags.end(), tag) != tags.end()) return false;
            tags.push_back(tag);
        } else if (!RemoveRedDot(key, tag)) {
            return false;
        }
        _iRedDotData.Save();
        return true;
    }

    bool RemoveRedDot(const std::string& key, const std::string& tag) {
        auto* tags = Find(key);
        if (tags) std::erase(*tags, tag);
        // Tells whether the key has a list, not whether the tag was in it. ClearKey needs that:
        // its list is already empty when it calls MarkReddot, and the parents must still be told.
        return tags;
    }

    void RemoveRedDotByKey(const std::string& key) {
        auto* tags = Find(key);
        if (!tags) return;
        tags->clear();
        _iRedDotData.Save();
    }

private:
    IRedDotData& _iRedDotData;
};

/// One key of the tree, with the badges on the screen that show it.
struct ReddotMgr::ReddotNode {
    std::string Key;
    // The answer given last; DebugState prints it without asking again.
    bool m_isActive = false;
    // Plain pointers to nodes that the manager's dictionary owns. A node may stand below several
    // parents.
    std::vector<ReddotNode*> m_children, m_parents;
    /// In the order of their coming.
    std::vector<Ref<IRedDot>> m_Reddots;

    bool IsLeaf() const { return m_children.empty(); }

    bool IsActive(RedDotData& marks, const std::string& tag) {
        // A leaf looks for the tag among its marks. A branch passes the tag over and is lit as
        // soon as one child has any mark at all.
        m_isActive = IsLeaf() ? marks.IsRedDotActive(Key, tag)
                              : std::any_of(m_children.begin(), m_children.end(),
                                            [&](auto* child) { return child->IsActive(marks, ""); });
        return m_isActive;
    }

    void SetActive(RedDotData& marks, bool value, const std::string& tag) {
        m_isActive = value;
        // A badge may come or go while it is shown.
        for (auto& each : std::vector(m_Reddots)) {
            auto* badge = each.Get();
            // A leaf's change concerns one thing, so badges with another tag are passed over; on a
            // branch every badge follows.
            if (!badge || (IsLeaf() && badge->Tag() != tag)) continue;
            badge->SetActive(value);
            if (IsLeaf()) break;
        }
        // Each parent is asked anew and doesn't just take the value: with leaves A and B lit,
        // clearing A leaves the parent lit through B. The climb has no check for rings, so the
        // tree must not contain one.
        for (auto* parent : m_parents) parent->SetActive(marks, parent->IsActive(marks, ""), tag);
    }
};

// Defined here because the unique_ptr members need the full types of ReddotNode and RedDotData,
// which the header only declares.
ReddotMgr::ReddotMgr() = default;
ReddotMgr::~ReddotMgr() = default;

void ReddotMgr::Init(IRedDotData& data, IRedDotListener& listener) {
    Clear();
    _reddotData = std::make_unique<RedDotData>(data);
    auto tree = LoadTree();
    if (!tree || tree->data.empty()) {
        Log::e("==未发现配置文件 ReddotDataCfg");
        // The listener is registered even without a tree; marks then throw in Tree.
        return listener.RegistListener();
    }
    m_ReddotNodeDic = std::make_unique<Nodes>();
    auto nodeOf = [this](const std::string& key) {
        // Whichever row names a key first, as parent or as child, makes its node, so the rows may
        // come in any order. Nodes are held by unique_ptr, which keeps their addresses valid for
        // the links while the dictionary grows.
        auto& node = (*m_ReddotNodeDic)[key];
        if (!node) node = std::make_unique<ReddotNode>(ReddotNode{key});
        return node.get();
    };
    for (auto& item : tree->data) {
        auto* parent = nodeOf(item.key);
        for (auto& key : item.children) {
            auto* child = nodeOf(key);
            parent->m_children.push_back(child);
            child->m_parents.push_back(parent);
        }
    }
    listener.RegistListener();
}

void ReddotMgr::Clear() {
    m_ReddotNodeDic = nullptr;
    _reddotData = nullptr;
}

ReddotMgr::Nodes& ReddotMgr::Tree() const {
    if (m_ReddotNodeDic) return *m_ReddotNodeDic;
    throw std::logic_error(
        "[Reddot System] please init reddot system before use it  -->  ReddotManager.Instance.Init()");
}

ReddotMgr::ReddotNode& ReddotMgr::Find(const Key& key) const {
    if (auto* node = Tree().Find(key)) return **node;
    throw std::out_of_range("[Reddot System] there is no node which key is '" + key +
                            "' in reddot tree，please add node to reddot tree or modify key");
}

void ReddotMgr::MarkReddot(const Key& key, bool state, const std::string& tag) {
    auto& node = Find(key);
    // A mark on a branch would have no effect, as IsActive reads marks for leaves alone.
    if (!node.IsLeaf()) throw std::logic_error("[红点系统] 不允许标记非叶子节点 节点key为[" + key + "]");
    if (_reddotData->SetRedDotState(state, key, tag)) node.SetActive(*_reddotData, state, tag);
}

void ReddotMgr::ClearKey(const Key& key) {
    auto& node = Find(key);
    // Empties the list first, so that the parents find nothing waiting here when MarkReddot has
    // them ask again.
    _reddotData->RemoveRedDotByKey(key);
    MarkReddot(key, false, "default");
    // MarkReddot has reached at most a badge with the tag "default"; those for other tags are put
    // out here. The copy allows a badge to come or go meanwhile.
    for (auto& badge : std::vector(node.m_Reddots))
        if (badge) badge->SetActive(false);
}

bool ReddotMgr::GetKeyState(const Key& key) {
    return Find(key).IsActive(*_reddotData, "");
}

void ReddotMgr::RegisterReddot(const Ref<IRedDot>& dot) {
    auto* node = Tree().Find(ToText(dot->Key()));
    // Unlike Find, this ignores a key that the tree lacks, so a screen can show a badge that has
    // no node.
    if (!node) return;
    auto& badges = (*node)->m_Reddots;
    // Registering again adds no second entry but still refreshes what the badge shows.
    if (std::find(badges.begin(), badges.end(), dot) == badges.end()) badges.push_back(dot);
    dot->SetActive((*node)->IsActive(*_reddotData, dot->Tag()));
}

void ReddotMgr::UnRegisterReddot(const Ref<IRedDot>& dot) {
    // A restart clears the tree first and the screens after it.
    auto* node = m_ReddotNodeDic ? m_ReddotNodeDic->Find(ToText(dot->Key())) : nullptr;
    if (!node) return;
    // Also sweeps out badges that no longer exist.
    std::erase_if((*node)->m_Reddots, [&](auto& each) { return !each || each == dot; });
    dot->SetActive(false);
}

std::vector<std::string> ReddotMgr::GetLeafKeys() const {
    std::vector<std::string> keys;
    for (auto& [key, node] : Tree())
        if (node->IsLeaf()) keys.push_back(key);
    return keys;
}

void ReddotMgr::DebugState() const {
    for (auto& [key, node] : Tree()) Log::i(Format("key:{0}, state:{1}", key, node->m_isActive));
}

}  // namespace Game
