#pragma once
#include <memory>

#include "Scripts/Framework/KeyText.h"
#include "Scripts/Framework/Singleton.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

class IRedDotData;
class RedDotData;

/// A badge on the screen.
class IRedDot {
public:
    virtual ~IRedDot() = default;
    virtual RedDotTypes Key() const = 0;
    /// For which thing it stands; empty: for any.
    virtual const std::string& Tag() const = 0;
    virtual void SetActive(bool active) = 0;
};

/// What lights badges by itself.
class IRedDotListener {
public:
    virtual ~IRedDotListener() = default;
    virtual void RegistListener() = 0;
};

/// The badges that tell the player where something waits. They form a tree: features light and clear its
/// leaves, for one thing or many; whatever stands above a lit leaf is lit as well.
///
///     ReddotMgr::Instance().MarkReddot(RedDotTypes::Friend_Btn, true, friendId);
///
/// A key is a RedDotTypes or its name. One that the tree does not have throws.
class ReddotMgr : public Kestrum::Core::Singleton<ReddotMgr> {
public:
    using Key = KeyText<RedDotTypes>;

    ReddotMgr();
    ~ReddotMgr() override;

    /// Reads the tree, takes up the saved marks and lets the listener watch.
    void Init(IRedDotData& data, IRedDotListener& listener);
    void Clear();

    /// Lights or clears a leaf for the thing that the tag names.
    void MarkReddot(const Key& key, bool state, const std::string& tag = "default");
    /// Clears a leaf for all things.
    void ClearKey(const Key& key);
    bool GetKeyState(const Key& key);

    /// Lets a badge follow its key, and shows it as it should be now.
    void RegisterReddot(const Ref<IRedDot>& dot);
    /// Hides it.
    void UnRegisterReddot(const Ref<IRedDot>& dot);

    std::vector<std::string> GetLeafKeys() const;
    void DebugState() const;

private:
    struct ReddotNode;
    using Nodes = OrderedMap<std::string, std::unique_ptr<ReddotNode>>;

    Nodes& Tree() const;
    ReddotNode& Find(const Key& key) const;

    /// None before Init.
    std::unique_ptr<Nodes> m_ReddotNodeDic;
    std::unique_ptr<RedDotData> _reddotData;
};

}  // namespace Game
