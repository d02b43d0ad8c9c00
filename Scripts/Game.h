#pragma once
#include "Engine/Core/Delegate.h"
#include "Engine/Core/Format.h"
#include "Engine/Core/Log.h"
#include "Engine/Core/OrderedMap.h"
#include "Engine/Core/Random.h"
#include "Engine/Core/Ref.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Routine.h"
#include "Engine/Scene/Scene.h"

// What all code of the game leans on, by its short name.

/// The layer between the game and its services: clocks, files, requests, workers, the device.
namespace K_SDK {}

namespace Game {

using Engine::Color;
using Engine::Component;
using Engine::Delegate;
using Engine::Event;
using Engine::Format;
using Engine::FromText;
using Engine::Node;
using Engine::Object;
using Engine::OrderedMap;
using Engine::Plain;
using Engine::Rect;
using Engine::Ref;
using Engine::SeededRandom;
using Engine::ToText;
using Engine::Vec2;
using Engine::Vec3;

using Engine::EndOfFrame;
using Engine::NextFixedStep;
using Engine::NextFrame;
using Engine::RealSeconds;
using Engine::Routine;
using Engine::RoutineHandle;
using Engine::Seconds;
using Engine::Until;

namespace Random = Engine::Random;

// A name of the game hides the same name of the service layer, which then needs its prefix.
using namespace K_SDK;

/// Seconds of game time since the start. Stands still in the background.
inline float GameTime() {
    return Engine::Scene::Exists() ? float(Engine::Scene::Current().Time().now) : 0;
}

}  // namespace Game

namespace K_SDK {
using namespace Game;
}
