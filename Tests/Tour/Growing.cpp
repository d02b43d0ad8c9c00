#include "Scripts/Studio/Training/Pop_SmallGameStudio.h"
#include "Scripts/UI/PopMgr.h"
#include "Tests/Tour/Road.h"
#include "Tools/Screen/Belongings.h"

// The streamer grows, and so does the staff.

void Road::RaiseASkill() {
    Belongings{.things = {"ButtonCondition_1002", "Potential:200"}}.Give();
    player.Tap("FBtn_Character");
    player.Wait(0.5f);
    arrived("the streamer's card");
    player.Tap("Mobile/UIBtn_UpLevel");
    player.Wait(0.5f);
    player.Tap("Pop_CharacterUpPropLevel/UIBtn_UpLevel");
    player.Wait(0.3f);
    arrived("a skill gets better");
    player.Tap("Pop_CharacterUpPropLevel/UIBtn_Close");
    player.Tap("Pop_CharacterInfo/UIBtn_Close");
    player.WaitUntilGone("Pop_CharacterInfo");
}

void Road::TrainTheStaff() {
    player.Tap("FBtn_Left");
    player.Wait(1);
    player.Tap("FBtn_TaskAlloc");
    player.Wait(0.5f);
    arrived("a training is offered");
    player.Tap("Pop_StaffTrain/_Btn");
    player.WaitFor("Pop_SmallGameStudio");
    player.Wait(2);

    auto cards = Game::PopMgr::Instance()->Find<Game::Pop_SmallGameStudio>()->_StudioCards;
    int pairs = 0;
    for (size_t i = 0; i < cards.size(); i++)
        for (size_t j = i + 1; j < cards.size(); j++) {
            if (cards[i]->ID_cfg != cards[j]->ID_cfg) continue;
            player.Tap("Card_" + std::to_string(i));
            player.Tap("Card_" + std::to_string(j));
            player.Wait(0.7f);
            if (++pairs == 2) arrived("a pair of cards");
        }
    player.WaitFor("Pop_SmallGameStudioResult");
    player.Wait(1.5f);
    arrived("three chests");
    player.Tap("Pop_SmallGameStudioResult/UIBtn_Get");
    player.WaitUntilGone("Pop_SmallGameStudio");
    player.Wait(2);
    player.Tap("FBtn_Right");
    player.Wait(1);
}
