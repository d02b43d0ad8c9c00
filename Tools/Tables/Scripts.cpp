/*
 * Reads hand-written text files and turns them into rows and texts of the book. Read gathers the
 * lines that matter, each with its place, and hands them to the one reader that fits the form
 * named at the top. The readers for chats and guides collect a row across several lines and add it
 * once the next heading or the end is reached, while friend chats wait until the whole file is
 * read. Most bad lines lead to a complaint with their place, and reading goes on.
 */
#include "Tools/Tables/Scripts.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <map>

namespace Tables {

namespace {

// Talks are shown as they are stored, so their line breaks are real ones.
std::string WithLineBreaks(std::string text) {
    // The search goes on from the line break just put in, which cannot match again.
    for (size_t at = 0; (at = text.find("\\n", at)) != std::string::npos;) text.replace(at, 2, "\n");
    return text;
}

std::string After(const std::string& line, size_t start) {
    return Trimmed(std::string_view(line).substr(start));
}

/// How often each comment of a game must stand in the table so that every fourth one in its live is its own:
/// the live draws evenly from them and the general ones.
size_t TimesToRepeat(size_t own, size_t general) {
    // Own comments should be a third as many as the general ones. With 90 general and 10 own, 90 /
    // 3 / 10 gives 3, so 30 of 120 are the game's own. The result is at least 1, and own must not
    // be 0.
    return std::max<size_t>(1, std::lround(general / 3.0 / own));
}

}  // namespace

void Scripts::Read(const std::filesystem::path& file, const std::string& name) {
    std::ifstream in(file);
    std::string form;
    std::vector<Line> lines;
    int number = 0;
    for (std::string line; std::getline(in, line);) {
        // Skipped lines count too, so that a place names the line as an editor shows it.
        ++number;
        line = Trimmed(line);
        if (line.empty() || line[0] == '#') continue;
        if (form.empty())
            form = line;
        else
            lines.push_back({line, {name, number}});
    }
    // The form "texts" carries its group behind the space, hence the 6. A file that cannot be
    // opened leaves the form empty and ends in the complaint at the bottom.
    if (form.starts_with("texts "))
        ReadTexts(After(form, 6), lines);
    else if (form == "comments")
        ReadComments(lines);
    else if (form == "chats")
        ReadChats(lines);
    else if (form == "friend chats")
        ReadFriendChats(lines);
    else if (form == "guides")
        ReadGuides(lines);
    else if (form == "translations")
        ReadTranslations(lines);
    else
        book.Complain({name, 1}, "the first line names no form of text: " + form);
}

void Scripts::ReadTexts(const std::string& group, const std::vector<Line>& lines) {
    for (const auto& [text, place] : lines) {
        // Only the first bar parts the id from the text; further bars stay in what AddText
        // receives.
        const auto bar = text.find(" | ");
        if (bar == std::string::npos)
            book.Complain(place, "no text for " + text);
        else
            book.AddText(group, Trimmed(text.substr(0, bar)), After(text, bar + 3), place);
    }
}

void Scripts::ReadTranslations(const std::vector<Line>& lines) {
    for (const auto& [text, place] : lines) {
        const auto languages = Split(text, " | ");
        // The first language is the key. On a repeat emplace changes nothing, so the earlier
        // translation stays.
        if (languages.size() != 6)
            book.Complain(place, std::to_string(languages.size()) + " languages instead of 6");
        else if (!book.translations.emplace(languages[0], Book::Translation{languages, place}).second)
            book.Complain(place, "translated twice: " + languages[0]);
    }
}

void Scripts::ReadComments(const std::vector<Line>& lines) {
    std::string game;
    std::map<std::string, std::vector<std::pair<Json, Place>>> normal;  // by game, "" for any
    int number = 1000;
    for (const auto& [text, place] : lines) {
        // A heading sets the game for the lines below it, and a bare "@" goes back to the general
        // comments. The first id after a heading ends in 1001, since the number is raised before
        // use.
        if (text[0] == '@') {
            game = After(text, 1);
            number = 1000;
            continue;
        }
        const auto id = "Comment_" + (game.empty() ? "" : game + "_") + std::to_string(++number);
        // A bad comment starts with its tags in brackets, parted by spaces: "[rude loud] text"
        // gives two tags and the text behind the bracket.
        const bool isBad = text[0] == '[';
        const auto end = isBad ? text.find(']') : std::string::npos;
        const Json tags = isBad ? Json(Split(text.substr(1, end - 1), " ")) : Json::array();
        const auto key = book.AddText("Barrage", id, isBad ? After(text, end + 1) : text, place);
        const Json row{{"ID", id},
                       {"Type", isBad ? "Bad" : "Normal"},
                       {"Tag", tags},
                       {"ContentID", key},
                       {"LiveGameID", game}};
        book.AddRow("LiveBarrageCfgs", row, place);
        if (!isBad) normal[game].emplace_back(row, place);
    }
    // If there are no general comments, this creates an empty list and the count is 0, so nothing
    // gets repeated. The entry is then erased to keep the general comments themselves out of the
    // loop.
    const auto general = normal[""].size();
    normal.erase("");
    for (const auto& [name, own] : normal)
        for (size_t time = 2; time <= TimesToRepeat(own.size(), general); ++time)
            for (auto [row, place] : own) {
                // The row is a copy, so each suffix goes onto the original ID: a count of 3 adds
                // "_2" and "_3" to the row already in the table. ContentID stays the same, so the
                // copies share one text.
                row["ID"] = row["ID"].get<std::string>() + "_" + std::to_string(time);
                book.AddRow("LiveBarrageCfgs", std::move(row), place);
            }
}

void Scripts::ReadChats(const std::vector<Line>& lines) {
    Json chat;
    Place start;
    const auto finish = [&] {
        // The exchange leaves chat null again. That makes the call harmless at the first heading
        // and at the end of a file without chats.
        if (!chat.is_null()) book.AddRow("ChatCfgs", std::exchange(chat, {}), start);
    };
    for (const auto& [text, place] : lines) {
        if (text[0] == '@') {
            finish();
            chat = {{"ID", After(text, 1)}, {"Chats", Json::array()}};
            start = place;
            continue;
        }
        const auto colon = text.find(": ");
        if (chat.is_null() || colon == std::string::npos) {
            book.Complain(place, "neither a chat nor a line of one: " + text);
            continue;
        }
        auto& bubbles = chat["Chats"];
        const auto id = chat["ID"].get<std::string>() + "_" + std::to_string(bubbles.size() + 1);
        const auto languages = Split(std::string_view(text).substr(colon + 2), " | ");
        if (languages.size() != 2 && languages.size() != 7) book.Complain(place, "2 or 7 languages, please");
        Json row{{"ID", id}, {"RoleID", text.substr(0, colon)}};
        size_t column = 0;
        for (const char* language :
             {"Chinese", "English", "German", "Russian", "French", "Japanese", "Korean"}) {
            // With two languages, the columns after English repeat the English text; with seven,
            // each has its own. After a complaint about another number the row is still built: a
            // single text fills all columns.
            const auto use = column < languages.size() ? column : std::min<size_t>(1, languages.size() - 1);
            row[language] = WithLineBreaks(languages[use]);
            ++column;
        }
        book.AddRow("ChatTextCfgs", std::move(row), place);
        bubbles.push_back(id);
    }
    finish();
}

void Scripts::ReadFriendChats(const std::vector<Line>& lines) {
    std::vector<std::pair<Json, Place>> nodes;
    std::map<std::string, std::string> marks;                        // mark → first node behind it
    std::vector<std::tuple<std::string, std::string, Place>> jumps;  // node → mark
    std::vector<std::string> waiting;                                // marks in want of a node
    std::string chat;
    int number = 0;
    size_t last = 0;  // the node that the next line follows, counted from 1; 0 when nothing leads on
    const auto add = [&](const char* speaker, const std::string& text, const Place& place, bool isSpoken) {
        // The very first node bears the chat's own name: there the chat starts.
        const auto id = number++ == 0 ? chat : speaker + chat + "_" + std::to_string(number);
        if (isSpoken) book.AddText("FriendChat", id, text, place);
        nodes.push_back({Json{{"ID", id}, {"Answer", Json::array()}}, place});
        // A line that offers answers gets no direct successor, because the way on leads through
        // the answer that is picked.
        if (last && nodes[last - 1].first["Answer"].empty()) nodes[last - 1].first["NextChatID"] = id;
        // Marks are stored with the chat's name in front, so different chats can use the same
        // mark. Several marks in a row all lead to this node.
        for (const auto& mark : waiting) marks[chat + mark] = id;
        waiting.clear();
        last = nodes.size();
        return nodes.size() - 1;
    };
    for (const auto& [text, place] : lines) {
        const auto said = After(text, 1);
        switch (text[0]) {
            case '@':
                chat = said;
                number = 0;
                last = 0;
                break;
            case ':':
                waiting.push_back(said);
                break;
            case '<':
                add("c_", said, place, true);
                break;
            case '>':
                add("p_", said, place, true);
                break;
            case '+':
            case '-':
                nodes[add("c_", said, place, true)].first["ChatResult"] = text[0] == '+' ? "1" : "2";
                // A result ends its branch, so the next line is not linked to it.
                last = 0;
                break;
            case '*': {
                const auto picture = add("c_", {}, place, false);
                nodes[picture].first["ImageName"] = said;
                break;
            }
            case '?': {
                // The last arrow counts, so the answer's own text may contain one.
                const auto arrow = said.rfind(" -> ");
                if (!last || arrow == std::string::npos) {
                    book.Complain(place, "an answer needs a line to answer and a mark to go to: " + text);
                    break;
                }
                // What the player picks becomes a bubble of the player, which then leads on.
                const auto asked = last;
                // This does not go through add, which would link the answer as the plain next line
                // and hand it the waiting marks. The raised number keeps later ids distinct.
                const auto id = "p_" + chat + "_" + std::to_string(++number);
                book.AddText("FriendChat", id, said.substr(0, arrow), place);
                nodes.push_back({Json{{"ID", id}, {"Answer", Json::array()}}, place});
                // Both sides of the colon are equal because the answer's text and its node go by
                // the same id.
                nodes[asked - 1].first["Answer"].push_back(id + ":" + id);
                jumps.emplace_back(id, chat + said.substr(arrow + 4), place);
                // Staying on the asking line lets several answers in a row attach to it.
                last = asked;
                break;
            }
            case '=':
                // Joins a branch to a marked node, for example to bring two answers back together.
                // What follows starts unlinked and needs a mark of its own to be reached.
                if (last) jumps.emplace_back(nodes[last - 1].first["ID"], chat + said, place);
                last = 0;
                break;
            default:
                book.Complain(place, "cannot read: " + text);
        }
    }
    // Jumps are resolved only now, since a mark may stand further down than the line that leads to
    // it. Without its mark the node gets no NextChatID from the jump.
    for (const auto& [id, mark, place] : jumps) {
        const auto target = marks.find(mark);
        if (target == marks.end()) {
            book.Complain(place, "there is no mark for this answer");
            continue;
        }
        for (auto& [node, at] : nodes)
            if (node["ID"] == id) node["NextChatID"] = target->second;
    }
    // The rows go into the book last, because later lines and the jumps still change nodes made
    // earlier.
    for (auto& [node, place] : nodes) book.AddRow("FriendChatCfgs", std::move(node), place);
}

void Scripts::ReadGuides(const std::vector<Line>& lines) {
    Json step;
    Place start;
    const auto finish = [&] {
        if (!step.is_null()) book.AddRow("GuideCfgs", std::exchange(step, {}), start);
    };
    for (const auto& [text, place] : lines) {
        if (text[0] == '@') {
            finish();
            const auto words = Split(text, " ");
            // The ID is the second word of the heading, so a space must follow the first one;
            // whatever stands behind the ID becomes the note. A heading of one word makes at()
            // throw.
            step = {{"ID", words.at(1)},
                    {"Note", After(text, text.find(words[1]) + words[1].size())},
                    {"LanIDs", Json::array()},
                    {"LanWhiteTextID", Json::array()},
                    {"Values", Json::array()}};
            start = place;
        } else if (!step.is_null() && (text.starts_with("say ") || text.starts_with("hint "))) {
            const bool isHint = text[0] == 'h';
            auto& list = step[isHint ? "LanWhiteTextID" : "LanIDs"];
            const auto key =
                step["ID"].get<std::string>() + (isHint ? "_hint" : "_say") + std::to_string(list.size() + 1);
            const auto words = After(text, isHint ? 5 : 4);
            // A text with a bar is stored under a key made from the step and its position, such as
            // "Intro_say1" for the first one of a step "Intro", and AddText's result is listed.
            // Without a bar the words go into the list as they stand.
            list.push_back(words.find(" | ") == std::string::npos ? words
                                                                  : book.AddText("Guide", key, words, place));
        } else {
            book.Complain(place, "neither a step nor a text of one: " + text);
        }
    }
    finish();
}

}  // namespace Tables
