/*
 * Fills a speech bubble, plays its clips, and tells a waiting listener when it is hidden.
 */
#include "Scripts/Competition/Battle/PKdialog.h"

namespace Game {
FOUND_BY_NAME(PKdialog)

Ref<PKdialog> PKdialog::SetLeftTxt(const std::string& msg) {
    if (msgLeft) msgLeft->SetText(msg);
    return this;
}

Ref<PKdialog> PKdialog::SetRightTxt(const std::string& msg) {
    if (msgRight) msgRight->SetText(msg);
    return this;
}

Ref<PKdialog> PKdialog::Play(std::string_view animName) {
    dialogAnim->Play(animName);
    return this;
}

void PKdialog::Hide() {
    dialogAnim->Play("Void");
    // The delegate is emptied before it is called, so one set during the call survives.
    std::exchange(OnTalkEnd, {})();
    GetNode().SetActive(false);
}

}  // namespace Game
