/*
 * Checks how bundles are written, opened, searched and emptied. For each test the fixture writes
 * two small files, "first" and "second", which differ in the name of their text asset, and removes
 * them afterwards. Tests load assets by name and type, then close, sweep or destroy to see what
 * becomes of those they hold. Drawings are checked by reading a pixel back from their texture.
 */
#include "Engine/Assets/Bundle.h"

#include <gtest/gtest.h>

#include <fstream>

#include "Engine/Draw/Texture.h"
#include "Engine/System/Files.h"

namespace {

namespace fs = std::filesystem;
using namespace Engine;

class BundleTest : public testing::Test {
protected:
    BundleTest() {
        fs::create_directories(folder);
        BundleIndex index;
        // The contents passed to Write follow this order: the assets first, then the drawings. Two
        // assets may share a name if their types differ.
        index.assets = {{"text", "Table", {}}, {"template", "Table", {}}};
        index.drawings = {{"Left", {}, 6, 6, {1, 1}, {-0.5, -0.5, 1, 1}, {}},
                          {"Right", {}, 6, 6, {1, 1}, {-0.5, -0.5, 1, 1}, {}}};
        std::string left = Pack({9, 8, 7, 255}), right = Pack({1, 2, 3, 255});
        BundleFile::Write(folder / "first", index, {"hello", "<Node/>", left, right});
        // The second bundle has no text called Table, only a template, while both have the
        // drawings.
        index.assets[0].name = "Other";
        BundleFile::Write(folder / "second", index, {"there", "<Node/>", left, right});
    }
    ~BundleTest() override { fs::remove_all(folder); }

    /// A drawing of 6 × 6 pixels in one colour.
    static std::string Pack(Picture::Pixel color) {
        // A packed drawing consists of several copies, each with its own side length and a gutter
        // on both sides.
        std::vector<Picture> copies;
        for (int copy = 0; copy < PackedPicture::Copies; ++copy) {
            int side = PackedPicture::Length(6, copy) + 2 * PackedPicture::Gutter;
            copies.emplace_back(side, side, color);
        }
        return BundleFile::Pack(copies);
    }

    // Named after the running test, so that tests running at the same time do not remove each
    // other's files.
    fs::path folder =
        fs::temp_directory_path() /
        (std::string("bundles-") + testing::UnitTest::GetInstance()->current_test_info()->name());
};

// Takes the middle of the drawing's area, away from its edges and neighbours.
Picture::Pixel PixelOf(const Sprite& sprite) {
    Picture page = sprite.texture->Read();
    return page.At(int(sprite.uv.Center().x * page.width), int(sprite.uv.Center().y * page.height));
}

TEST_F(BundleTest, HandsOutAssetsByNameAndType) {
    Bundle bundle(folder / "first");
    EXPECT_EQ(bundle.Load<TextAsset>("Table")->text, "hello");
    // Loading twice gives the same asset, not a second copy.
    EXPECT_EQ(bundle.Load<TextAsset>("Table"), bundle.Load<TextAsset>("Table"));
    EXPECT_FALSE(bundle.Load<TextAsset>("table"));
    EXPECT_FALSE(bundle.Load<Sprite>("Table"));
    // A missing asset can be tested like a pointer, but using it throws.
    EXPECT_THROW(*bundle.Load<TextAsset>("Left"), std::logic_error);
    EXPECT_EQ(PixelOf(*bundle.Load<Sprite>("Left")), (Picture::Pixel{9, 8, 7, 255}));
    EXPECT_EQ(PixelOf(*bundle.Load<Sprite>("Right")), (Picture::Pixel{1, 2, 3, 255}));
}

// Claims the same kind as a text, so the bundle finds the entry and fails only while reading it.
struct Unreadable {
    static constexpr std::string_view AssetKind = "text";
    static Unreadable FromAsset(const AssetData&) { throw std::runtime_error("on purpose"); }
};

TEST_F(BundleTest, WhatCannotBeReadIsMissing) {
    Bundle bundle(folder / "first");
    EXPECT_FALSE(bundle.Load<Unreadable>("Table"));
    // The failed load must not get in the way here, nor spoil the entry for a type that can read
    // it.
    bundle.DestroyTaken();
    EXPECT_TRUE(bundle.Load<TextAsset>("Table"));
}

TEST_F(BundleTest, ClosingLeavesWhatWasTaken) {
    auto bundle = std::make_unique<Bundle>(folder / "first");
    auto text = bundle->Load<TextAsset>("Table");
    auto sprite = bundle->Load<Sprite>("Left");
    bundle.reset();
    EXPECT_EQ(text->text, "hello");
    EXPECT_EQ(PixelOf(*sprite), (Picture::Pixel{9, 8, 7, 255}));
}

TEST_F(BundleTest, DestroyingEmptiesWhatWasTaken) {
    Bundle bundle(folder / "first");
    auto sprite = bundle.Load<Sprite>("Left");
    bundle.DestroyTaken();
    // The holder's own reference turns empty, unlike after closing. The bundle stays open and can
    // load the drawing anew.
    EXPECT_FALSE(sprite);
    EXPECT_TRUE(bundle.Load<Sprite>("Left"));
}

TEST_F(BundleTest, SweepSparesWhatIsHeld) {
    Bundle bundle(folder / "first");
    auto left = bundle.Load<Sprite>("Left");
    // Watches the texture without keeping it alive.
    std::weak_ptr<const Texture> page = left->texture->weak_from_this();
    // Let go at once, so the first sweep has something to clear while Left is still held.
    bundle.Load<Sprite>("Right");
    bundle.Sweep();
    EXPECT_FALSE(page.expired());
    left = nullptr;
    bundle.Sweep();
    EXPECT_TRUE(page.expired());
}

TEST_F(BundleTest, SearchesInTheOrderOfOpening) {
    // The second file is opened first. Its template named Table does not answer a search for a
    // text, so "hello" comes from the other bundle; Left is in both and comes from the one opened
    // earlier.
    Bundle second(folder / "second"), first(folder / "first");
    EXPECT_EQ(FindAsset<TextAsset>("Table")->text, "hello");
    EXPECT_EQ(FindAsset<Sprite>("Left"), second.Load<Sprite>("Left"));
    EXPECT_FALSE(FindAsset<TextAsset>("None"));
}

TEST_F(BundleTest, OpensBesideTheGame) {
    BundleOpening opening(folder / "first");
    while (!opening.IsDone()) std::this_thread::yield();
    EXPECT_EQ(opening.Take()->Name(), "first");
    // The opened bundle is handed over once; after that there is nothing to take.
    EXPECT_FALSE(opening.Take());
}

TEST_F(BundleTest, DamagedFilesFailWithAReason) {
    // Read before the file is cut, so that "changed" keeps its full length and differs in a single
    // byte of its contents.
    std::string bytes = *Files::Read(folder / "first");
    bytes[bytes.rfind("<Node/>")] = '(';
    Files::Write(folder / "changed", bytes);
    fs::resize_file(folder / "first", fs::file_size(folder / "first") - 1);
    std::ofstream(folder / "second") << "something else that is long enough";
    std::ofstream(folder / "empty");
    for (const char* name : {"first", "second", "changed", "empty", "missing"}) {
        // Five kinds of damage: cut by one byte, foreign contents, a changed byte, no bytes and no
        // file. None throws; Take gives nothing, and the reason names the file.
        BundleOpening opening(folder / name);
        EXPECT_FALSE(opening.Take());
        EXPECT_NE(opening.Error().find(name), std::string::npos) << opening.Error();
    }
}

}  // namespace
