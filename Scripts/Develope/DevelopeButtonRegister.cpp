/*
 * Lets a page add elements by short paths. Each public helper picks an element type and passes
 * through Add, which puts the page's folder in front, splits off the name and hands the rest to
 * DevViewMaker.
 */
#include "Scripts/Develope/DevelopeButtonRegister.h"

namespace Develope {

template <class Element, class Use>
void DevelopeButtonRegister::Add(const std::string& subPath, Use use) const {
    // With the folder "A", the path "B/c" becomes "A/B/c": the element is named "c" and goes into
    // the panel "A/B".
    auto [folder, name] = SplitPath(PathCombine(subPath));
    DevViewMaker::AddContent(folder, std::make_shared<Element>(name, std::move(use)));
}

void DevelopeButtonRegister::AddDelegateButton(const std::string& subPath, Delegate<> onClick) const {
    Add<DevButtonDelegate>(subPath, std::move(onClick));
}

void DevelopeButtonRegister::AddLabel(const std::string& subPath, Text setLabelText) const {
    Add<DevLabel>(subPath, std::move(setLabelText));
}

void DevelopeButtonRegister::AddDelegateButtonWithLabel(const std::string& subPath, Text labelSet,
                                                        Delegate<> onClick) const {
    // The suffix gives the label a name of its own, apart from the button's.
    AddLabel(subPath + "label", std::move(labelSet));
    // An empty action leaves the label standing alone.
    if (onClick) AddDelegateButton(subPath, std::move(onClick));
}

void DevelopeButtonRegister::AddInput(const std::string& subPath, DevInput::Told onInputComplete) const {
    Add<DevInput>(subPath, std::move(onInputComplete));
}

std::string DevelopeButtonRegister::PathCombine(const std::string& subPath) const {
    return foldRoot().empty() ? subPath : foldRoot() + "/" + subPath;
}

std::pair<std::string, std::string> DevelopeButtonRegister::SplitPath(const std::string& path) {
    const size_t slash = path.rfind('/');
    if (slash == path.npos) return {"", path};
    // Drops the whole run of slashes before the name: "a//b" gives "a" and "b". For "/b" nothing
    // but slashes is found, npos + 1 wraps to 0, and the folder is empty.
    return {path.substr(0, path.find_last_not_of('/', slash) + 1), path.substr(slash + 1)};
}

}  // namespace Develope
