/*
 * Reads and writes zip archives through libzip, turning its failures into std::runtime_error. The
 * reader lists all entries when it is constructed and unpacks the bytes of one only when Read is
 * called with it. The writer collects copies of what it is given in Add and puts the archive on
 * disk in Finish, which has to come last. Both hold the libzip handle in a pointer that discards
 * it, so a writer destroyed before Finish leaves no trace.
 */
#include "Engine/System/Zip.h"

#include <zip.h>

#include <cstdlib>
#include <cstring>
#include <stdexcept>

#include "Engine/System/Files.h"

namespace Engine {
namespace {

/// An archive that unpacks to more is taken for an attack on memory and disk.
constexpr uint64_t MostContent = 128 << 20;

/// What an archive without entries consists of: the library would write no file at all.
const std::string EmptyArchive = "PK\5\6" + std::string(18, '\0');

std::unique_ptr<zip, void (*)(zip*)> Open(const std::filesystem::path& path, int flags) {
    int code = 0;
    zip* archive = zip_open(path.c_str(), flags, &code);
    if (!archive) {
        zip_error_t error;
        zip_error_init_with_code(&error, code);
        const std::string complaint = path.string() + ": " + zip_error_strerror(&error);
        zip_error_fini(&error);
        throw std::runtime_error(complaint);
    }
    return {archive, zip_discard};
}

// For entries made on Unix the upper 16 bits of the attributes are the file mode, and its top four
// bits the file type. A link with mode 0xA1FF has the attributes 0xA1FF0000, which shifted by 28
// leaves 0xA.
bool IsLink(zip* archive, uint64_t index) {
    zip_uint8_t system = 0;
    zip_uint32_t attributes = 0;
    zip_file_get_external_attributes(archive, index, 0, &system, &attributes);
    return system == ZIP_OPSYS_UNIX && (attributes >> 28) == 0xA;
}

}  // namespace

ZipReader::ZipReader(const std::filesystem::path& path, const std::string& password)
    : archive(Open(path, ZIP_RDONLY)) {
    if (!password.empty()) zip_set_default_password(archive.get(), password.c_str());
    const zip_int64_t count = zip_get_num_entries(archive.get(), 0);
    uint64_t room = MostContent;
    for (zip_uint64_t index = 0; index < zip_uint64_t(count); index++) {
        zip_stat_t info;
        if (zip_stat_index(archive.get(), index, ZIP_FL_ENC_RAW, &info) != 0)
            throw std::runtime_error(path.string() + ": " + zip_strerror(archive.get()));
        // Compares with the room that is left instead of adding up sizes, so a huge announced size
        // cannot overflow the sum. After an entry of 100 MiB 28 MiB are left, and one of 30 MiB is
        // refused.
        if (info.size > room) throw std::runtime_error(path.string() + ": unpacks to too much");
        room -= info.size;
        entries.push_back({index, info.name, info.size, info.mtime, IsLink(archive.get(), index)});
    }
}

std::string ZipReader::Read(const ZipEntry& entry) const {
    const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> file(
        zip_fopen_index(archive.get(), entry.index, 0), zip_fclose);
    if (!file) throw std::runtime_error(entry.name + ": " + zip_strerror(archive.get()));

    // One byte more than announced: reading up to the real end is what makes the library check the sum.
    std::string bytes(entry.size + 1, '\0');
    size_t done = 0;
    // One call may return less than was asked for, so it goes on until the end or a full buffer.
    // An entry announced with 5 bytes gets a buffer of 6: if all 6 fill up, the length check below
    // throws.
    while (done < bytes.size()) {
        const zip_int64_t count = zip_fread(file.get(), bytes.data() + done, bytes.size() - done);
        if (count < 0) throw std::runtime_error(entry.name + ": " + zip_file_strerror(file.get()));
        if (count == 0) break;
        done += size_t(count);
    }
    if (done != entry.size) throw std::runtime_error(entry.name + ": not as long as announced");
    bytes.resize(done);
    return bytes;
}

ZipWriter::ZipWriter(std::filesystem::path file, int packing)
    : path(std::move(file)), level(packing), archive(Open(path, ZIP_CREATE | ZIP_TRUNCATE)) {}

void ZipWriter::Add(const std::string& name, std::string_view bytes, std::time_t time) {
    const auto check = [&](bool fine) {
        if (!fine) throw std::runtime_error(name + ": " + zip_strerror(archive.get()));
    };
    // The library reads the bytes only when the archive is written, and frees them then.
    void* copy = nullptr;
    if (!bytes.empty()) {
        copy = std::malloc(bytes.size());
        check(copy != nullptr);
        std::memcpy(copy, bytes.data(), bytes.size());
    }
    // The last argument hands the copy over to the source. Only when no source was made must it be
    // freed here.
    zip_source_t* source = zip_source_buffer(archive.get(), copy, bytes.size(), 1);
    if (!source) std::free(copy);
    check(source != nullptr);

    const zip_int64_t index = zip_file_add(archive.get(), name.c_str(), source, ZIP_FL_ENC_UTF_8);
    // The archive takes over the source only when adding succeeds; after a failure it still has to
    // be freed here.
    if (index < 0) zip_source_free(source);
    check(index >= 0);
    const auto entry = zip_uint64_t(index);
    check(zip_set_file_compression(archive.get(), entry, ZIP_CM_DEFLATE, zip_uint32_t(level)) == 0);
    check(zip_file_set_mtime(archive.get(), entry, time, 0) == 0);
}

void ZipWriter::Finish() {
    if (zip_get_num_entries(archive.get(), 0) == 0) {
        Files::Write(path, EmptyArchive);
        return;
    }
    // A failed close leaves the handle open, so the pointer keeps it and discards it later.
    if (zip_close(archive.get()) != 0)
        throw std::runtime_error(path.string() + ": " + zip_strerror(archive.get()));
    (void)archive.release();  // closing it has freed it
}

}  // namespace Engine
