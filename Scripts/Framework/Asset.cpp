/*
 * Opens asset bundles in the background, keeps the open ones by name and searches them for assets.
 * A load waits in _AssetRequests until Update sees that its opening is done; Finish then moves the
 * bundle to _ABLoaded and calls one of the two callbacks. The static functions reach this state
 * through Loader, so before Init has set isReady they do nothing or answer with nothing. Assets of
 * an unloaded bundle pass through `leaving` and are destroyed in a later frame.
 */
#include "Scripts/Framework/Asset.h"

#include <algorithm>

#include "Scripts/Framework/BuildSetting.h"
#include "Scripts/Framework/Log.h"

namespace Kestrum::Asset {

using Engine::LogKind;
using Engine::WriteLog;
using Game::Format;

// Gives a reference, so assigning to it changes where later calls of GetAbPath look.
std::filesystem::path& AssetUtility::Folder() {
    static std::filesystem::path folder = Engine::Bundle::Folder();
    return folder;
}

Asset* Asset::Loader() {
    Game::Ref<Asset> loader = Instance();
    return loader && loader->isReady ? loader.Get() : nullptr;
}

Game::Routine Asset::Init() {
    Instance();
    // Outside the app store there is no such package; every load then fails.
    if (Core::BuildSetting::IsAppBundle())
        Game::Log::e(Format("==Couldn't load google bundle {0} : {1}", "pack", "AppUnavailable"));
    co_await Game::NextFrame();
    // Loader still gives null at this point, so Init has to go to Instance itself.
    Instance()->isReady = true;
    co_await Game::NextFrame();
}

bool Asset::IsAnyLoading() {
    Asset* loader = Loader();
    return loader && !loader->_AssetRequests.empty();
}

bool Asset::IsLoading(const std::string& name) {
    Asset* loader = Loader();
    return loader && loader->_AssetRequests.contains(name);
}

bool Asset::HasAb(const std::string& name) {
    Asset* loader = Loader();
    return loader && loader->_ABLoaded.contains(name);
}

std::vector<std::string> Asset::GetLoadedABNames() {
    std::vector<std::string> names;
    if (Asset* loader = Loader())
        for (auto& [name, request] : loader->_AssetRequests) names.push_back(name);
    return names;
}

// Before Init has ended neither callback is called.
void Asset::LoadABAsync(const std::string& name, Delegate<> onComplete, Delegate<> onFiald) {
    Asset* loader = Loader();
    if (!loader) return;
    if (HasAb(name)) return onComplete();
    if (IsLoading(name)) {
        WriteLog(LogKind::Info, "==" + name + " 正在加载中...");
        return onFiald();
    }
    AssetRequest& request = loader->_AssetRequests[name];
    request.onComplete = std::move(onComplete);
    request.onFiald = std::move(onFiald);
    // For an app bundle build abRequest stays null. Update takes that as done and Finish as a
    // failure, so onFiald comes from a later Update and not from within this call.
    if (!Core::BuildSetting::IsAppBundle())
        request.abRequest = std::make_unique<Engine::BundleOpening>(AssetUtility::GetAbPath(name));
}

// The callbacks share one counter: {"ui", "", "font"} starts with missing = 2, and the second
// success calls onComplete. A failed bundle never lowers the counter, so onComplete can't follow a
// failure. A name that is already on its way counts as a failure, while the others still load.
void Asset::LoadABAsync(const std::vector<std::string>& names, Delegate<> onComplete, Delegate<> onFiald) {
    if (!Loader()) return;
    struct MultipleAbLoad {
        ptrdiff_t missing;
        bool hasFailed = false;
    };
    auto load = std::make_shared<MultipleAbLoad>();
    // Counted before the loop, because an open bundle answers inside LoadABAsync; a count that
    // grew along the way could reach zero too early.
    load->missing = std::count_if(names.begin(), names.end(), [](auto& name) { return !name.empty(); });
    if (load->missing == 0) return onComplete();
    for (auto& name : names)
        if (!name.empty())
            LoadABAsync(
                name,
                [=] {
                    if (--load->missing == 0) onComplete();
                },
                [=] {
                    if (!std::exchange(load->hasFailed, true)) onFiald();
                });
}

void Asset::Update() {
    // The names are gathered first, because Finish erases from the map and its callbacks may add
    // requests to it.
    std::vector<std::string> finished;
    for (auto& [name, request] : _AssetRequests)
        if (!request.abRequest || request.abRequest->IsDone()) finished.push_back(name);
    for (auto& name : finished) Finish(name);
    DestroyLeaving();
}

void Asset::DestroyLeaving() {
    // Waits for a frame other than that of the latest unload: what is unloaded in frame 10 goes in
    // frame 11 at the earliest. A further unload in frame 11, before this check, holds back the
    // whole list once more.
    if (leaving.empty() || GetScene().Time().frame == leftInFrame) return;
    // The list is emptied before the first Destroy, so the loop runs over a list of its own.
    for (auto& asset : std::exchange(leaving, {})) asset->Destroy();
    GetScene().MarkPictureChanged();
}

void Asset::Finish(const std::string& name) {
    // Over before anyone hears of it: who is told of a failure may try again.
    AssetRequest request = std::move(*_AssetRequests.Find(name));
    _AssetRequests.erase(name);
    // Failure is the answer unless a bundle can be taken below.
    Delegate<> answer = request.onFiald;
    if (auto bundle = request.abRequest ? request.abRequest->Take() : nullptr) {
        _ABLoaded[name] = std::move(bundle);
        answer = request.onComplete;
    } else {
        if (request.abRequest) WriteLog(LogKind::Info, request.abRequest->Error());
        Game::Log::e("==AssetBundle [" + name + "] 未能加载成功!");
    }
    Engine::Guard("Asset", [&] { answer(); });
}

// The routine runs on the loader, so before Init has ended nothing is started and neither callback
// is called.
void Asset::LoadWhenFree(const std::string& abName, Delegate<> onComplete, Delegate<> onFiald) {
    if (Asset* loader = Loader())
        loader->StartRoutine(WaitAndLoad(abName, std::move(onComplete), std::move(onFiald)));
}

// The parameters are values because the routine outlives the call; references could dangle after
// the first wait. If the other load succeeded, LoadABAsync answers at once; if it failed, the
// bundle is tried again.
Game::Routine Asset::WaitAndLoad(std::string abName, Delegate<> onComplete, Delegate<> onFiald) {
    while (IsLoading(abName)) co_await Game::NextFrame();
    LoadABAsync(abName, onComplete, onFiald);
}

// Touches open bundles only: one that is still on its way stays in _AssetRequests and will open.
void Asset::Unload(const std::string& name, bool unloadAll) {
    Asset* loader = Loader();
    auto* bundle = loader ? loader->_ABLoaded.Find(name) : nullptr;
    if (!bundle) return;
    // An entry may hold null, since RegisterAB stores whatever it is given.
    if (unloadAll && *bundle) {
        // Must come before the erase below, which destroys the bundle and leaves `bundle`
        // dangling.
        auto taken = (*bundle)->ReleaseTaken();
        loader->leaving.insert(loader->leaving.end(), taken.begin(), taken.end());
        loader->leftInFrame = loader->GetScene().Time().frame;
    }
    loader->_ABLoaded.erase(name);
}

// Ownership passes in any case: a bundle of the same name is replaced, and without a ready loader
// the given one is destroyed on return.
void Asset::RegisterAB(const std::string& name, std::unique_ptr<Engine::Bundle> bundle) {
    if (Asset* loader = Loader()) loader->_ABLoaded[name] = std::move(bundle);
}

std::string Asset::LowerCase(std::string_view name) {
    std::string text(name);
    // std::tolower is undefined for negative values, hence the unsigned char.
    std::transform(text.begin(), text.end(), text.begin(), [](unsigned char c) { return std::tolower(c); });
    return text;
}

// If the named bundle is open, it comes first and the others follow in the map's order. If the
// name is unknown, all open bundles are searched. If its entry is null, the list is empty and no
// other bundle is tried. The pointers are borrowed and hold only while the bundles stay in
// _ABLoaded.
std::vector<Engine::Bundle*> Asset::WhereToLook(const std::string& abName, std::string_view assetName) {
    Asset* loader = Loader();
    if (!loader || assetName.empty()) return {};
    std::vector<Engine::Bundle*> bundles;
    if (auto* named = loader->_ABLoaded.Find(abName)) {
        if (!*named) return {};
        bundles.push_back(named->get());
    }
    for (auto& [name, bundle] : loader->_ABLoaded)
        if (bundle && name != abName) bundles.push_back(bundle.get());
    return bundles;
}

// Logs the particular reason first, if there is one, and then the general line. An open bundle
// that merely lacks the asset gets the general line alone.
void Asset::TellMissing(const std::string& type, std::string_view assetName, const std::string& abName) {
    Asset* loader = Loader();
    if (loader) {
        auto* named = loader->_ABLoaded.Find(abName);
        if (assetName.empty())
            Game::Log::e("==加载的资源名称为[空]");
        else if (!named)
            Game::Log::e("==AB 资源[" + abName + "]还未加载!");
        else if (!*named)
            Game::Log::e("==缓存的AB资源[" + abName + "]为空");
    }
    Game::Log::e(Format("AssetBundle加载 {0} [{1}]  in AB  [{2}]  失败", type, assetName, abName));
}

// The substitute comes from the program's resources, so no bundle has to be open for it.
AssetRef<Engine::Sprite> Asset::TransparentInstead(const std::string& abName, const std::string& fileName) {
    WriteLog(LogKind::Info,
             Format("===未找到资源[{0}] int ABName[{1}] 默认使用透明图片代替", fileName, abName));
    return Engine::Resources::Load<Engine::Sprite>("KestrumMask_a");
}

}  // namespace Kestrum::Asset
