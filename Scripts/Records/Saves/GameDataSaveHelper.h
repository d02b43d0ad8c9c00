#pragma once
#include <functional>
#include <string>

#include "Scripts/Records/Saves/SaveFile.h"

namespace Game {

/// Writes save files behind the game's back. A record that changes often is written once per pass, as it was
/// last. The main thread never waits for the disk. What the disk does not take is tried again, and the player
/// hears of it once.
class GameDataSaveHelper {
public:
    /// Starts the thread that writes. Does nothing while it runs.
    static void Start();
    /// Drops what waits and takes nothing more. When it returns, no file is being written.
    static void Stop();
    /// Hands over a record's text. While stopped, it is dropped.
    static void AddData(const std::string& fileName, std::string text);
    /// Has changes of the preferences stored, too, that nobody waits for.
    static void AddPreferences();
    /// Writes a record's text now, on this thread, in place of an older one that waits. Also while stopped.
    static SaveFile::Outcome WriteNow(const std::string& fileName, const std::string& text);
    /// Does something on this thread while no save file is being written.
    static void WhileStill(const std::function<void()>& work);
    /// For an orderly end of the process: writes what waits and ends the thread.
    static void Finish();

private:
    static void Run();
    static void WritePass();
    static SaveFile::Outcome Write(const std::string& fileName, const std::string& text);
};

}  // namespace Game
