#pragma once
#include <mutex>
#include <string>

namespace Game {

/// Writes save files behind the game's back. A record that changes often is written once per pass, as it was
/// last. The main thread never waits for the disk.
class GameDataSaveHelper {
public:
    /// Starts the thread that writes. Does nothing while it runs.
    static void Start();
    /// Drops what waits and takes nothing more. When it returns, no file is being written.
    static void Stop();
    /// Hands over a record's text. While stopped, it is dropped.
    static void AddData(const std::string& fileName, std::string text);
    /// Lets the caller write the file itself: drops an older text of it that waits, and no pass runs while
    /// the lock is held.
    static std::unique_lock<std::mutex> TakeOver(const std::string& fileName);
    /// For an orderly end of the process: writes what waits and ends the thread.
    static void Finish();

private:
    static void Run();
    static void WritePass();
};

}  // namespace Game
