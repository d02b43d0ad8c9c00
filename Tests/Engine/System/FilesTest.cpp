/*
 * Checks reading, writing and copying of files in a temporary folder that each test makes for
 * itself, and how names from outside are mapped into a folder. A failed write has to throw and
 * leave the old content, while a missing file is an ordinary result, std::nullopt.
 */
#include "Engine/System/Files.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>

#include "Engine/Core/Unicode.h"
#include "Tests/Engine/System/TemporaryFolder.h"

using namespace Engine;
namespace fs = std::filesystem;

TEST(Files, KeepsEveryByteAndMakesFolders) {
    const TemporaryFolder folder;
    // The length 5 is given because the literal contains a zero byte.
    const std::string bytes = std::string("a\0\r\n\xFF", 5) + std::string(100'000, 'x');
    Files::Write(folder / "new/deep/file", bytes);
    EXPECT_EQ(Files::Read(folder / "new/deep/file"), bytes);
    Files::Write(folder / "new/deep/file", "");
    // An empty file reads as an empty string, which is not the same as the nullopt of a missing
    // one.
    EXPECT_EQ(Files::Read(folder / "new/deep/file"), "");
    EXPECT_EQ(Files::Read(folder / "missing"), std::nullopt);
}

TEST(Files, ReadsFilesThatTellNoSize) {
    // Files in /proc report a size of 0, so the reader has to go on until the end of the file.
    EXPECT_GT(Files::Read("/proc/self/status")->size(), 100u);
}

TEST(Files, AFailedWriteIsReportedAndLeavesTheOldFile) {
    const TemporaryFolder folder;
    Files::Write(folder / "save", "old");
    fs::create_directory(folder / "blocked");
    Files::Write(folder / "blocked/child", "");
    EXPECT_THROW(Files::Write(folder / "blocked", "new"), std::system_error);  // a folder stands there
    EXPECT_THROW(Files::Write(folder / "save/below", "new"), std::system_error);

    // A disk that takes only the first thousand bytes.
    signal(SIGXFSZ, SIG_IGN);
    // With SIGXFSZ ignored, a write beyond the limit returns an error instead of ending the
    // process.
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // Only the soft limit is lowered. The hard one stays, so the old limit can be restored below.
    const rlimit full{1000, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    EXPECT_THROW(Files::Write(folder / "save", std::string(5000, 'x')), std::system_error);
    setrlimit(RLIMIT_FSIZE, &before);

    EXPECT_EQ(Files::Read(folder / "save"), "old");
    // The two entries are save and blocked.
    EXPECT_EQ(std::distance(fs::directory_iterator(folder.path), {}), 2) << "no draft is left behind";
}

TEST(Files, OwnerOnlyHoldsForCopiesAndOlderFilesToo) {
    const TemporaryFolder folder;
    Files::Write(folder / "open", "secret");
    Files::Write(folder / "closed", "was open before");
    // The target already exists with its own permissions, so the copy has to narrow them and not
    // just set them on new files.
    Files::Copy(folder / "open", folder / "closed", {.durable = true, .ownerOnly = true});
    EXPECT_EQ(Files::Read(folder / "closed"), "secret");
    EXPECT_EQ(fs::status(folder / "closed").permissions(), fs::perms(0600));
}

TEST(Files, NamesFromOutsideStayBelowTheFolder) {
    const TemporaryFolder folder;
    // A link inside the folder that leads out of it: link/b.txt must be refused although the name
    // has no dots.
    fs::create_directory_symlink("/tmp", folder / "link");
    struct {
        const char* name;
        const char* place;  // none when refused
    } const cases[] = {
        {"a/b.txt", "a/b.txt"},  {"a\\b.txt", "a/b.txt"}, {"/etc/passwd", "etc/passwd"},
        {"a/./b", "a/b"},        {"..", nullptr},         {"a/../../b", nullptr},
        {"..\\b", nullptr},      {"", nullptr},           {"/", nullptr},
        {"link/b.txt", nullptr}, {"a..b", "a..b"},
    };
    // Backslashes separate like slashes and a leading slash is dropped. A part that is just two
    // dots is refused, but a..b is an ordinary name.
    for (const auto& [name, place] : cases) {
        const std::optional<fs::path> found = Files::Below(folder.path, name);
        EXPECT_EQ(found, place ? std::optional(folder / place) : std::nullopt) << name;
    }
}

TEST(Files, SkipsOneByteOrderMark) {
    EXPECT_EQ(SkipByteOrderMark("\xEF\xBB\xBF{}"), "{}");
    EXPECT_EQ(SkipByteOrderMark("{}"), "{}");
}
