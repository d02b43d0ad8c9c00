/*
 * Opens an address as a dialog with a waiting text, fetches the page and puts its headings,
 * paragraphs and list items in that text's place. The dialog's id links the request to its answer,
 * because the dialog may be gone by then. Pages are read by an XML parser, so only well-formed
 * ones can be shown; for the rest the dialog gives the address, and its second button opens the
 * browser.
 */
#include "Phone/WebPages.h"

#include <pugixml.hpp>

#include "Engine/System/Browser.h"
#include "Engine/System/WebAddress.h"
#include "Phone/Device.h"

namespace Phone {
namespace {

using Engine::WebAddress;

constexpr double Patience = 15;

// Joins the text of all nodes below the start, however deep: a paragraph with "Hi " and a bold
// "you" gives "Hi you". Elements add nothing themselves, as their value is empty.
struct TextOf : pugi::xml_tree_walker {
    std::string text;
    bool for_each(pugi::xml_node& node) override {
        text += node.value();
        return true;
    }
};

Paragraph Read(const pugi::xml_node& node, const std::string& page) {
    using Kind = Paragraph::Kind;
    const std::string_view tag = node.name();
    TextOf content;
    // Copies only the handle, not the tree, because traverse can't be called on a const node.
    pugi::xml_node(node).traverse(content);
    Paragraph paragraph{tag == "li" ? Kind::Item : tag == "p" ? Kind::Text : Kind::Heading, content.text};
    // Only a direct child counts, and the first one at that. It turns the whole paragraph into a
    // link, whatever its tag was.
    if (const pugi::xml_node link = node.child("a")) {
        paragraph.kind = Kind::Link;
        // A relative link is completed with the address of the page it stands on.
        paragraph.url = WebAddress::Resolve(page, link.attribute("href").value());
    }
    return paragraph;
}

/// The page's text, or nothing when it is more than a simple page.
std::vector<Paragraph> ReadPage(const std::string& html, const std::string& url) {
    pugi::xml_document document;
    std::vector<Paragraph> text;
    // Ordinary HTML with unclosed tags fails here, and the empty result tells Show that the page
    // can't be displayed.
    if (!document.load_string(html.c_str())) return text;
    for (const auto& found : document.select_nodes("//*[self::h1 or self::h2 or self::p or self::li]"))
        text.push_back(Read(found.node(), url));
    return text;
}

}  // namespace

void WebPages::Open(const std::string& url) {
    const std::optional<WebAddress> address = WebAddress::Parse(url);
    if (!address || !address->IsWeb()) return;
    const int dialog =
        dialogs.Show({.kind = PendingDialog::Kind::Web,
                      .title = address->host,
                      .text = {{Paragraph::Kind::Text, device.Say("正在打开…", "Opening…")}},
                      .buttons = {device.Say("关闭", "Close"), device.Say("用浏览器打开", "Open in browser")},
                      .backButton = 0,
                      .onPressed = [url](size_t button) {
                          // The other button, which the back key presses too, needs no action
                          // here: the dialog is closed before this is called.
                          if (button == 1) Engine::Browser::Open(url);
                      }});
    requests.Send({.url = url, .timeout = Patience},
                  [this, dialog, url](const Engine::Http::Response& answer) {
                      // A failed request is passed on as an empty page and so ends in the same
                      // message as an unreadable one.
                      Show(dialog, url, answer.Ok() ? answer.body : "");
                  });
}

void WebPages::Show(int id, const std::string& url, const std::string& page) {
    PendingDialog* dialog = dialogs.Find(id);
    // The player may have closed the page before its answer came.
    if (!dialog) return;
    dialog->text = ReadPage(page, url);
    if (dialog->text.empty()) {
        dialog->text = {
            {Paragraph::Kind::Text, device.Say("这个网页在这里打不开：", "This page can't be shown here:")},
            {Paragraph::Kind::Text, url}};
    } else if (dialog->text.front().kind == Paragraph::Kind::Heading) {
        // A leading heading moves into the title in place of the host name, and leaves the text so
        // that it isn't shown twice.
        dialog->title = dialog->text.front().text;
        dialog->text.erase(dialog->text.begin());
    }
}

}  // namespace Phone
