#include "Scripts/Records/GameDataSaveHelper.h"

#include <chrono>
#include <condition_variable>
#include <thread>

#include "Engine/Core/OrderedMap.h"
#include "Scripts/Records/SLTools.h"

namespace Game {
namespace {
constexpr auto pause = std::chrono::milliseconds(800);

std::mutex queueLock;  // held for moments only
Engine::OrderedMap<std::string, std::string> waiting;
bool stopped = true, finishing = false;
std::condition_variable wakeUp;

std::mutex passLock;  // held while files are written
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
        stopped = true;
        waiting.clear();
    }
    std::lock_guard lock(passLock);
}

void GameDataSaveHelper::AddData(const std::string& fileName, std::string text) {
    std::lock_guard lock(queueLock);
    if (!stopped) waiting[fileName] = std::move(text);
}

std::unique_lock<std::mutex> GameDataSaveHelper::TakeOver(const std::string& fileName) {
    std::unique_lock pass(passLock);
    std::lock_guard lock(queueLock);
    waiting.erase(fileName);
    return pass;
}

void GameDataSaveHelper::Finish() {
    {
        std::lock_guard lock(queueLock);
        finishing = true;
    }
    wakeUp.notify_all();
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
        if (wakeUp.wait_for(lock, pause, [] { return finishing; })) return;
    }
}

void GameDataSaveHelper::WritePass() {
    std::lock_guard pass(passLock);
    decltype(waiting) taken;
    {
        std::lock_guard lock(queueLock);
        std::swap(taken, waiting);
    }
    for (auto& [fileName, text] : taken) {
        if (SLTools::SaveText(fileName, text, false)) continue;
        // A full disk may have room later: the next pass tries again, unless the record has changed since.
        std::lock_guard lock(queueLock);
        if (!stopped && !waiting.contains(fileName)) waiting[fileName] = text;
    }
}

}  // namespace Game
