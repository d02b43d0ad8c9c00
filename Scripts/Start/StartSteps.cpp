#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Start/GameMgr.h"
#include "Scripts/Start/Window_Start.h"
#include "Scripts/UI/LogoTransition.h"

namespace Game {
namespace {

/// The start window waits for the end of the logo.
void ShowLogo() {
    auto game = GameMgr::Instance();
    game->isLogoTransComplete = false;
    LogoTransition::Create(Tools::GetChannelID() == ChannelID::C_TapTap)->onComplete = {
        game.Get(), [game] { game->isLogoTransComplete = true; }};
}

const bool joined = StartRoad::Join({
    {"LogoTransition.Create", ShowLogo},
    {"Window_Start.Open", [] { Window_Start::Open(); }},
});

}  // namespace
}  // namespace Game
