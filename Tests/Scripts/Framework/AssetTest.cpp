/*
 * Writes two small bundles into a temporary folder and loads them through the shared bundle
 * manager. Nothing can be loaded until its Init routine has run, so the tests call Start first.
 * Loads move on while the scene is stepped, and callbacks leave their words in one string, which
 * Wait returns and empties. The order and number of those words show which callbacks ran.
 */
#include <gtest/gtest.h>

#include <thread>

#include "Engine/Scene/Routines.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Tests/Engine/System/TemporaryFolder.h"
#include "Tests/Scripts/KeptLog.h"

namespace Game {
namespace {

using Engine::TextAsset;
using Kestrum::Asset::AssetUtility;

struct AssetTest : testing::Test {
    TemporaryFolder folder;
    // Depends on folder being declared above it. The old path is kept here for the destructor, as
    // the asset folder is a global setting.
    std::filesystem::path before = std::exchange(AssetUtility::Folder(), folder.path);
    KeptLog log;
    Engine::Scene scene;
    AssetBundleMgr& bundles = AssetBundleMgr::Instance();
    std::string heard;

    // Each bundle holds one text asset that has the bundle's name both as its own name and as its
    // content.
    AssetTest() {
        for (const char* name : {"ui", "gamedatas"}) {
            Engine::BundleIndex index;
            index.assets = {{"text", name, {}}};
            Engine::BundleFile::Write(folder / name, index, {name});
        }
    }
    ~AssetTest() override { AssetUtility::Folder() = before; }
    // Init is a routine and gets on only as the scene steps, here twice.
    void Start() {
        scene.Get<Engine::Routines>().Start(bundles.Init());
        scene.Step(0.1f);
        scene.Step(0.1f);
    }
    Delegate<> Say(const char* what) {
        return [this, what] { heard += what; };
    }
    // Has no time limit: a load that never ends would hang the test.
    std::string Wait() {
        while (bundles.IsAnyLoading()) {
            scene.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return std::exchange(heard, "");
    }
    template <class T>
    Delegate<const AssetRef<T>&> Keep(AssetRef<T>& asset) {
        // Writes straight into the caller's variable, which must live until the load has ended.
        return [this, &asset](const AssetRef<T>& found) {
            asset = found;
            heard += "found ";
        };
    }
};

TEST_F(AssetTest, NothingLoadsBeforeTheStart) {
    // Refused without calling either callback, and not kept for later: Start brings no answer.
    bundles.LoadABAsync(ABNames::ui, Say("ok "), Say("no "));
    EXPECT_FALSE(bundles.IsLoading("ui"));
    Start();
    EXPECT_EQ(Wait(), "");
}

TEST_F(AssetTest, OnlyTheFirstCallerHearsOfALoad) {
    Start();
    bundles.LoadABAsync(ABNames::ui, Say("first "), Say("no "));
    // The first load is still under way, so this one fails inside the call and its success
    // callback is dropped.
    bundles.LoadABAsync("ui", Say("second "), Say("busy "));
    EXPECT_EQ(std::exchange(heard, ""), "busy ");
    EXPECT_EQ(Wait(), "first ");
    // The bundle is open by now, so success is reported before the call returns.
    bundles.LoadABAsync("ui", Say("at once "));
    EXPECT_EQ(std::exchange(heard, ""), "at once ");
    bundles.LoadABAsync("none", Say("ok "), Say("no "));
    EXPECT_EQ(Wait(), "no ");
    EXPECT_EQ(log.lines.back(), "==AssetBundle [none] 未能加载成功!");
}

TEST_F(AssetTest, AFailedLoadCanBeTriedAgainAtOnce) {
    Start();
    // The name must no longer count as loading when the failure callback runs. Otherwise the
    // second call would be turned away as busy, and the log would hold one pair of lines instead
    // of two.
    bundles.LoadABAsync("none", {}, [this] { bundles.LoadABAsync("none", {}, Say("again ")); });
    EXPECT_EQ(Wait(), "again ");
    EXPECT_EQ(log.Take(),
              (std::vector<std::string>{
                  "Bundle none: No such file or directory", "==AssetBundle [none] 未能加载成功!",
                  "Bundle none: No such file or directory", "==AssetBundle [none] 未能加载成功!"}));
}

TEST_F(AssetTest, ListsEndOnce) {
    Start();
    using Asset = Kestrum::Asset::Asset;
    // Empty names are passed over, and the list as a whole gets one answer.
    Asset::LoadABAsync({"ui", "", "gamedatas"}, Say("all "), Say("no "));
    EXPECT_EQ(Wait(), "all ");
    // Two of the three are missing, yet failure is reported once.
    Asset::LoadABAsync({"a", "ui", "b"}, Say("all "), Say("no "));
    EXPECT_EQ(Wait(), "no ");
    // With nothing left to load, success comes at once, without a step.
    Asset::LoadABAsync(std::vector<std::string>{""}, Say("all "));
    EXPECT_EQ(heard, "all ");
}

TEST_F(AssetTest, FindsAssetsInAnyOpenBundle) {
    Start();
    AssetRef<TextAsset> table;
    bundles.LoadAssetAsync<TextAsset>(ABNames::gamedatas, "gamedatas", Keep(table));
    bundles.LoadAssetAsync<TextAsset>(ABNames::gamedatas, "gamedatas", Keep(table));
    // Writes to the same variable as the two before it, and must not leave it empty.
    bundles.LoadAssetAsync<TextAsset>("none", "gamedatas", Keep(table));
    Wait();
    scene.Step(0.1f);
    EXPECT_EQ(table->text, "gamedatas");
    EXPECT_EQ(bundles.LoadAsset<TextAsset>("GameDatas", "gamedatas"), table);
    log.Take();
    // The ui bundle was never loaded here; the asset is found in gamedatas, which is open, and
    // nothing is logged.
    EXPECT_EQ(bundles.LoadAsset<TextAsset>(ABNames::ui, "gamedatas"), table);
    EXPECT_TRUE(log.Take().empty());
    EXPECT_EQ(bundles.LoadAsset<TextAsset>(ABNames::ui, "none"), nullptr);
    EXPECT_EQ(log.Take(), (std::vector<std::string>{"==AB 资源[ui]还未加载!",
                                                    "AssetBundle加载 TextAsset [none]  in AB  [ui]  失败"}));
    // The bundle closes at once, but its assets last until the next step, after which the
    // references to them turn empty.
    bundles.Unload(ABNames::gamedatas, true);
    EXPECT_FALSE(bundles.HasAb("gamedatas"));
    EXPECT_TRUE(table) << "this frame may still show it";
    scene.Step(0.1f);
    EXPECT_FALSE(table);
}

TEST_F(AssetTest, AMissingSpriteIsTransparent) {
    Start();
    AssetRef<Engine::Sprite> sprite;
    bundles.LoadAssetAsync<Engine::Sprite>(ABNames::ui, "none", Keep(sprite));
    Wait();
    EXPECT_EQ(sprite->name, "KestrumMask_a");
    EXPECT_EQ(bundles.LoadAsset<Engine::Sprite>(ABNames::ui, "none"), nullptr);
}

TEST_F(AssetTest, ARoutineCanWaitForAnAsset) {
    Start();
    auto load = Kestrum::Asset::AssetAsyncYieid<TextAsset>::LoadRes("ui", "ui");
    // A failed load must also clear keepWaiting, or a routine waiting on it would never go on.
    auto none = Kestrum::Asset::AssetAsyncYieid<TextAsset>::LoadRes("none", "ui");
    EXPECT_TRUE(load->keepWaiting);
    Wait();
    EXPECT_FALSE(load->keepWaiting || none->keepWaiting);
    EXPECT_EQ(load->assetObj->text, "ui");
    EXPECT_FALSE(none->assetObj);
}

}  // namespace
}  // namespace Game
