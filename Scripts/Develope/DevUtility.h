#pragma once
#include <memory>
#include <variant>

#include "Scripts/Develope/DevPannel.h"
#include "Scripts/Framework/Singleton.h"

namespace Engine {
class Texture;
}

namespace Develope {

/// Switches for whoever tries something out.
class DevelopeGameSettings : public MonoSingleton<DevelopeGameSettings> {
public:
    /// Each press logs what it hits.
    bool _showRaycastTargetUI = false;
    bool _showRaycastTarget = false, _usingThreadingClone = true, _showFPS = false;
    bool _isFlyingGameGodMode = false, _autoFishingMode = false, _stickGodMode = false,
         _jumpingGameGodMode = false, _isMOBAGameGod = false, _isMOBAGameTacticsGod = false;
    float _overwriteMOBALadderDegreeRelease = -1;
    int32_t _MOBAForceQTE = -1;

    DESCRIBE(DevelopeGameSettings, Component)
};

/// Fields of the panel that are bound to a value.
struct DevUtility {
    /// The monostate is no value.
    using Value =
        std::variant<std::monostate, int32_t, int64_t, float, std::string, std::vector<std::string>>;

    static std::string GetFieldShowString(const Value& value);
    /// Reads the text as a value of the same type. False, and no value, when it is none.
    static bool GetFieldObject(const Value& value, const std::string& input, Value& converted);

    static std::shared_ptr<Engine::Texture> CreateTexture(int x, int y, Color color);
};

/// How a page is written, in one line.
struct Dev2UITester {
    static void StartTest();
};

/// They mark nodes of test scenes.
class DebugUILine : public Component {
    DESCRIBE(DebugUILine, Component)
};
class DevAddButton : public Component {
    DESCRIBE(DevAddButton, Component)
};

}  // namespace Develope
