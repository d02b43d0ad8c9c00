#pragma once
#include "Engine/Motion/Figure.h"
#include "Scripts/GameView/Streamer/StateMachine.h"

namespace Game {

/// Someone does one thing: the figure strikes the pose that belongs to it, until told otherwise.
class CharacterState : public IState {
public:
    CharacterState(EBaseCharacterState id, Ref<Engine::Figure> figure) : id(id), figure(figure) {}

    uint32_t GetStateID() const override { return uint32_t(id); }
    void OnEnter(StateMachine& machine, IState* prevState, const std::any& param1,
                 const std::any& param2) override;
    void OnLeave(IState*, const std::any&, const std::any&) override {}

protected:
    /// Seconds of the game that this frame takes.
    float Passed() const { return figure->GetScene().Time().delta; }

    const EBaseCharacterState id;

private:
    Ref<Engine::Figure> figure;
};

/// People who do what others tell them. Only talking and silence, and the two songs, take turns by
/// themselves.
class CharacterFSM : public BaseFSM {
protected:
    using enum EBaseCharacterState;
    explicit CharacterFSM(std::vector<EBaseCharacterState> known) : known(std::move(known)) {}
    void Created() override;

private:
    std::vector<EBaseCharacterState> known;

    DESCRIBE(CharacterFSM, BaseFSM)
};

/// Duellists, and the player's piece on the board of an outing.
class LiveCharacterFSM : public CharacterFSM {
public:
    LiveCharacterFSM()
        : CharacterFSM({LiveCharacter_IdleNoBlinkState, Idle, LiveTalk, LiveNoTalk, Walk, WalkHold}) {}

    DESCRIBE(LiveCharacterFSM, CharacterFSM)
};

/// The staff, at their desks and wherever they help.
class StudioCharacterFSM : public CharacterFSM {
public:
    StudioCharacterFSM() : CharacterFSM({Idle, LiveTalk, LiveNoTalk, Walk, WalkHold}) {}

    DESCRIBE(StudioCharacterFSM, CharacterFSM)
};

/// Who sings in the singing game.
class LiveSingingCharacterFSM : public CharacterFSM {
public:
    LiveSingingCharacterFSM()
        : CharacterFSM({Idle, LiveSingingCharacter_Sing1, LiveSingingCharacter_Sing2}) {}

    DESCRIBE(LiveSingingCharacterFSM, CharacterFSM)
};

}  // namespace Game
