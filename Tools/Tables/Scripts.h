#pragma once
#include <filesystem>

#include "Tools/Tables/Tables.h"

namespace Tables {

/// The texts and talks that are easier to write as plain text than as rows. The first line of each file names
/// its form: "texts GROUP", "comments", "chats", "friend chats", "guides" or
/// "translations". Languages are separated by " |
/// ".
class Scripts {
public:
    explicit Scripts(Book& book) : book(book) {}
    void Read(const std::filesystem::path& file, const std::string& name);

private:
    struct Line {
        std::string text;
        Place place;
    };

    /// KEY | Chinese | English | …
    void ReadTexts(const std::string& group, const std::vector<Line>& lines);
    /// English | German | Russian | French | Japanese | Korean: for texts written in Chinese and English
    /// alone
    void ReadTranslations(const std::vector<Line>& lines);
    /// @ GAME, or @ alone for comments that fit any game; then one comment a line. Bad ones begin with what
    /// is wrong with them: [Abuse Provoke] text
    void ReadComments(const std::vector<Line>& lines);
    /// @ CHAT, then one line for each bubble: ROLE: text
    void ReadChats(const std::vector<Line>& lines);
    /// @ CHAT, then "< text" said by the friend, "> text" said by the player, "? text -> mark" an answer,
    /// ": mark" a place to go to, "+ text" and "- text" the friend's last words after success and failure,
    /// "* PICTURE" a picture of the friend, "= mark" a jump. Without one, talk flows on over a mark.
    void ReadFriendChats(const std::vector<Line>& lines);
    /// @ STEP note, then "say text" for the guide's lines and "hint text" for the text at the hand; both
    /// may name a text that exists already
    void ReadGuides(const std::vector<Line>& lines);

    Book& book;
};

}  // namespace Tables
