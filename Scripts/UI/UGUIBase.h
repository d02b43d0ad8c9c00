#pragma once
#include <any>
#include <string>
#include <string_view>

#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Game.h"

namespace Game {

/// What an opener hands to an element: a record that the element knows, or nothing. One of another type
/// counts as nothing.
using OpenData = std::any;

/// Loads the assets that screens show.
class AssetUser {
protected:
    template <class T>
    static AssetRef<T> LoadAsset(const ABName& abName, std::string_view assetName) {
        return AssetBundleMgr::Instance().LoadAsset<T>(abName, assetName);
    }
    template <class T>
    static void LoadAssetAsync(const ABName& abName, const std::string& assetName,
                               std::type_identity_t<Delegate<const AssetRef<T>&>> callback) {
        AssetBundleMgr::Instance().LoadAssetAsync<T>(abName, assetName, std::move(callback));
    }
};

/// A part of a window or pop, driven by its owner.
class GroupBase : public Component, protected AssetUser {
    DESCRIBE(GroupBase, Component)
};

/// A screen or a part that opens over it: window, pop, stacked pop or banner. Its manager calls Init once for
/// each new instance, then for every open Open and RefreshUI.
class UGUIBase : public Component, protected AssetUser {
public:
    virtual void Init(const OpenData&) {}
    virtual void Open(const OpenData&) {}
    /// Shows what is to be shown; also after a change of language, then without data.
    virtual void RefreshUI(const OpenData&) {}
    /// Its own wish to close: it closes and its instance is given up.
    virtual void Close() = 0;
    virtual void OnClosed() {}
    virtual void OnRecycled() {}

    /// The name under which its manager knows it; also that of its template.
    std::string elementName;

protected:
    void Enabled() override;
    void Disabled() override;
    virtual void OnLanguageChanged() { RefreshUI({}); }

    DESCRIBE(UGUIBase, Component)
};

/// One text, such as an id.
struct Common_StringArgs {
    std::string msg;
};

}  // namespace Game
