#pragma once
#include <deque>
#include <string>
#include <vector>

#include "Engine/UI/Image.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UILayoutController.h"

namespace Game {

/// Where the pieces of a text stand in their row.
enum class TextPicAnchor { Left, Center, Right };
DESCRIBE_ENUM(TextPicAnchor, Left, Center, Right)

/// A text with small pictures in it: "<sprite=Cash_icon/>+{0}". A line feed, or a backslash and an n, begins
/// a new row. Rows are built of separate pieces, copied from the templates below the control.
///
/// A text counts from the end of the frame in which the control appears.
class CustomImageText : public Component {
public:
    void SetText(const std::string& text);
    void SetText(const std::string& text, Color color);
    const std::string& GetText() const { return _TextInput; }
    /// Of all words, now and later. Icons keep theirs.
    void SetTextColor(Color color);
    /// Changes all pieces of text, now and later.
    void SetTextStyle(const std::function<void(Engine::Text&)>& setter);
    /// The height that all rows take.
    float TextHeight() const;

    // ---- the steps of SetText
    void InitPoolIfNeed();
    void ClearText();
    /// Destroys all pieces and rows.
    void Dispose();
    void AnalysisText(const std::string& text);
    void RenderTextFromQueue();
    /// Shows the latest text, when it is time and it does not show yet.
    void UpdateTextFromInput();

private:
    enum class InfoType { Text, IconName };
    struct TextInfo {
        InfoType _TextType;
        std::string _TextValue;
        int _LineGroup;
    };
    struct RenderInstance {
        InfoType infoType;
        Ref<Node> transf;
    };
    using Pool = std::vector<Ref<Node>>;

    void Created() override { InitPoolIfNeed(); }
    void Enabled() override;
    void LateUpdate() override;
    Routine IWaitForInit();
    virtual std::vector<std::string> SplitRows(const std::string& text) const;

    static std::string GetPoolObjectName(InfoType type);
    std::vector<std::string> WrappedRows(const std::vector<std::string>& rows);
    Node& GetLineParent(int row);
    Node& CreatePiece(InfoType type, Node& row);
    void CheckPool();

    std::string _TextInput;
    /// A copy of each becomes a piece of text, an icon, a row. The first also measures where rows break.
    Ref<KKText> textTemplate;
    Ref<Engine::Image> iconTemplate;
    Ref<Node> lineTemplate;
    /// Only the width counts: what an icon takes when rows break.
    Vec2 _IconSize{64, 64};
    /// Breaks rows at the control's width.
    bool _WrapText = false;
    TextPicAnchor _TextAnchor = TextPicAnchor::Center;
    /// So many rows at least for each row of the text, when they break.
    int32_t _FlexAbleRowCount = 0;

    std::vector<RenderInstance> _RenderInstance;
    std::vector<Ref<Node>> _LineInstance;
    std::deque<TextInfo> _TextInfoQueue;
    /// Hidden pieces to be used again, by kind.
    std::vector<Pool> _Pool;
    std::string _TextReaded;
    bool _HasReady = false;
    RoutineHandle readiness;
    UILayoutController uiLayoutController;

    DESCRIBE(CustomImageText, Component, _TextInput, textTemplate, iconTemplate, lineTemplate, _IconSize,
             _WrapText, _TextAnchor, _FlexAbleRowCount)
};

/// The same in a single row, whatever line feeds are in the text. With a `minSize` its words shrink to fit.
class TextPic2 : public CustomImageText {
    std::vector<std::string> SplitRows(const std::string& text) const override;

    DESCRIBE(TextPic2, CustomImageText)
};

/// Breaks rows of text and icons at a width.
struct CustomImageTextUtility {
    /// Icons and coloured spans never break.
    static std::vector<std::string> SplitLines(const Engine::Text& style, float width, const std::string& row,
                                               float iconWidth);
    /// The width of the characters alone.
    static float GetTextflexibleWithInUGUI(const Engine::Text& style, const std::string& text);
    /// The icon tags in a row: where each begins, its length and the name in it.
    struct IconTag {
        size_t start, length;
        std::string name;
    };
    static std::vector<IconTag> FindIcons(const std::string& row);
};

}  // namespace Game
