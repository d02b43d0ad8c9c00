/*
 * Puts the templates of the opened bundles into a running game, apart from a few named exceptions,
 * and expects no unanswered clip event, no label without text and no logged warning. A second test
 * gives TemplateChecks a template that is broken on purpose and compares the whole list of
 * complaints. The two helpers return lists instead of flags, so a failed comparison with an empty
 * list prints what is at fault.
 */
#include <gmock/gmock.h>

#include "Engine/Core/Methods.h"
#include "Engine/Motion/Animator.h"
#include "Engine/Scene/Template.h"
#include "Scripts/Tables/LanguageMgr.h"
#include "Scripts/UI/Controls/LanguageTextComponent.h"
#include "Scripts/UI/PopBase.h"
#include "Tests/Scripts/PlayedGame.h"
#include "Tools/Templates/TemplateChecks.h"

namespace Game {
namespace {

using Engine::Bundle;

/// The clip events below the node that nobody beside the animator answers.
std::vector<std::string> UnheardEvents(Node& node) {
    std::vector<std::string> unheard;
    for (auto* animator : node.GetAllBelow<Engine::Animator>(true))
        for (auto& clip : animator->AllClips())
            for (auto& event : clip->events) {
                // Only components on the animator's own node count, not those on its parents or
                // children. A component whose type FindType does not know cannot answer an event.
                bool heard = false;
                for (auto& component : animator->GetNode().Components())
                    if (auto* type = Engine::FindType(typeid(*component)))
                        heard |= Engine::FindMethod(*type, event.method) != nullptr;
                if (!heard) unheard.push_back(clip->name + ": " + event.method);
            }
    return unheard;
}

/// The language keys below the node that have no text.
std::vector<std::string> UnknownTexts(Node& node) {
    std::vector<std::string> unknown;
    for (auto* label : node.GetAllBelow<LanguageTextComponent>(true)) {
        const std::string& key = label->LanguageID();
        // GetText giving back the key itself is taken as the sign that it has no text. Labels
        // without a key are left out.
        if (!key.empty() && LanguageMgr::Instance().GetText(key) == key) unknown.push_back(key);
    }
    return unknown;
}

// Each component, field, drawing and node that a template or its clips name exists, and each clip event has
// its method, each label its text.
TEST(Templates, FitTogether) {
    PlayedGame screen;
    std::vector<std::string> warnings;
    // Held in a variable because the same delegate has to be given to Remove at the end. It
    // captures warnings by reference, so it must not stay registered after this test returns.
    Delegate<const Engine::LogLine&> keep = [&](const Engine::LogLine& line) {
        if (line.kind == Engine::LogKind::Warning) warnings.push_back(line.text);
    };
    Engine::OnLogLine().Add(keep);
    LanguageMgr::Instance().Init();
    int count = 0;
    // The loop runs over a copy of the list, so it stays valid even if the list of opened bundles
    // changes while templates load.
    for (Bundle* bundle : std::vector(Bundle::Opened()))
        for (auto name : bundle->Names("template")) {
            auto form = bundle->Load<Engine::Template>(name);
            // The interface's root is there already, and the scenes would start the game or its services.
            if (name == "UIRoot" || name == "MainScene" || name.starts_with("SdkTest")) continue;
            Node& made = form->Instantiate(*UIMgr::Instance->m_PopContent);
            // One frame passes before the checks, so that warnings from the first frame are also
            // charged to this template.
            screen.player.Wait(::Test::Player::Frame);
            EXPECT_EQ(UnheardEvents(made), std::vector<std::string>()) << name;
            EXPECT_EQ(UnknownTexts(made), std::vector<std::string>()) << name;
            made.Destroy();
            // The exchange empties the list, so the next template starts with none. It comes after
            // Destroy to catch warnings logged by that call too.
            EXPECT_EQ(std::exchange(warnings, {}), std::vector<std::string>()) << name;
            count++;
        }
    Engine::OnLogLine().Remove(keep);
    // Without this the test would also pass if no bundle were open and the loop never ran.
    EXPECT_GT(count, 10);
}

// Has one field that no node of the template below fills, and one method that its clip names in
// vain: the animator sits on the child node, while OnPaid belongs to the root. That one mismatch
// gives two complaints, one from each side.
struct Pop_Faulty : PopBase {
    Ref<KKText> KKTxt_Price;
    void OnPaid() {}
    DESCRIBE(Pop_Faulty, PopBase, KKTxt_Price)
    METHODS(Pop_Faulty, OnPaid)
};
FOUND_BY_NAME(Pop_Faulty)

// What the build tells of them, each with its line.
TEST(Templates, FaultsAreNamed) {
    GameScreen screen{{ABNames::gamedatas, ABNames::sounds}};
    screen.AddTemplates({{"Pop_Faulty", R"(<Node name="Pop_Faulty" is="Pop_Faulty">
  <Use template="Button_Primary" text="Common_Button_1001"/>
  <Node is="Animator MAudioPlayer"
        states="Pop_Faulty" m_ClipName="Never_Heard"/>
  <Use template="Button_Primary" text="Never_Written"><Set node="Nobody"/></Use>
</Node>)"},
                         {"Pop_Faulty.animator", R"({"clips": {"Pay": {"length": 1,
    "curves": {"Coin:scale": [[0, 1]]},
    "events": [[0, "PlayTargetSound", "Never_Played"], [1, "OnPaid"]]}}})"}});
    TemplateChecks checks;
    auto form = AssetBundleMgr::Instance().LoadAsset<Engine::Template>("test", "Pop_Faulty");
    // The list must match completely, in whatever order: a complaint too many fails as well. The
    // single curve Coin:scale is reported twice, once for x and once for y.
    EXPECT_THAT(checks.Check(*form),
                testing::UnorderedElementsAre(
                    "Pop_Faulty.xml:1: no node fills KKTxt_Price of Pop_Faulty",
                    "Pop_Faulty.xml:1: Pop_Faulty waits for OnPaid, which no clip calls",
                    "Pop_Faulty.xml:3: no sound Never_Heard", "Pop_Faulty.xml:5: no node Nobody",
                    "Pop_Faulty.xml: no text Never_Written",
                    "Pop_Faulty.animator.json: clip Pay finds no Coin:scale.x in Node",
                    "Pop_Faulty.animator.json: clip Pay finds no Coin:scale.y in Node",
                    "Pop_Faulty.animator.json: clip Pay: no sound Never_Played",
                    "Pop_Faulty.animator.json: clip Pay: nobody on Node hears OnPaid"));
}

}  // namespace
}  // namespace Game
