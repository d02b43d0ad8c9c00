#include <algorithm>

#include "Scripts/Rules/Live/LiveHelper.h"
#include "Tests/Play/Habits.h"
#include "Tests/Play/Watch.h"

namespace {

using Way = std::vector<const char*>;

const Way GoLive = {"Window_Main/FBtn_Streaming",
                    "Pop_SelectGame/Tab_PC",
                    "Pop_SelectGame/Sol_SelectGameInfo(Clone)",
                    "Pop_StoreGameDetail/UIBtn_Live",
                    "Pop_LivePrepare/UIBtn_StreamingStart",
                    "Pop_LivePrepare/UIBtn_Left",
                    "Pop_LivePrepare/UIBtn_CompositeResultStartLive"},
          Collect = {"Window_Main/FBtn_Streaming", "Pop_LiveRate/UIBtn_Get"};

const Way Others[] = {
    {"Window_Main/FBtn_Guide", "Pop_TutorialMission/_Button", "Pop_LiveStoreBuyEquip/UIBtn_Buy"},
    {"Window_Main/FBtn_Guide", "Pop_TutorialMission/_Button", "Pop_StoreGameDetail/UIBtn_Buy"},
    {"Window_Main/FBtn_Shop", "Pop_LiveStore/Tog_1st", "Pop_LiveStore/UIBtn_Equip",
     "Pop_LiveStoreBuyEquip/UIBtn_Buy"},
    {"Window_Main/FBtn_Shop", "Pop_LiveStore/Tog_2nd", "Pop_LiveStore/UIBtn_GameItem",
     "Pop_StoreGameDetail/UIBtn_Buy"},
    {"Window_Main/FBtn_Task", "Pop_Mission/UIBtn_Get", "Pop_Mission/UIBtn_Get", "Pop_Mission/UIBtn_Get"},
    {"Window_Main/FBtn_Platform", "Pop_Platform/UIBtn_SignPlatform", "Pop_PlatformRanking/UIBtn_Sign"},
    {"Window_Main/FBtn_Platform", "Pop_Platform/UIBtn_PK", "Window_PKGame/UIBtn_AutoBattle"},
};

}  // namespace

void RunErrands::Choose() {
    step = 0;
    waited = leafed = 0;
    if (std::uniform_real_distribution()(random) < 0.2) return;
    const auto status = Game::LiveHelper::GetCurLiveStatus();
    if (status == Game::ELiveStatus::WaiteRate)
        errand = &Collect;
    else if (status == Game::ELiveStatus::None)
        errand = &GoLive;
    else if (std::uniform_real_distribution()(random) < 0.4)
        errand = &Others[std::uniform_int_distribution<size_t>(0, std::size(Others) - 1)(random)];
}

void RunErrands::LeafOn() {
    player.PressAt({0, -150});
    player.MoveTo({0, 150}, 0.3f);
    player.Wait(0.1f);
    player.Release();
}

bool RunErrands::Act() {
    if (!errand && Eyes::TopScreen() == "Window_Main") Choose();
    if (!errand) return false;
    const auto things = Eyes::Things();
    // A step that the game leaves out is left out here, too.
    for (size_t next = step; next < errand->size(); next++) {
        std::vector<const Eyes::Thing*> meant;
        for (auto& thing : things)
            if (thing.name == (*errand)[next]) meant.push_back(&thing);
        if (meant.empty()) continue;
        // What is for sale comes first, then what glows and what is not grey.
        std::ranges::shuffle(meant, random);
        auto rank = [](auto* thing) { return thing->isForSale * 4 + thing->glows * 2 + thing->isReady; };
        auto* best = *std::ranges::max_element(meant, {}, rank);
        constexpr int Pages = 6;
        const bool isShelf = best->name.starts_with("Pop_LiveStore/UIBtn_");
        if (isShelf && !best->isForSale && leafed++ < Pages) return LeafOn(), true;
        step = next + 1;
        waited = 0;
        watch.Tap(*best);
        return true;
    }
    // The next screen may still be on its way.
    constexpr int Patience = 3;
    if (step < errand->size() && ++waited <= Patience) return true;
    errand = nullptr;
    return false;
}
