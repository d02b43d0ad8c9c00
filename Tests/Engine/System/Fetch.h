/*
 * Turns the asynchronous Http::Send into a blocking call for tests by running Http::Update until
 * the callback has filled in the answer.
 */
#pragma once
#include <gtest/gtest.h>

#include <chrono>
#include <optional>
#include <thread>

#include "Engine/System/Http.h"

/// Sends a request and runs frames until its answer is there.
inline Engine::Http::Response Fetch(Engine::Http::Request request) {
    std::optional<Engine::Http::Response> answer;
    Engine::Http::Send(std::move(request),
                       [&](const Engine::Http::Response& response) { answer = response; });
    // Send must not call back before it returns; the answer arrives during Update.
    EXPECT_FALSE(answer) << "an answer comes later";
    // Gives up after 10,000 frames.
    for (int frame = 0; frame < 10'000 && !answer; ++frame) {
        Engine::Http::Update();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return answer.value_or(Engine::Http::Response{.error = "the test has waited long enough"});
}
