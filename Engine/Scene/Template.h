#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Engine {

struct AssetData;
class Component;
class Node;
class RecordType;

/// A part of the world written down as text: nodes, their places, their components and the components'
/// fields.
///
///     <Node name="Pop_Warning" is="Pop_Warning" size="640 1138">
///       <Image name="KKImg_BodyBg" sprite="Panel_Cream" size="520 360">
///         <KKText name="KKTxt_Message" size="440 180" fontSize="30"/>
///         <Use template="Button_Primary" name="UIBtn_Sure" at="0 -130" text="Common_Button_1001"/>
///       </Image>
///     </Node>
///
/// An element is a node with a component of that type; `is` names more of them.
/// - Place: `size` (gives a rectangle), `at`, `z`, `angle`, `scale`, `pivot`, `active`, `tag`, and `anchor`:
///   center, top, bottom-left, stretch, stretch-x-top …, or four numbers.
///   `inset="left top right bottom"` are the margins of a stretched rectangle.
/// - Any other attribute is a field of one of the components ("UIButton.enabled" says which one).
///   Lists and records are JSON, but lists of references are words. A reference is the name or path of a node
///   below, or "this"; "none" where it is to stay empty.
/// - A reference that is not named is filled by the node below that has the field's name.
/// - `<Use template="…">` puts in another template. Its own places attributes where that one says "$text" or
///   "$text|default"; its children go where that one has `<Children/>`, else to its root.
///   `<Set node="…" …/>` inside changes one of its nodes: attributes, more components, more children.
/// - `<Add type="…" …/>` is one more component with attributes of its own.
class Template {
public:
    static constexpr std::string_view AssetKind = "template";
    static Template FromAsset(const AssetData& asset);
    /// Throws std::runtime_error naming the line when the text is no XML.
    Template(std::string name, std::string_view xml);

    /// Makes a copy under the parent and wakes it. What does not fit is logged as a warning and left out.
    Node& Instantiate(Node& parent) const;
    /// The same without a parent: asleep until it is added to the scene.
    std::unique_ptr<Node> Build() const;

    /// The template taken apart, for checks that know more of the game.
    struct Inspection;
    Inspection Inspect() const;

    /// Names references of a class that no template need fill. Said in the class's source file:
    ///
    ///     static const bool mayStayEmpty = Template::MayStayEmpty<Toggle>({"group"});
    template <class T>
    static bool MayStayEmpty(std::vector<std::string_view> references) {
        return MayStayEmpty(&T::Description, std::move(references));
    }
    const std::string& Name() const { return name; }

private:
    static bool MayStayEmpty(const RecordType& (*description)(), std::vector<std::string_view> references);

    struct Document;
    struct Builder;
    std::string name;
    std::shared_ptr<const Document> document;
};

struct Template::Inspection {
    /// Everything that does not fit, each with its line. Building it stops at nothing.
    std::vector<std::string> problems;
    std::unique_ptr<Node> node;
    /// Where each component is written, such as "Pop_Warning.xml:12".
    std::unordered_map<const Component*, std::string> places;
};

}  // namespace Engine
