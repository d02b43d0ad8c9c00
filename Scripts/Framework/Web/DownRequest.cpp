/*
 * Works through a queue of downloads, one at a time. While `request` is not 0, the front job
 * belongs to it; both must change together.
 */
#include "Scripts/Framework/Web/DownRequest.h"

#include <algorithm>

#include "Engine/System/Files.h"
#include "Scripts/Framework/Web/HttpRequest.h"

namespace K_SDK {

std::deque<DownRequest::DownModel> DownRequest::jobs;
Engine::Http::Id DownRequest::request = 0;

void DownRequest::Down(const std::string& url, const std::string& savePath, Delegate<bool> callback) {
    // The second caller's path and callback are dropped.
    if (std::any_of(jobs.begin(), jobs.end(), [&](auto& job) { return job.url == url; })) return;
    jobs.push_back({url, savePath, std::move(callback)});
    if (!request) StartDown();
}

float DownRequest::GetProcess() {
    return Engine::Http::Progress(request);
}

void DownRequest::StopDown() {
    if (!request) return;
    Engine::Http::Abort(std::exchange(request, 0));
    jobs.pop_front();
}

void DownRequest::NextDown() {
    StopDown();
    if (!jobs.empty()) StartDown();
}

void DownRequest::StartDown() {
    // Makes sure the component exists whose Update moves requests on.
    HttpRequest::Instance();
    request = Engine::Http::Send({.url = jobs.front().url}, [](const Engine::Http::Response& response) {
        // A copy, since NextDown removes the front job. The callback runs last, when the queue is
        // consistent again, so it may call Down itself.
        DownModel job = jobs.front();
        bool isSaved = Save(job, response);
        NextDown();
        job.callback(isSaved);
    });
}

bool DownRequest::Save(const DownModel& job, const Engine::Http::Response& response) {
    return response.Ok() &&
           Engine::Guard("DownRequest", [&] { Engine::Files::Write(job.savePath, response.body); });
}

}  // namespace K_SDK
