/*
 * Turns values of a few types into text and back, for fields of the panel. GetFieldShowString
 * writes a value; GetFieldObject uses the type of an existing value to decide how input is read. A
 * small sample of adding a button by path stands at the end.
 */
#include "Scripts/Develope/DevUtility.h"

#include "Engine/Core/ParseNumber.h"
#include "Engine/Draw/Picture.h"
#include "Engine/Draw/Texture.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/SceneMethods.h"

namespace Develope {
FOUND_BY_NAME(DebugUILine)
FOUND_BY_NAME(DevAddButton)

namespace {

using Value = DevUtility::Value;
using Texts = std::vector<std::string>;

}  // namespace

std::string DevUtility::GetFieldShowString(const Value& value) {
    // Lists are joined with the same comma that GetFieldObject splits at, so an entry that
    // contains a comma comes back as two.
    if (auto* texts = std::get_if<Texts>(&value)) return ExtendMethods::GetString(*texts, ',');
    auto show = [](auto& plain) -> std::string {
        // Types without a ToText give an empty text instead of failing to compile.
        if constexpr (requires { ToText(plain); })
            return ToText(plain);
        else
            return "";
    };
    return std::visit(show, value);
}

bool DevUtility::GetFieldObject(const Value& value, const std::string& input, Value& converted) {
    // Cleared first, so that a failed reading leaves no old result. The two values must be
    // different objects, or this would wipe the type that is asked for below.
    converted = {};
    auto read = [&](auto number) {
        if (auto given = Engine::ParseNumber<decltype(number)>(input)) converted = *given;
    };
    // Numbers must parse as their own type, and a string takes any input. A list needs as many
    // parts as it has now: for two entries "x,y" is accepted, while "x" is logged and refused.
    if (value.index() == 0)
        Log::e("GetFieldObject 传入对象为空");
    else if (auto* whole = std::get_if<int32_t>(&value))
        read(*whole);
    else if (auto* large = std::get_if<int64_t>(&value))
        read(*large);
    else if (auto* real = std::get_if<float>(&value))
        read(*real);
    else if (std::holds_alternative<std::string>(value))
        converted = input;
    else if (Texts parts = EngineExtensions::Split_Regex(input, ",");
             parts.size() == std::get<Texts>(value).size())
        converted = std::move(parts);
    else
        Log::e(Format("多参数需用逗号分隔，当前输入参数{0}不等于{1}", parts.size(),
                      std::get<Texts>(value).size()));
    return converted.index() != 0;
}

std::shared_ptr<Engine::Texture> DevUtility::CreateTexture(int x, int y, Color color) {
    return Engine::Texture::From(Engine::Picture(x, y, Engine::ToRgba(color)));
}

void Dev2UITester::StartTest() {
    // Makes three nested panels. The two named "1" do not clash, because names are looked up only
    // within one panel.
    DevViewMaker::AddContent("你好/1/1", std::make_shared<DevButtonDelegate>("a", Delegate<>()));
}

}  // namespace Develope
