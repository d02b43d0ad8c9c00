/*
 * Walks through popups by fixed taps and tells of the stops through arrived. One walk hears a
 * dialog out, picks the first answer and hears the reply; the other runs through a table of button
 * paths and clears the screen after each entry.
 */
#include "Scripts/UI/PopMgr.h"
#include "Tests/Tour/Road.h"
#include "Tools/Screen/Belongings.h"

// What the guides pass by: the door, and the buttons that nobody points at.

void Road::AnswerTheDoor() {
    auto listen = [&](const char* station) {
        player.Wait(0.8f);
        // Taps the dialog on every 0.4 seconds for as long as it is in sight, however many lines
        // it has. The exchange empties station, so its name is reported at the first line and not
        // again; a null station reports nothing.
        for (; player.Sees("StackPop_Dialog"); player.Wait(0.4f)) {
            if (station) arrived(std::exchange(station, nullptr));
            player.TapAt({0, -200});
        }
        player.Wait(0.5f);
    };
    player.Tap("FBtn_RandomEvent");
    listen("somebody is at the door");
    arrived("what to do about it");
    player.Tap("Group_RandomEvent/UIBtn_Option1");
    listen(nullptr);
    arrived("how it went");
    player.Tap("Group_RandomEvent/UIBtn_Close");
    player.Wait(1);
}

void Road::LookBehindTheButtons() {
    Belongings{.things = {"coin:20000", "fans:3000"}}.Give();
    const struct {
        const char* station;
        std::vector<const char*> taps;
    } visits[] = {
        {"missions of today", {"FBtn_Task"}},
        {"feats", {"FBtn_Task", "Pop_Mission/Tog_2nd"}},
        {"no special mission", {"FBtn_Task", "Pop_Mission/Tog_3rd"}},
        {"another name", {"FBtn_Character", "Pop_CharacterInfo/UIBtn_ChangeName"}},
        {"other clothes", {"FBtn_Character", "Pop_CharacterInfo/UIBtn_Dress"}},
        {"the ranking", {"FBtn_Platform"}},
        {"a better vehicle", {"FBtn_Interact", "_BtnUpBtn"}},
        {"double income", {"FBtn_Double"}},
        {"a game to play live", {"FBtn_Streaming"}},
    };
    for (auto& visit : visits) {
        for (auto* button : visit.taps) {
            player.Tap(button);
            player.Wait(0.5f);
        }
        arrived(visit.station);
        // The next visit starts from a button of the room again, even where this one went two taps
        // deep.
        Game::PopMgr::Instance()->CloseAll();
        player.Wait(0.3f);
    }
}
