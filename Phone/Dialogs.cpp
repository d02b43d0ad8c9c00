/*
 * Keeps the open dialogs in order, the newest last, and lets only that one be pressed. Ids count
 * up from 1 and aren't reused, so 0 can stand for no dialog.
 */
#include "Phone/Dialogs.h"

#include <algorithm>

namespace Phone {

int Dialogs::Show(PendingDialog dialog) {
    dialog.id = ++lastId;
    open.push_back(std::move(dialog));
    return lastId;
}

// Doesn't run onPressed, and an unknown id changes nothing.
void Dialogs::Close(int id) {
    std::erase_if(open, [id](const PendingDialog& dialog) { return dialog.id == id; });
}

PendingDialog* Dialogs::Find(int id) {
    const auto found = std::ranges::find(open, id, &PendingDialog::id);
    return found == open.end() ? nullptr : &*found;
}

bool Dialogs::LeavesGame() const {
    return std::ranges::any_of(open, &PendingDialog::LeavesGame);
}

void Dialogs::Press(size_t button) {
    if (open.empty() || button >= open.back().buttons.size()) return;
    // Taken out before its handler runs, so that the handler can open or close dialogs itself.
    const PendingDialog dialog = std::move(open.back());
    open.pop_back();
    if (dialog.onPressed) dialog.onPressed(button);
}

void Dialogs::Follow(const Paragraph& link) {
    if (!open.empty() && openPage && !link.url.empty()) openPage(std::string(link.url));
}

}  // namespace Phone
