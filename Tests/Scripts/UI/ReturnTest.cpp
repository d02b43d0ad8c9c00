#include <gtest/gtest.h>

#include "Engine/Draw/Gl.h"
#include "Engine/Draw/Sprite.h"
#include "Engine/Draw/Texture.h"
#include "Engine/Scene/Stage.h"
#include "Scripts/UI/StackPopMgr.h"
#include "Scripts/UI/WindowMgr.h"
#include "Tests/Scripts/PlayedGame.h"
#include "Tools/Screen/Screens.h"

using namespace Game;

namespace {

struct Blank : Engine::PackedPicture {
    using PackedPicture::PackedPicture;
    Engine::Picture Unpack(int copy) const override {
        Engine::Picture picture(Width(copy) + 2 * Gutter, Height(copy) + 2 * Gutter);
        picture.multiplied = true;
        return picture;
    }
};

/// Fills the room for drawings, so that all others have to go.
void LookElsewhere(Engine::Renderer& renderer) {
    auto canvas = Engine::Texture::Blank(64, 64);
    std::vector<std::shared_ptr<Engine::Texture>> others;
    for (int i = 0; i < 5; i++) {
        auto& texture = others.emplace_back(Engine::Texture::From(std::make_shared<Blank>(2000, 2000)));
        Engine::DrawList list;
        list.Clear({.height = 2000, .interfaceUnit = 1, .pixelWidth = 2000, .pixelHeight = 2000});
        list.AddSprite(WholeSprite(*texture, {2000, 2000}), {});
        renderer.DrawInto(*canvas, list);
    }
}

/// What the player sees: unlike a picture that is taken, the screen may show stand-ins.
Engine::Picture Show(Engine::Renderer& renderer, const Engine::DrawList& list) {
    renderer.Refresh();
    renderer.Show(list);
    Engine::Picture seen(renderer.Width(), renderer.Height());
    Engine::gl.ReadPixels(0, 0, seen.width, seen.height, GL_RGBA, GL_UNSIGNED_BYTE, seen.pixels.data());
    return seen;
}

}  // namespace

/// The same moment of a screen, before its drawings gave their room back and right after.
TEST(Return, AScreenWhoseDrawingsWereGivenBackIsThereAtOnce) {
    StartRoad::Take("Rules.Init");
    PlayedGame game;
    StartRoad::Take("GameObserverMgr.Init");
    game.OpenRooms();
    auto& renderer = game.application.GetRenderer();
    const Engine::DrawList& list = game.scene.Get<Engine::Stage>().List();
    for (auto* name :
         {"Window_Main", "Pop_LiveStore", "Pop_Mission", "Pop_GoodsZoom", "Pop_Solo", "Pop_StaffDetail"}) {
        Screens::Open(name);
        for (int frame = 0; frame < 60; frame++) {
            game.player.Wait(::Test::Player::Frame);
            renderer.Show(list);
        }
        // No worker is still at it.
        game.application.TakePicture();
        const Engine::Picture before = Show(renderer, list);
        LookElsewhere(renderer);
        const Engine::Picture after = Show(renderer, list);
        size_t changed = 0;
        for (size_t i = 0; i < before.pixels.size(); i++) {
            auto &a = before.pixels[i], &b = after.pixels[i];
            // By one, where a drawing has another place on the card than before.
            changed += std::max({std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b)}) > 1;
        }
        // The edges of figures may come back a little sharper or softer.
        EXPECT_LT(changed, before.pixels.size() / 100) << name;
        PopMgr::Instance()->CloseAll();
        StackPopMgr::Instance()->CloseAll();
        WindowMgr::Instance()->CloseAll();
    }
}
