/*
 * Keeps a save in a main file and two backups, and decides by a flag per file name when a backup
 * may be overwritten. SaveReader sets the flag after trying the main file, through SetGood or
 * SetDamaged. WriteFileToSave copies a good main file to the first backup, queues the mirror and
 * then replaces the main file. Flags, backup copies and main writes share one lock.
 */
#include "Scripts/Records/Saves/SaveFile.h"

#include <mutex>
#include <unordered_map>

#include "Engine/Core/Unicode.h"
#include "Engine/System/Files.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Loom.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Records/Saves/SaveText.h"

namespace Game {

namespace Files = Engine::Files;
namespace fs = std::filesystem;

namespace {

std::string saveFolder;

// Whether a file is good, and the copying of backups, belong to whoever holds the lock. Nobody who holds it
// may wait for the thread that writes: that one waits for it.
std::mutex lock;
// A name that was never entered reads as false, so without a verdict from loading, the first write
// leaves the first backup alone.
std::unordered_map<std::string, bool> dataFlagDic;

}  // namespace

const std::string& SaveFile::Folder() {
    if (saveFolder.empty()) {
        saveFolder = Storage::PersistentFolder().string() + "/kestrum/VCData";
        std::error_code ignored;
        // A failure here is passed over; it shows when a file is read or written.
        fs::create_directories(saveFolder, ignored);
    }
    return saveFolder;
}

void SaveFile::SetFolder(const std::string& folder) {
    if (saveFolder.empty()) saveFolder = folder;
}

void SaveFile::RemoveDrafts() {
    // With an empty name, Place gives the folder itself, such as Backup/ for the first backup.
    for (Copy copy : {Copy::Main, Copy::FirstBackup, Copy::SecondBackup})
        Files::RemoveDrafts(SaveFile("").Place(copy));
}

void SaveFile::Reset() {
    std::lock_guard guard(lock);
    saveFolder.clear();
    dataFlagDic.clear();
}

// The second backup passes both conditions and so ends up in Backup/BackupC/.
fs::path SaveFile::Place(Copy copy) const {
    fs::path folder = Folder();
    if (copy != Copy::Main) folder /= "Backup";
    if (copy == Copy::SecondBackup) folder /= "BackupC";
    return folder / name;
}

std::string SaveFile::Read(Copy copy) const {
    try {
        return std::string(Engine::SkipByteOrderMark(Files::Read(Place(copy)).value_or("")));
    } catch (const std::exception& error) {
        Log::w(error.what());
        return "";
    }
}

bool SaveFile::Has(const std::string& json) const {
    // Compares enciphered texts, which works because equal JSON gives equal text under the same
    // key. A failed enciphering equals nothing.
    return SaveText::Encipher(json) == Read(Copy::Main);
}

SaveFile::Outcome SaveFile::WriteFileToSave(const std::string& json) const {
    auto text = SaveText::Encipher(json);
    if (!text) return Outcome::Garbled;
    std::lock_guard guard(lock);
    bool& isGood = dataFlagDic[name];
    // Must come before the write, which destroys the former state. On failure the flag stays true,
    // so the next attempt tries the copy again.
    if (isGood && !CopyTo(Copy::FirstBackup)) return Outcome::NoBackup;
    // Takes name and text by value, because this SaveFile may be gone when the main thread gets to
    // it. The mirror is queued even if the disk then refuses the text.
    Loom::QueueOnMainThread([name = name, text] { Neighbours::WriteMirror(name, *text); });
    try {
        Files::Write(Place(Copy::Main), std::string(Engine::ByteOrderMark) + *text, {.durable = true});
        isGood = true;
        return Outcome::Written;
    } catch (const std::exception& error) {
        Log::w(error.what());
        // Keeps the next write from copying a doubtful main file over the first backup.
        isGood = false;
        return Outcome::NotWritten;
    }
}

bool SaveFile::CopyTo(Copy copy) const {
    try {
        // A missing main file counts as success: there is no state to keep.
        if (fs::exists(Place(Copy::Main))) Files::Copy(Place(Copy::Main), Place(copy));
        return true;
    } catch (const std::exception& error) {
        Log::w(error.what());
        return false;
    }
}

bool SaveFile::SetGood() const {
    std::lock_guard guard(lock);
    // Stays true even when the copy below fails; the result tells of the copy alone.
    dataFlagDic[name] = true;
    return CopyTo(Copy::SecondBackup);
}

void SaveFile::SetDamaged() const {
    std::lock_guard guard(lock);
    dataFlagDic[name] = false;
}

void SaveFile::PutAside() const {
    Engine::Guard("keeping a damaged save", [&] {
        Files::Copy(Place(Copy::Main), Storage::PersistentFolder() / "backOld" / "damaged" / name);
    });
}

void ReportSaveTrouble(const std::string& what) {
    Neighbours::OnEvent("存档异常", {{"触发条件", what}});
}

}  // namespace Game
