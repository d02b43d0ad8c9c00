#pragma once
#include <array>

#include "Engine/Motion/Particles.h"
#include "Engine/UI/InputField.h"
#include "Scripts/Start/Group_Choice.h"
#include "Scripts/Start/OpeningWindow.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

class ChangeCharacterSkinCtr;
struct CostumeCfgsItem;

/// Where a new player makes the streamer: sex, eyes, hair, clothes and a name. Nothing is saved before the
/// player has said yes.
class Window_CharacterCreate : public OpeningWindow {
public:
    static Ref<Window_CharacterCreate> Open();

    /// The text, if it is at most that wide, else cut to three less. Chinese characters are two wide.
    static std::string CutStr(int32_t maxLength, const std::string& text);
    /// Whether the name can be taken. The player has been told when it can't.
    bool CheckName();
    /// Saves the streamer and leaves.
    void OnMakeSure();

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;

    /// Puts on what that sex begins with. Eyes that were chosen stay.
    void TakeSexDefaults();
    void OnSexStep(int32_t by);
    void OnCostumeStep(ECostumeType type, int32_t by);
    void RandomName();
    void OnDoneClick();

    /// What can be chosen, and where.
    std::array<std::pair<ECostumeType, Ref<Group_Choice>>, 3> Choices() const {
        return {{{ECostumeType::Eyes, Group_Eyes},
                 {ECostumeType::Hair, Group_Hair},
                 {ECostumeType::Clothes, Group_Clothes}}};
    }

    ESex sex = ESex::Male;
    std::string characterName;
    OrderedMap<ECostumeType, const CostumeCfgsItem*> curCfgsItemD;

    Ref<Group_Choice> Group_Sex, Group_Eyes, Group_Hair, Group_Clothes;
    Ref<Node> KKImg_Male, KKImg_Female;
    Ref<Engine::InputField> Inpt_Name;
    Ref<UIButton> UIBtn_RandomName, UIBtn_Done;
    Ref<ChangeCharacterSkinCtr> changeSkinCtr;
    /// Stars around new clothes.
    Ref<Engine::Particles> Stars;

    DESCRIBE_LATER(Window_CharacterCreate, OpeningWindow)
};

}  // namespace Game
