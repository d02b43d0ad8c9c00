/*
 * Turns marked-up text into letters that each point at a format. Reader walks through the text
 * once: a tag changes the current format or adds an icon, all else becomes letters. Formats are
 * only appended and the newest is the current one, so each letter takes the last index of its
 * time. The stack of open tags says which format returns when one closes.
 */
#include "Engine/Draw/Markup.h"

#include <unicode/utf8.h>

#include <algorithm>
#include <charconv>

#include "Engine/Core/ParseColor.h"
#include "Engine/Core/ParseNumber.h"

namespace Engine {
namespace {

struct Tag {
    std::string name, value;
    bool closing = false;
};

/// Splits what stands between < and >: "color=#ff0000", "/b", "sprite name=Coin", "sprite=Coin/".
Tag ReadTag(std::string_view inside) {
    Tag tag;
    if (inside.starts_with('/')) {
        tag.closing = true;
        inside.remove_prefix(1);
    }
    size_t end = std::min(inside.find_first_of(" ="), inside.size());
    for (char c : inside.substr(0, end)) tag.name += char(c >= 'A' && c <= 'Z' ? c + 32 : c);
    if (size_t equals = inside.find('='); equals != inside.npos)
        tag.value = Trim(inside.substr(equals + 1), " \"'/");
    return tag;
}

class Reader {
public:
    Reader(const Markup::Format& start, bool rich) : rich(rich), open{{"", start}} { read.formats = {start}; }

    Markup Read(std::string_view text) {
        // No letter takes less than a byte, so the list never has to grow.
        read.letters.reserve(text.size());
        for (size_t at = 0; at < text.size();) {
            if (size_t length = rich && text[at] == '<' ? TakeTag(text.substr(at)) : 0) {
                at += length;
                continue;
            }
            UChar32 code;
            U8_NEXT_OR_FFFD(text.data(), at, text.size(), code);
            // Dropped so that a CR LF pair counts as one line break.
            if (code != '\r') read.letters.push_back({char32_t(code), int(read.formats.size()) - 1});
        }
        return std::move(read);
    }

private:
    /// The length of the tag that the text begins with, or 0 when it is none.
    size_t TakeTag(std::string_view text) {
        // A second opening bracket, a line break or the end of the text before the closing one
        // means that this is plain text.
        size_t end = text.find_first_of("<>\n", 1);
        if (end == text.npos || text[end] != '>') return 0;
        Tag tag = ReadTag(text.substr(1, end - 1));
        if (tag.name == "sprite") {
            read.ShowIcon(read.letters.emplace_back(Markup::Letter{0, int(read.formats.size()) - 1}),
                          tag.value);
        } else if (tag.name != "color" && tag.name != "size" && tag.name != "b" && tag.name != "i") {
            return 0;
        } else if (tag.closing) {
            Close(tag.name);
        } else {
            Open(tag);
        }
        return end + 1;
    }

    void Open(const Tag& tag) {
        // Starts from the innermost format, so nested tags add up.
        Markup::Format format = open.back().second;
        if (tag.name == "b") format.bold = true;
        if (tag.name == "i") format.italic = true;
        // Without a number at its start, the size stays as it was.
        if (tag.name == "size")
            std::from_chars(tag.value.data(), tag.value.data() + tag.value.size(), format.size);
        if (tag.name == "color") format.color = ParseColor(tag.value);
        open.emplace_back(tag.name, format);
        read.formats.push_back(format);
    }

    void Close(const std::string& name) {
        // Tags opened after the one that closes end with it: after b, i and a closing b, neither
        // holds. The first entry has no name and never matches, so the stack is never empty.
        auto last = std::find_if(open.rbegin(), open.rend(), [&](const auto& o) { return o.first == name; });
        if (last == open.rend()) return;
        open.erase(std::next(last).base(), open.end());
        read.formats.push_back(open.back().second);
    }

    bool rich;
    Markup read;
    std::vector<std::pair<std::string, Markup::Format>> open;
};

}  // namespace

Markup Markup::Read(std::string_view text, const Format& start, bool rich) {
    return Reader(start, rich).Read(text);
}

}  // namespace Engine
