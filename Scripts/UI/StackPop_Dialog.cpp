/*
 * Plays a chat line by line. Open looks up the row and plays the start clip, IsStart types the
 * first line, and a tap on next either completes the typing or plays the clip that leads to
 * TypeWords. When no line is left, or on skip, the exit clip plays. chatIndex moves on as soon as
 * a line begins, so the line on screen is chatIndex - 1.
 */
#include "Scripts/UI/StackPop_Dialog.h"

#include "Engine/Motion/Animator.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/LanguageCfgs.h"
#include "Scripts/Tables/People/ChatCfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/MAudioMgr.h"

namespace Game {
FOUND_BY_NAME(StackPop_Dialog)

DESCRIBED(StackPop_Dialog, StackPopBase, UIBtn_Skip, UIBtn_Next, Tran_Character_Painting,
          Tran_Character_Inscene, Tran_Character_Guide, SK_Character, KKImg_Character_Shadow, KKImg_Character,
          KKImg_SmallCharacter, KKTxt_Content, KKTxt_Name, anim, changeCharacterSkinCtr, nextMark)

constexpr const char* Player = "Role_Player";
constexpr const char* TypingSound = "SoundEffect_DialogText";

Ref<StackPop_Dialog> StackPop_Dialog::Open() {
    return StackPopMgr::Instance()->Open<StackPop_Dialog>();
}

void StackPop_Dialog::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Next, {this, &StackPop_Dialog::OnUIBtn_NextClick});
    ExtendMethods::SetOnClick(UIBtn_Skip, {this, &StackPop_Dialog::OnUIBtn_SkipClick});
}

void StackPop_Dialog::Open(const OpenData& data) {
    // Instances are used again, so typing and its sound from an earlier open must stop before the
    // state is reset.
    EndTyping();
    PlayAnim("Dialog_Animation_Start");
    // Without such a record chatId keeps its value, so an instance that is opened again takes up
    // its former chat.
    if (auto* args = std::any_cast<Common_StringArgs>(&data)) chatId = args->msg;
    chatIndex = 0;
    isStart = isInChange = false;
    perWordShowSpeed = 0.1f;
    isShowSkip = true;
    cfg = chatId.empty() ? nullptr : GameDataMgr::ChatCfgs->GetConfig(chatId);
    KKTxt_Content->SetText("");
    // No row for the id and a row without lines both count as ended, so the exit clip plays at
    // once in place of the start clip.
    if (CheckChatIsEnd()) PlayAnim("Dialog_Animation_Exit");
}

// Also for another language: the line that shows is the one before the next.
void StackPop_Dialog::RefreshUI(const OpenData&) {
    // Before the first line chatIndex is 0 and the clamp gives 0, so the first speaker already
    // shows while the dialogue comes in. Once the third line has begun, chatIndex is 3 and index 2
    // is refreshed. Only the speaker is shown anew, the typed text stays.
    ShowSpeaker(std::max(chatIndex - 1, 0));
}

void StackPop_Dialog::Disabled() {
    StackPopBase::Disabled();
    // Without this the typing sound would go on looping after the pop is hidden.
    EndTyping();
}

void StackPop_Dialog::PlayAnim(std::string_view state) {
    anim->Play(state);
}

bool StackPop_Dialog::CheckChatIsEnd() const {
    // With three lines this turns true when chatIndex reaches 3, which is when the third line
    // begins to type, not when it has been read.
    return !cfg || chatIndex >= int32_t(cfg->Chats.size());
}

const ChatTextCfgsItem* StackPop_Dialog::GetChatTextCfgsItem(int32_t index) const {
    // Callers pass chatIndex and chatIndex - 1 unchecked and rely on null for an index outside the
    // chat.
    if (!cfg || index < 0 || index >= int32_t(cfg->Chats.size())) return nullptr;
    const std::string& id = cfg->Chats[size_t(index)];
    return id.empty() ? nullptr : GameDataMgr::ChatTextCfgs->GetConfig(id);
}

// ---- lines

void StackPop_Dialog::IsStart() {
    isStart = true;
    TypeWords();
}

void StackPop_Dialog::TypeWords() {
    // Ends the former line first, so that two tweens never reveal characters in the same text.
    EndTyping();
    isInChange = false;
    KKTxt_Content->SetText("");
    ShowSpeaker(chatIndex);
    // A line without a text is waited for like any other.
    const ChatTextCfgsItem* line = GetChatTextCfgsItem(chatIndex++);
    // chatIndex is already past this line and EndTyping has left nextMark on, so the next tap
    // simply moves on.
    if (!line) return;
    // The result is kept so that EndTyping stops the loop only if this call started it.
    isTypeSound = MAudioMgr::Instance()->PlaySoundLoop(TypingSound);
    KKTxt_Content->SetText(line->GetText());
    // The whole text is set at once and then hidden; the tween only raises the number of visible
    // characters. At 0.1 seconds each, 20 characters take 2 seconds.
    KKTxt_Content->ShowCharacters(0);
    isTypeWord = true;
    nextMark->SetActive(false);
    typing = Engine::Tween::Typing(*KKTxt_Content, perWordShowSpeed)
                 .OnComplete({this, &StackPop_Dialog::EndTyping});
}

// Whatever ends it: the sound that it started ends as well.
void StackPop_Dialog::EndTyping() {
    typing.Kill();
    isTypeWord = false;
    nextMark->SetActive(true);
    // The flag is cleared as it is read, so repeated calls, as from Open and then TypeWords, stop
    // the sound once for each start.
    if (std::exchange(isTypeSound, false)) MAudioMgr::Instance()->StopSoundLoop(TypingSound);
}

void StackPop_Dialog::OnUIBtn_NextClick() {
    // Taps count for nothing until IsStart, after a skip, and while a change clip runs. TypeWords
    // lifts isInChange again, so a clip played below must lead there.
    if (!isStart || isInChange) return;
    // The first tap during typing only completes the line; it takes another one to go on.
    if (isTypeWord) return typing.Complete();
    if (CheckChatIsEnd()) return PlayAnim("Dialog_Animation_Exit");
    isInChange = true;
    auto *shown = GetChatTextCfgsItem(chatIndex - 1), *next = GetChatTextCfgsItem(chatIndex);
    // A next line without a text counts as the same speaker, a shown line without one as a change.
    // With the roles A, A, B, chatIndex 1 compares A with A and plays Next, chatIndex 2 compares A
    // with B and plays ChangeSpeaker.
    bool sameSpeaker = shown && (!next || shown->RoleID == next->RoleID);
    PlayAnim(sameSpeaker ? "Dialog_Animation_Next" : "Dialog_Animation_ChangeSpeaker");
}

void StackPop_Dialog::OnUIBtn_SkipClick() {
    if (isTypeWord) typing.Complete();
    // Makes OnUIBtn_NextClick ignore taps while the exit clip runs.
    isStart = false;
    PlayAnim("Dialog_Animation_Exit");
}

Ref<StackPop_Dialog> StackPop_Dialog::SetIsShowSkip(bool shown) {
    isShowSkip = shown;
    RefreshSkip();
    return this;
}

void StackPop_Dialog::RefreshSkip() {
    // isShowSkip is only the opener's wish; with no line left to skip the button stays hidden
    // regardless.
    UIBtn_Skip->GetNode().SetActive(isShowSkip && !CheckChatIsEnd());
}

// ---- who speaks

void StackPop_Dialog::ShowSpeaker(int32_t index) {
    // Done before the early returns, so that the button is right even for a line without a text.
    RefreshSkip();
    const ChatTextCfgsItem* line = GetChatTextCfgsItem(index);
    // The speaker of the line before stays on screen.
    if (!line) return;
    const RoleCfgsItem* role = GameDataMgr::RoleCfgs->GetConfig(line->RoleID);
    if (!role) {
        KKTxt_Name->SetText("");
        return Show(Looks::None);
    }
    bool isPlayer = line->RoleID == Player;
    KKTxt_Name->SetText(isPlayer ? GameDataMgr::_CharacterUserData->Name
                                 : ExtendMethods::_ToLanguage(role->NameID));
    Looks looks = LooksOf(line->RoleID, *role);
    Show(looks);
    auto drawing = [](const std::string& name) {
        return AssetBundleMgr::Instance().LoadAsset<Engine::Sprite>(ABNames::charactericon, name);
    };
    if (looks == Looks::Painting) {
        KKImg_Character->SetSprite(drawing(role->PaintingRes));
        KKImg_Character_Shadow->SetSprite(KKImg_Character->GetSprite());
    } else if (looks == Looks::Dressed) {
        // A copy, so that the insertion below leaves the role's row and the player's own data
        // untouched.
        std::vector<std::string> costumes =
            isPlayer ? GameDataMgr::_CharacterDressUserData->GetNowDressSkinId() : role->CostumeID;
        // All speakers share a figure: the wings of the last one come off.
        if (auto* noWings = GameDataMgr::CostumeCfgs->GetNoWingData())
            costumes.insert(costumes.begin(), noWings->ID);
        // The entry without wings stands in front, so the speaker's own costumes come after it in
        // the list.
        changeCharacterSkinCtr->Equip(costumes);
    } else if (looks == Looks::Icon) {
        KKImg_SmallCharacter->SetSprite(drawing(role->IconRes));
    }
}

StackPop_Dialog::Looks StackPop_Dialog::LooksOf(const std::string& roleId, const RoleCfgsItem& role) const {
    // The order decides when several looks would fit. The player is dressed even if the row has a
    // painting; for others a painting goes before costumes and costumes before an icon. A role
    // with both PaintingRes and CostumeID is therefore shown as Painting.
    if (roleId.starts_with("Guide_Player")) return Looks::Guide;
    if (roleId == Player) return Looks::Dressed;
    if (!role.PaintingRes.empty()) return Looks::Painting;
    if (!role.CostumeID.empty()) return Looks::Dressed;
    return role.IconRes.empty() ? Looks::None : Looks::Icon;
}

void StackPop_Dialog::Show(Looks looks) {
    Tran_Character_Guide->SetActive(looks == Looks::Guide);
    Tran_Character_Painting->SetActive(looks == Looks::Painting);
    // Dressed and Icon share this parent, and the two lines below choose between them.
    Tran_Character_Inscene->SetActive(looks == Looks::Dressed || looks == Looks::Icon);
    SK_Character->SetActive(looks == Looks::Dressed);
    KKImg_SmallCharacter->GetNode().SetActive(looks == Looks::Icon);
}

}  // namespace Game
