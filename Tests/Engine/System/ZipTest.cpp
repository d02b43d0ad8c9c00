/*
 * Writes archives into temporary folders and reads them back, for both whole and spoilt ones. An
 * archive takes its place under its name when Finish is called; a reader lists the entries on
 * opening and reports damage or a wrong password when an entry is read.
 */
#include "Engine/System/Zip.h"

#include <gtest/gtest.h>
#include <zip.h>

#include "Engine/System/Files.h"
#include "Tests/Engine/System/TemporaryFolder.h"

using namespace Engine;

TEST(Zip, KeepsNamesBytesTimesAndOrder) {
    const TemporaryFolder folder;
    const std::time_t noon = 1'700'000'000;
    // One letter repeated packs so well that the file stays below 2000 bytes, which shows that
    // entries are compressed.
    const std::string bytes(300'000, 'x');
    ZipWriter writer(folder / "save.zip");
    writer.Add("VCData/存档", bytes, noon);
    // The name comes back as given: neither writer nor reader resolves the leading dots.
    writer.Add("../outside", "", noon);
    writer.Finish();

    const ZipReader reader(folder / "save.zip");
    ASSERT_EQ(reader.Entries().size(), 2u);
    EXPECT_EQ(reader.Entries()[0].name, "VCData/存档");
    EXPECT_EQ(reader.Entries()[0].time, noon);
    EXPECT_EQ(reader.Read(reader.Entries()[0]), bytes);
    EXPECT_EQ(reader.Entries()[1].name, "../outside");
    EXPECT_EQ(reader.Read(reader.Entries()[1]), "");
    EXPECT_LT(std::filesystem::file_size(folder / "save.zip"), 2000u);
}

TEST(Zip, AnArchiveWithoutEntriesIsStillOne) {
    const TemporaryFolder folder;
    ZipWriter(folder / "empty.zip").Finish();
    EXPECT_TRUE(ZipReader(folder / "empty.zip").Entries().empty());
}

TEST(Zip, AnUnfinishedArchiveLeavesTheOldOne) {
    const TemporaryFolder folder;
    Files::Write(folder / "save.zip", "old");
    // The temporary writer dies at the end of this statement without Finish, so the old content
    // must survive.
    ZipWriter(folder / "save.zip").Add("x", "y", 0);
    EXPECT_EQ(Files::Read(folder / "save.zip"), "old");
}

TEST(Zip, ReportsMissingAndDamagedArchives) {
    const TemporaryFolder folder;
    EXPECT_THROW(ZipReader(folder / "missing.zip"), std::runtime_error);
    Files::Write(folder / "text.zip", "no archive at all");
    EXPECT_THROW(ZipReader(folder / "text.zip"), std::runtime_error);

    ZipWriter writer(folder / "save.zip");
    writer.Add("x", "some bytes that won't pack: q8#kZ", 0);
    writer.Finish();
    std::string archive = *Files::Read(folder / "save.zip");
    // The local header takes 30 bytes and the name one, so byte 40 lies within the entry's data.
    // The directory at the end stays whole, and the archive still opens.
    archive[40] ^= 1;
    Files::Write(folder / "save.zip", archive);
    const ZipReader reader(folder / "save.zip");
    EXPECT_THROW(reader.Read(reader.Entries()[0]), std::runtime_error);
}

TEST(Zip, OpensWithThePasswordOnly) {
    const TemporaryFolder folder;
    zip_t* archive = zip_open((folder / "locked.zip").c_str(), ZIP_CREATE, nullptr);
    // The last 0 leaves the buffer with the caller. libzip reads it in zip_close, so it must live
    // until then; a literal does.
    zip_file_add(archive, "x", zip_source_buffer(archive, "secret", 6, 0), 0);
    zip_file_set_encryption(archive, 0, ZIP_EM_AES_256, "sesame");
    ASSERT_EQ(zip_close(archive), 0);

    // Opening succeeds with the wrong password too, since the names are not encrypted; the failure
    // comes with Read.
    const ZipReader reader(folder / "locked.zip", "sesame"), guess(folder / "locked.zip", "guess");
    EXPECT_EQ(reader.Read(reader.Entries()[0]), "secret");
    EXPECT_THROW(guess.Read(guess.Entries()[0]), std::runtime_error);
}
