#pragma once
#include <functional>
#include <string>

#include "Program/Session.h"
#include "Tests/Player/Player.h"

/// Plays all that a new player meets, in three sittings that go on with what was saved.
///
/// `begun` runs at the beginning of each sitting, before its first frame; `arrived` at each station, with its
/// name.
void PlayWholeTour(const Session::Options& options,
                   const std::function<void(Engine::Application&, Test::Player&)>& begun,
                   const std::function<void(Test::Player&, const std::string& station)>& arrived);
