#pragma once
#include <deque>
#include <string>

#include "Engine/System/Http.h"
#include "Scripts/Game.h"

namespace K_SDK {

/// Downloads files, one after the other.
class DownRequest {
public:
    /// Puts the file at `savePath`, then says whether it is there. An address that waits already is not
    /// taken twice.
    static void Down(const std::string& url, const std::string& savePath, Delegate<bool> callback);
    /// How much of the current file is here, 0 to 1; 0 when there is none.
    static float GetProcess();
    /// Gives up the current download, without an answer. The next begins when one is asked for.
    static void StopDown();
    /// The same, and begins the next at once.
    static void NextDown();

private:
    struct DownModel {
        std::string url, savePath;
        Delegate<bool> callback;
    };

    static void StartDown();
    static bool Save(const DownModel& job, const Engine::Http::Response& response);

    /// The first is being downloaded.
    static std::deque<DownModel> jobs;
    static Engine::Http::Id request;
};

}  // namespace K_SDK
