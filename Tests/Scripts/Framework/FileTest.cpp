/*
 * Checks file helpers, folder copies and zip archives against real files in a temporary storage
 * folder. FileUtil's reading and writing by name start from that folder, while calls that take a
 * path get a full one from At. Tree lists what is left on disk, and the kept log shows which
 * failures were reported. Packing runs on a worker and answers through Loom, so that test also
 * needs a scene to step.
 */
#include <gtest/gtest.h>

#include "Engine/System/Files.h"
#include "Engine/System/Zip.h"
#include "Scripts/Framework/Files/FileUtil.h"
#include "Scripts/Framework/Files/ZipHelper.h"
#include "Scripts/Framework/Loom.h"
#include "Scripts/Game.h"
#include "Tests/Scripts/KeptLog.h"
#include "Tests/Scripts/TemporaryStorage.h"

namespace Game {
namespace {
namespace fs = std::filesystem;

struct FileTest : testing::Test {
    TemporaryStorage storage;
    KeptLog log;

    std::string At(const std::string& name) { return storage / name; }
    // Each file contains its own name, so its content tells where it came from.
    void Put(const std::string& name) { FileUtil::WriteFile(name, name); }
    /// Everything in the storage but the preferences.
    std::string Tree(const std::string& folder = "") {
        std::vector<std::string> names;
        for (auto& entry : fs::recursive_directory_iterator(storage / folder))
            names.push_back(fs::relative(entry.path(), storage / folder));
        // The order in which a folder is walked is not fixed, so the names are sorted.
        std::sort(names.begin(), names.end());
        std::string text;
        for (auto& name : names) text += name + " ";
        return text;
    }
};

TEST_F(FileTest, ReadsWhatItWrote) {
    // A missing file reads as empty text and logs nothing.
    EXPECT_EQ(FileUtil::ReadFile("none"), "");
    // The missing folders a and a/b are made on the way.
    EXPECT_TRUE(FileUtil::WriteFileByPath(At("a/b/c.txt"), "直播"));
    EXPECT_EQ(FileUtil::ReadFile("a/b/c.txt"), "直播");
    // The three leading bytes are the UTF-8 byte order mark, which reading leaves out.
    EXPECT_TRUE(FileUtil::WriteFile(At("a/"), "marked", "\xEF\xBB\xBFtext"));
    EXPECT_EQ(FileUtil::ReadFile("a/marked"), "text");
    EXPECT_TRUE(log.Take().empty());
    // A path without a slash is refused. The next call fails because a/marked is a file and cannot
    // be a folder; each logs one line.
    EXPECT_FALSE(FileUtil::WriteFileByPath("noslash", "x"));
    EXPECT_FALSE(FileUtil::WriteFile("a/marked/x", "x"));
    EXPECT_EQ(log.Take().size(), 2u);
    FileUtil::DeleteFile("a/marked");
    FileUtil::DeleteFile("a/marked");
    EXPECT_EQ(Tree(), "a a/b a/b/c.txt ");
}

TEST_F(FileTest, SparesWhatTheSystemKeepsForAndroid) {
    for (auto* name : {"p/f", "p/Android/x", "p/Android/res/x", "p/deep/Android/res/y", "p/res/z"}) Put(name);
    fs::create_directories(At("p/empty"));
    // False spares whatever lies in a res folder under Android, at any depth, with the folders
    // leading there. p/res/z goes, as its res is not under Android.
    FileUtil::DeleteDirectory(At("p"), false);
    EXPECT_EQ(Tree(),
              "p p/Android p/Android/res p/Android/res/x p/deep p/deep/Android p/deep/Android/res "
              "p/deep/Android/res/y ");
    FileUtil::DeleteDirectory(At("p/Android/"), false);
    EXPECT_TRUE(fs::exists(At("p/Android/res/x")));
    FileUtil::DeleteDirectory(At("p"), true);
    // The folder is already gone; deleting it again does nothing.
    FileUtil::DeleteDirectory(At("p"), true);
    EXPECT_EQ(Tree(), "");
}

TEST_F(FileTest, CopiesFolders) {
    Put("a/f");
    Put("a/sub/g");
    FileUtil::CopyFolder(At("a"), At("flat"), false);
    EXPECT_EQ(Tree("flat"), "f ");
    // The target lies inside the source, so the copy must not take in its own output, or it would
    // never end.
    FileUtil::CopyFolder(At("a"), At("a/inside"), true);
    EXPECT_EQ(Tree("a"), "f inside inside/f inside/sub inside/sub/g sub sub/g ");
    // A missing source is passed over silently here, while CopyDir logs it. Neither makes the
    // target.
    FileUtil::CopyFolder(At("none"), At("nothing"), true);
    EXPECT_THROW(FileUtil::CopyFile(At("a/f"), At("flat/f"), false), fs::filesystem_error);
    FileUtil::CopyDir(At("none"), At("nothing"));
    EXPECT_EQ(log.Take(), std::vector<std::string>{"无法复制!"});
    EXPECT_FALSE(fs::exists(At("nothing")));
}

struct ZipHelperTest : FileTest {
    bool Unpack(const std::vector<std::string>& names) {
        Engine::ZipWriter archive(At("archive.zip"));
        for (auto& name : names) archive.Add(name, name, 0);
        archive.Finish();
        bool result = false;
        // UnZip answers before it returns, so result can be read right after.
        ZipHelper::UnZip(At("archive.zip"), At("out"), [&](bool ok) { result = ok; });
        return result;
    }
};

TEST_F(ZipHelperTest, UnpacksTheFirstOfEqualNames) {
    // File names count without their folders: b/x.txt is dropped because x.txt was already
    // unpacked, though folder b is made. Mac leftovers and inner archives are skipped, Android
    // becomes ZipAndroid, and backslashes part folders.
    EXPECT_TRUE(Unpack({"./", "/", "./a/x.txt", "b/x.txt", "__MACOSX/y", "c/.DS_Store", "inner.zip",
                        "Android", "\\d\\z", "/e"}));
    EXPECT_EQ(Tree("out"), "ZipAndroid a a/x.txt b d d/z e ");
    EXPECT_EQ(FileUtil::ReadFile("out/a/x.txt"), "./a/x.txt");
}

TEST_F(ZipHelperTest, NothingLeavesTheFolder) {
    fs::create_directories(At("out"));
    fs::create_directories(At("elsewhere"));
    // The entry link/x has no dots in it but would still be written elsewhere, through this link.
    fs::create_directory_symlink(At("elsewhere"), At("out/link"));
    for (auto* name : {"../x", "a/../../x", "..\\x", "link/x"}) {
        log.Take();
        // The entry before the bad one is already unpacked and stays.
        EXPECT_FALSE(Unpack({"good", name}));
        EXPECT_TRUE(log.lines.back().starts_with("==解压错误:")) << name;
    }
    EXPECT_EQ(Tree("elsewhere"), "");
    EXPECT_FALSE(fs::exists(At("x")));
    EXPECT_TRUE(fs::exists(At("out/good")));
    EXPECT_FALSE(ZipHelper::_UnZip(At("none.zip"), At("out")));
}

TEST_F(ZipHelperTest, ASmallArchiveDoesNotFillTheDisk) {
    Engine::ZipWriter archive(At("bomb.zip"));
    // Five entries of 30 MiB of zeros make 150 MiB, yet pack into less than 200,000 bytes. The
    // archive is refused with nothing left in the folder.
    for (int i = 0; i < 5; i++) archive.Add(std::to_string(i), std::string(30 << 20, '\0'), 0);
    archive.Finish();
    EXPECT_LT(fs::file_size(At("bomb.zip")), 200'000u);
    EXPECT_FALSE(ZipHelper::_UnZip(At("bomb.zip"), At("out")));
    EXPECT_EQ(Tree("out"), "");
}

TEST_F(ZipHelperTest, PacksTheFilesOfAFolderOnAWorker) {
    Engine::Scene scene;
    Loom::Initialize();
    Put("in/a");
    Put("in/sub/b");
    auto pack = [&](const std::string& folder, const std::string& file) {
        // -1 means no answer yet; the callback sets 0 or 1, and only during a later step.
        int result = -1;
        ZipHelper::AsyncZip(folder, file, [&](bool ok) { result = ok; });
        EXPECT_EQ(result, -1);
        while (result < 0) scene.Step(0.01f);
        return result == 1;
    };
    // Without a target name the archive is put beside the folder as in.zip. Only files directly in
    // the folder are packed, so sub/b is left out.
    EXPECT_TRUE(pack(At("in/"), ""));
    Engine::ZipReader archive(At("in.zip"));
    ASSERT_EQ(archive.Entries().size(), 1u);
    EXPECT_EQ(archive.Entries()[0].name, "a");
    fs::remove(At("in/a"));
    // Only a subfolder is left, which still gives a valid archive, without entries.
    EXPECT_TRUE(pack(At("in"), At("empty.zip")));
    EXPECT_TRUE(Engine::ZipReader(At("empty.zip")).Entries().empty());
    EXPECT_FALSE(pack("", ""));
    EXPECT_FALSE(pack(At("none"), ""));
}

}  // namespace
}  // namespace Game
