#pragma once
#include <deque>
#include <functional>
#include <string>
#include <vector>

namespace Phone {

/// One piece of a page or dialog.
struct Paragraph {
    enum class Kind { Heading, Text, Item, Link } kind = Kind::Text;
    std::string text;
    std::string url = {};  ///< where a link leads
};

/// Something that the phone itself shows above the game until it is answered.
struct PendingDialog {
    enum class Kind { Alert, Privacy, Progress, Web, Login, Payment, Settings, Ad };

    Kind kind = Kind::Alert;
    std::string title;
    std::vector<Paragraph> text;
    std::vector<std::string> buttons;
    /// The template of an ad.
    std::string look = {};
    /// Seconds until it ends by itself, for one that plays; 0 for one that stays.
    double secondsLeft = 0;
    /// The place of the button that the back key presses; -1 when it does nothing.
    int backButton = -1;
    /// Called with the button's place. The dialog is closed by then.
    std::function<void(size_t button)> onPressed;
    int id = 0;  ///< given when it is shown

    /// Some lie over the game; the others are another program, for which the player leaves it.
    bool LeavesGame() const { return kind >= Kind::Login; }
};

/// The phone's own dialogs, the latest on top. While there is one, no touch reaches the game.
/// Whoever draws them reads All and reports what is pressed.
class Dialogs {
public:
    int Show(PendingDialog dialog);
    /// Does nothing when it is closed already.
    void Close(int id);
    PendingDialog* Find(int id);

    const std::deque<PendingDialog>& All() const { return open; }
    bool Empty() const { return open.empty(); }
    const PendingDialog* Top() const { return open.empty() ? nullptr : &open.back(); }
    /// Whether the player has left the game for one of them.
    bool LeavesGame() const;

    /// A button of the top dialog was pressed.
    void Press(size_t button);
    /// A link of the top dialog was pressed: its page opens.
    void Follow(const Paragraph& link);

    /// Opens a page; set by the phone.
    std::function<void(const std::string& url)> openPage;

private:
    std::deque<PendingDialog> open;
    int lastId = 0;
};

}  // namespace Phone
