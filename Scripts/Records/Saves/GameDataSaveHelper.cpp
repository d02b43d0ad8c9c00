/*
 * Collects save texts by file name and lets one background thread write them, pausing between
 * passes; a newer text replaces one that still waits. Two locks keep this apart: queueLock guards
 * the queue and its flags, passLock the writing and the refused files. Where both are needed,
 * passLock comes first, and the opposite order could deadlock.
 */
#include "Scripts/Records/Saves/GameDataSaveHelper.h"

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <set>
#include <thread>

#include "Engine/Core/OrderedMap.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Loom.h"
#include "Scripts/Records/Neighbours.h"

namespace Game {
namespace {
constexpr auto pause = std::chrono::milliseconds(800);

std::mutex queueLock;  // held for moments only
Engine::OrderedMap<std::string, std::string> waiting;
bool havePreferencesChanged = false;
bool stopped = true, finishing = false;
std::condition_variable wakeUp;

std::mutex passLock;  // held while files are written
std::set<std::string> refused;
std::thread writer;
}  // namespace

void GameDataSaveHelper::Start() {
    std::lock_guard lock(queueLock);
    if (!stopped) return;
    stopped = finishing = false;
    if (!writer.joinable()) writer = std::thread(Run);
}

void GameDataSaveHelper::Stop() {
    {
        std::lock_guard lock(queueLock);
        // Set before the wait for passLock, so that a pass still running can't put a failed text
        // back into the queue.
        stopped = true;
        waiting.clear();
    }
    std::lock_guard pass(passLock);
    refused.clear();
}

void GameDataSaveHelper::AddData(const std::string& fileName, std::string text) {
    std::lock_guard lock(queueLock);
    if (!stopped) waiting[fileName] = std::move(text);
}

void GameDataSaveHelper::AddPreferences() {
    std::lock_guard lock(queueLock);
    havePreferencesChanged = true;
}

SaveFile::Outcome GameDataSaveHelper::WriteNow(const std::string& fileName, const std::string& text) {
    // Waits for a running pass and then drops the queued text, so that no older state is written
    // over this one.
    std::lock_guard pass(passLock);
    {
        std::lock_guard lock(queueLock);
        waiting.erase(fileName);
    }
    // Whoever calls waits for the disk, for every file anew: what it has already is not written again.
    return SaveFile(fileName).Has(text) ? SaveFile::Outcome::Written : Write(fileName, text);
}

void GameDataSaveHelper::WhileStill(const std::function<void()>& work) {
    std::lock_guard pass(passLock);
    work();
}

void GameDataSaveHelper::Finish() {
    {
        std::lock_guard lock(queueLock);
        finishing = true;
        havePreferencesChanged = true;  // whoever changed them last
    }
    wakeUp.notify_all();
    // The thread must be gone before the last pass, which takes on this thread whatever was queued
    // in the meantime.
    if (writer.joinable()) writer.join();
    WritePass();
    std::lock_guard lock(queueLock);
    stopped = true;
    waiting.clear();
}

// The thread outlives a stop, so that a start right after it finds it ready.
void GameDataSaveHelper::Run() {
    while (true) {
        WritePass();
        std::unique_lock lock(queueLock);
        // True only when finishing; after 800 ms without that the loop goes on to the next pass.
        if (wakeUp.wait_for(lock, pause, [] { return finishing; })) return;
    }
}

void GameDataSaveHelper::WritePass() {
    std::lock_guard pass(passLock);
    decltype(waiting) taken;
    bool withPreferences;
    {
        std::lock_guard lock(queueLock);
        // Swapped out under the lock, so AddData never waits for the disk.
        std::swap(taken, waiting);
        withPreferences = std::exchange(havePreferencesChanged, false);
    }
    for (auto& [fileName, text] : taken) Write(fileName, text);
    if (withPreferences && !Storage::Preferences().Store()) AddPreferences();
}

SaveFile::Outcome GameDataSaveHelper::Write(const std::string& fileName, const std::string& text) {
    auto outcome = SaveFile(fileName).WriteFileToSave(text);
    if (outcome == SaveFile::Outcome::Garbled)
        Loom::QueueOnMainThread([=] { ReportSaveTrouble("加密_" + fileName); });
    if (outcome == SaveFile::Outcome::Written || outcome == SaveFile::Outcome::Garbled) {
        refused.erase(fileName);
        return outcome;
    }
    // If two files fail in a row, the player is told once. The next message needs both to have
    // been written first.
    if (refused.empty()) Loom::QueueOnMainThread([] { Neighbours::ShowMessage("Save_Tip_1002"); });
    refused.insert(fileName);
    // A full disk may have room later: the next pass tries again, unless the record has changed since.
    std::lock_guard lock(queueLock);
    if (!stopped && !waiting.contains(fileName)) waiting[fileName] = text;
    return outcome;
}

}  // namespace Game
