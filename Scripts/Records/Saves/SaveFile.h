#pragma once
#include <filesystem>
#include <string>

namespace Game {

/// One save file with its copies. Beside each file stand two: in Backup/ the state before the last write, in
/// Backup/BackupC/ the one that the game last started with. As long as the file is not known to be good, no
/// copy is overwritten. Any thread may use it; nothing here throws.
class SaveFile {
public:
    enum class Copy { Main, FirstBackup, SecondBackup };
    enum class Outcome {
        Written,
        /// The cipher did not give back the text. Nothing was written, and trying again won't help.
        Garbled,
        /// The disk did not take the copy of the state before, or the new one.
        NoBackup,
        NotWritten,
    };

    explicit SaveFile(std::string name) : name(std::move(name)) {}

    /// Without a byte-order mark; empty for a missing or unreadable file.
    std::string Read(Copy copy) const;
    /// Whether the file holds that JSON already.
    bool Has(const std::string& json) const;
    /// Puts a record's JSON in the file, enciphered. When it can't, the file stays as it is.
    Outcome WriteFileToSave(const std::string& json) const;

    /// The game has started with this file. False when that state can't be copied.
    bool SetGood() const;
    /// The game could not start with it.
    void SetDamaged() const;
    /// Keeps a file that nobody can read beside the others: someone may still be able to help.
    void PutAside() const;

    /// The save folder. It can be set once; without that it lies in the game's own folder.
    static const std::string& Folder();
    static void SetFolder(const std::string& folder);
    /// Removes what writers left half done that were killed. No file may be written meanwhile.
    static void RemoveDrafts();
    /// Forgets what is known of the files, as a new process would.
    static void Reset();

private:
    std::filesystem::path Place(Copy copy) const;
    bool CopyTo(Copy copy) const;

    std::string name;
};

/// Tells analytics of trouble with save files. Main thread.
void ReportSaveTrouble(const std::string& what);

}  // namespace Game
