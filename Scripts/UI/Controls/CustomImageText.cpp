/*
 * Turns a string with sprite tags into rows of text and image nodes, breaking rows that are too
 * wide if asked. SetText stores the string and tries to show it at once; LateUpdate tries again,
 * and UpdateTextFromInput does the work when the control is ready and the string is new.
 * AnalysisText queues pieces with their row numbers, and RenderTextFromQueue makes nodes of them,
 * taking hidden ones from a pool for each kind. ClearText gives shown pieces back to the pools.
 * The utility functions at the end find the tags and measure the lines.
 */
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/KKText.h"

#include <algorithm>
#include <optional>
#include <regex>

#include "Engine/Core/Unicode.h"
#include "Engine/Draw/Emoji.h"
#include "Engine/Draw/Font.h"
#include "Engine/UI/LayoutGroup.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/Log.h"

namespace Game {
FOUND_BY_NAME(CustomImageText)
FOUND_BY_NAME(TextPic2)
FOUND_BY_NAME(KKText)
FOUND_BY_NAME(KKShrinkText)

namespace {

constexpr const char* PieceName = "ImageText_";
constexpr const char* RowName = "ImageTextLineGroup_";

Engine::Align AlignOf(TextPicAnchor anchor) {
    constexpr Engine::Align aligns[] = {Engine::Align::Left, Engine::Align::Center, Engine::Align::Right};
    // Goes by the anchor's number, so this table has to keep the order of the enum.
    return aligns[int(anchor)];
}

}  // namespace

// ---- taking orders

void CustomImageText::Enabled() {
    // Being enabled again starts the wait afresh instead of leaving two running.
    readiness.Stop();
    readiness = StartRoutine(IWaitForInit());
}

Routine CustomImageText::IWaitForInit() {
    // Until the frame ends, texts are only stored, so of several set meanwhile just the last is
    // built.
    _HasReady = false;
    co_await EndOfFrame();
    _HasReady = true;
    UpdateTextFromInput();
}

void CustomImageText::LateUpdate() {
    UpdateTextFromInput();
    uiLayoutController.Update();
}

void CustomImageText::SetText(const std::string& text) {
    _TextInput = text;
    UpdateTextFromInput();
}

void CustomImageText::UpdateTextFromInput() {
    if (!_HasReady || _TextInput == _TextReaded) return;
    if (_TextInput.empty()) {
        Dispose();
    } else {
        InitPoolIfNeed();
        ClearText();
        AnalysisText(_TextInput);
        RenderTextFromQueue();
    }
    // Has to come after the branches above, because ClearText empties it.
    _TextReaded = _TextInput;
    Engine::Layout::RebuildNow(GetNode());
    uiLayoutController.MarkLayout(&GetNode());
}

void CustomImageText::SetText(const std::string& text, Color color) {
    SetText(text);
    SetTextColor(color);
}

void CustomImageText::SetTextColor(Color color) {
    SetTextStyle([color](Engine::Text& text) { text.SetColor(color); });
}

void CustomImageText::SetTextStyle(const std::function<void(Engine::Text&)>& setter) {
    if (!setter) return;
    // The template is styled too, so that pieces cloned from it later look the same.
    if (textTemplate) setter(*textTemplate);
    for (auto& [type, piece] : _RenderInstance)
        if (auto* text = piece && type == InfoType::Text ? piece->Get<Engine::Text>() : nullptr)
            setter(*text);
}

float CustomImageText::TextHeight() const {
    return Engine::Layout::NeedsOf(GetNode(), Engine::Axis::Y).preferred;
}

// ---- from text to pieces

std::vector<std::string> CustomImageText::SplitRows(const std::string& text) const {
    std::vector<std::string> rows(1);
    for (size_t i = 0; i < text.size(); i++) {
        // A row ends at a real line break or at a backslash followed by n, as tables may write it.
        // The second form is two characters long, so the index moves on by one more. A break at
        // the very end leaves an empty last row, and an empty text is one empty row.
        bool written = text.compare(i, 2, "\\n") == 0;
        if (!written && text[i] != '\n') {
            rows.back() += text[i];
            continue;
        }
        rows.emplace_back();
        i += written;
    }
    return rows;
}

// Joins everything into a single row. A break written as backslash and n is not removed and stays
// in the text.
std::vector<std::string> TextPic2::SplitRows(const std::string& text) const {
    std::string row = text;
    std::erase(row, '\n');
    return {row};
}

/// A colour that begins in one row holds in the next.
static void CarryColor(std::vector<std::string>& rows) {
    std::string color;
    for (auto& row : rows) {
        // Inserted before the search below, so that a colour opened in row 1 and closed in row 3
        // also reaches row 2 and is passed on from there.
        row.insert(0, color);
        const size_t opened = row.rfind("<color="), closed = row.rfind("</color>");
        // A colour is still open when the last opening tag has no closing tag after it. Such a row
        // gets a closing tag of its own, and the next begins with the same opening tag.
        const bool isOpen = opened != row.npos && (closed == row.npos || closed < opened);
        color = isOpen ? row.substr(opened, row.find('>', opened) + 1 - opened) : "";
        if (isOpen) row += "</color>";
    }
}

std::vector<std::string> CustomImageText::WrappedRows(const std::vector<std::string>& rows) {
    // Before the first layout the width can be 0, and breaking at 0 would put each unit on a line
    // of its own.
    if (GetNode().Size().x == 0) Engine::Layout::RebuildNow(GetNode());
    std::vector<std::string> wrapped;
    for (auto& row : rows) {
        // Widths are measured in the template's style, so wrapping needs textTemplate to be set.
        auto lines = CustomImageTextUtility::SplitLines(*textTemplate, GetNode().Size().x, row, _IconSize.x);
        CarryColor(lines);
        // A blank row stays one.
        if (lines.empty()) lines.emplace_back();
        // Fills up with blank lines to the wanted number: one line with a count of 3 becomes
        // three. Longer results are not cut. A negative count is raised to 0 first, or it would
        // turn into a huge size.
        lines.resize(std::max(lines.size(), size_t(std::max(_FlexAbleRowCount, 0))));
        std::move(lines.begin(), lines.end(), std::back_inserter(wrapped));
    }
    return wrapped;
}

void CustomImageText::AnalysisText(const std::string& text) {
    std::vector<std::string> rows = SplitRows(text);
    if (_WrapText) rows = WrappedRows(rows);
    for (int number = 0; auto& row : rows) {
        // Marks the end of what is already queued. A row with "Pay ", an icon and "5" gives a
        // text, an icon name and a text, all with the same row number.
        size_t done = 0;
        for (auto& icon : CustomImageTextUtility::FindIcons(row)) {
            if (icon.start > done)
                _TextInfoQueue.push_back({InfoType::Text, row.substr(done, icon.start - done), number});
            _TextInfoQueue.push_back({InfoType::IconName, icon.name, number});
            done = icon.start + icon.length;
        }
        // An empty row still gets an empty text, since rows are made only for queued pieces and a
        // blank line would otherwise vanish.
        if (done < row.size() || row.empty())
            _TextInfoQueue.push_back({InfoType::Text, row.substr(done), number});
        number++;
    }
}

void CustomImageText::RenderTextFromQueue() {
    CheckPool();
    // Rows are hidden first and shown again when a piece needs them: after a text of five rows,
    // one of two leaves three hidden for later use.
    for (auto& row : _LineInstance)
        if (row) row->SetActive(false);
    for (auto& [type, value, number] : std::exchange(_TextInfoQueue, {})) {
        Node& row = GetLineParent(number);
        row.SetActive(true);
        Node& piece = CreatePiece(type, row);
        if (type == InfoType::Text) {
            piece.Get<Engine::Text>()->SetText(value);
            continue;
        }
        auto icon = AssetBundleMgr::Instance().LoadAsset<Engine::Sprite>(ABNames::ui, value);
        // An icon that can't be loaded leaves its piece in the row with the picture switched off.
        piece.Get<Engine::Image>()->SetEnabled(bool(icon));
        piece.Get<Engine::Image>()->SetSprite(icon);
    }
}

Node& CustomImageText::GetLineParent(int number) {
    std::string name = RowName + ToText(number);
    Node* row = GetNode().Find(name);
    if (!row) {
        row = lineTemplate ? &lineTemplate->Clone(GetNode()) : &GetNode().AddChild(name);
        // A clone of the template needs the name as well, or the next search would miss it and
        // make the row again.
        row->name = name;
        row->SetLocalPosition({});
        _LineInstance.push_back(row);
    }
    if (auto* group = row->Get<Engine::HorizontalGroup>()) group->SetAlign(AlignOf(_TextAnchor));
    return *row;
}

Node& CustomImageText::CreatePiece(InfoType type, Node& row) {
    Pool& pool = _Pool[size_t(type)];
    Node* piece = nullptr;
    // Takes the piece that has waited longest. One that is still visible is left alone, and a new
    // piece is made instead.
    if (!pool.empty() && !pool.front()->IsActiveInTree()) {
        piece = pool.front().Get();
        pool.erase(pool.begin());
        piece->SetParent(row, false);
    } else if (type == InfoType::Text) {
        piece = textTemplate ? &textTemplate->GetNode().Clone(row) : &row.AddChild("", {});
        piece->GetOrAdd<KKText>();
    } else {
        piece = iconTemplate ? &iconTemplate->GetNode().Clone(row) : &row.AddChild("", _IconSize);
        piece->GetOrAdd<Engine::Image>();
    }
    piece->name = GetPoolObjectName(type);
    // Pieces come in reading order, so putting each one last keeps that order in the row, whether
    // it is new or used before.
    piece->SetAsLastSibling();
    piece->SetLocalPosition({});
    piece->SetLocalAngle(0);
    piece->SetLocalScale(1);
    piece->SetActive(true);
    auto* element = piece->Get<Engine::LayoutElement>();
    if (element && type == InfoType::Text && textTemplate) {
        // The height depends on the font size and not on what the text says: size 24 asks for 39,
        // even for an empty piece.
        float height = textTemplate->FontSize() + 15;
        element->SetMin({-1, height});
        element->SetPreferred({-1, height});
    }
    _RenderInstance.push_back({type, piece});
    return *piece;
}

// ---- pieces to be used again

std::string CustomImageText::GetPoolObjectName(InfoType type) {
    return std::string(PieceName) + (type == InfoType::Text ? "Text" : "IconName");
}

void CustomImageText::InitPoolIfNeed() {
    if (!_Pool.empty()) return;
    // One pool for each kind, indexed by the value of InfoType, which must therefore be 0 or 1.
    _Pool.resize(2);
    // A copy of a control that showed something takes over the pieces.
    for (auto* piece : GetNode().GetAllBelow<Engine::Graphic>(true))
        for (InfoType type : {InfoType::Text, InfoType::IconName})
            if (piece->GetNode().name == GetPoolObjectName(type)) {
                piece->GetNode().SetActive(false);
                _Pool[size_t(type)].push_back(&piece->GetNode());
            }
}

void CustomImageText::CheckPool() {
    InitPoolIfNeed();
    // CreatePiece uses the front of a pool without testing it for null, so null entries have to go
    // before.
    for (Pool& pool : _Pool) std::erase(pool, nullptr);
}

void CustomImageText::ClearText() {
    // With the shown text forgotten, setting the same string again builds it anew.
    _TextReaded.clear();
    _TextInfoQueue.clear();
    for (auto& [type, piece] : std::exchange(_RenderInstance, {})) {
        if (!piece || _Pool.empty()) continue;
        piece->SetActive(false);
        _Pool[size_t(type)].push_back(piece);
    }
}

void CustomImageText::Dispose() {
    // Moves the shown pieces into the pools first, so that the loop below destroys them along with
    // the spare ones. The emptied _Pool makes the next text set up its pools again.
    ClearText();
    for (Pool& pool : std::exchange(_Pool, {}))
        for (auto& piece : pool)
            if (piece) piece->Destroy();
    for (auto& row : std::exchange(_LineInstance, {}))
        if (row) row->Destroy();
}

// ---- breaking rows

namespace {

/// Something that stays in one piece.
struct CharInfos {
    size_t startIndex, length;
    float textflexWidth;
};

/// From here on characters are written without blanks between words, and lines may end after each of them.
constexpr char32_t FirstEastAsian = 0x2E80;

// Parts of emoji are measured by the text layout, other characters by the font's advance. An empty
// result means that no width was found: a sum counts it as 0, while SplitLines logs it and drops
// the character.
std::optional<float> WidthOf(const Engine::TextStyle& style, char32_t character) {
    if (Engine::Emoji::IsPart(character))
        return Engine::TextLayout::Measure(Engine::ToUtf8({&character, 1}), style).x;
    return Engine::Font::Get(style.bold).Advance(character, style.size);
}

/// The coloured spans of a row, each with what it says.
std::vector<std::pair<CharInfos, std::string>> FindSpans(const std::string& row) {
    // The second group is what lies between the tags. It alone is measured, since the tags
    // themselves take no room on screen. A span ends at the first closing tag after its beginning.
    static const std::regex span("<[cC]olor *=# *(.*?)>(.*?)</[cC]olor>");
    std::vector<std::pair<CharInfos, std::string>> spans;
    for (std::sregex_iterator found(row.begin(), row.end(), span), end; found != end; ++found)
        spans.push_back({{size_t(found->position()), size_t(found->length()), 0}, found->str(2)});
    return spans;
}

}  // namespace

std::vector<CustomImageTextUtility::IconTag> CustomImageTextUtility::FindIcons(const std::string& row) {
    // The shortest match ends at the first slash and bracket, so two icons side by side stay two.
    // Blanks after the equals sign don't belong to the name.
    static const std::regex tag("<[sS]prite *= *(.*?)/>");
    std::vector<IconTag> icons;
    for (std::sregex_iterator found(row.begin(), row.end(), tag), end; found != end; ++found)
        icons.push_back({size_t(found->position()), size_t(found->length()), found->str(1)});
    return icons;
}

float CustomImageTextUtility::GetTextflexibleWithInUGUI(const Engine::Text& style, const std::string& text) {
    float width = 0;
    for (char32_t character : Engine::ToCharacters(text))
        width += WidthOf(style.Style(), character).value_or(0);
    return width;
}

// Fills lines from left to right. Coloured spans and icons are collected first as units that are
// not broken; the text between them is added word by word or character by character. Positions are
// in bytes, while widths are measured by character.
std::vector<std::string> CustomImageTextUtility::SplitLines(const Engine::Text& style, float width,
                                                            const std::string& row, float iconWidth) {
    std::vector<CharInfos> wholes;
    for (auto& [span, said] : FindSpans(row)) {
        wholes.push_back(span);
        wholes.back().textflexWidth = GetTextflexibleWithInUGUI(style, said);
    }
    // An icon inside a coloured span is already part of it, and listing it again would write it
    // twice. The number of spans is fixed here, before icons join the same list.
    auto isInSpan = [&, spans = wholes.size()](size_t place) {
        return std::any_of(wholes.begin(), wholes.begin() + ptrdiff_t(spans), [&](const CharInfos& span) {
            return place >= span.startIndex && place < span.startIndex + span.length;
        });
    };
    for (auto& icon : FindIcons(row))
        if (!isInSpan(icon.start)) wholes.push_back({icon.start, icon.length, iconWidth});
    // Spans were listed before icons, but the loop at the end needs them in the order of the row.
    std::sort(wholes.begin(), wholes.end(),
              [](const CharInfos& a, const CharInfos& b) { return a.startIndex < b.startIndex; });

    std::vector<std::string> lines;
    std::string line;
    float lineWidth = 0;
    auto add = [&](const std::string& unit, float unitWidth) {
        lineWidth += unitWidth;
        // Reaching the width counts as too wide: in a width of 100, a line of 90 and a unit of 20
        // make 110, so the line is closed and the next starts at 20. A unit too wide for any line
        // stands on an empty one instead of leaving a blank line before it.
        if (lineWidth >= width && !line.empty()) {
            lines.push_back(std::exchange(line, {}));
            lineWidth = unitWidth;
        }
        line += unit;
    };
    // Words of letters stay whole as long as they fit into a line; the blank at a break goes.
    std::vector<std::pair<std::string, float>> word;
    auto addWord = [&] {
        float wordWidth = 0;
        std::string letters;
        for (auto& [letter, advance] : word) letters += letter, wordWidth += advance;
        // A word of 120 in a width of 100 can't stay whole, so its letters are added one by one,
        // beginning on the current line.
        if (wordWidth < width)
            add(letters, wordWidth);
        else
            for (auto& [letter, advance] : word) add(letter, advance);
        word.clear();
    };
    auto addCharacters = [&](size_t from, size_t to) {
        for (char32_t character : Engine::ToCharacters(std::string_view(row).substr(from, to - from))) {
            auto advance = WidthOf(style.Style(), character);
            if (!advance) {
                Log::e("获取字体大小失败");
                continue;
            }
            bool isBlank = character == ' ', isLetter = !isBlank && character < FirstEastAsian;
            // A blank or an East Asian character ends the word before it, which must be placed
            // first to keep the order.
            if (!isLetter && !word.empty()) addWord();
            if (isBlank && lineWidth + *advance >= width) continue;
            if (isLetter)
                word.emplace_back(Engine::ToUtf8({&character, 1}), *advance);
            else
                add(Engine::ToUtf8({&character, 1}), *advance);
        }
        // A word also ends where a span or icon begins, or it would land behind it.
        if (!word.empty()) addWord();
    };
    size_t done = 0;
    for (auto& whole : wholes) {
        addCharacters(done, whole.startIndex);
        add(row.substr(whole.startIndex, whole.length), whole.textflexWidth);
        done = whole.startIndex + whole.length;
    }
    addCharacters(done, row.size());
    // An empty row gives no lines at all; WrappedRows makes a blank one of it.
    if (!line.empty()) lines.push_back(line);
    return lines;
}

}  // namespace Game
