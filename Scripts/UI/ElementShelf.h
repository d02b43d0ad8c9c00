#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "Engine/Scene/Template.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/Events/EventArgs.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/UI/UGUIBase.h"

namespace Game {

/// The elements of one kind, shown or hidden, by name: made from their templates, closed and given up. Every
/// manager has one and adds what is special about its kind.
template <class Base>
class ElementShelf {
public:
    /// `kind` and `component` are how log lines call an element and what its template must have.
    ElementShelf(std::string kind, std::string component)
        : kind(std::move(kind)), component(std::move(component)) {}

    Ref<Base> Find(const std::string& name) const {
        const Ref<Base>* found = elements.Find(name);
        return found ? *found : nullptr;
    }
    std::vector<std::string> Names() const {
        std::vector<std::string> names;
        for (auto& [name, element] : elements) names.push_back(name);
        return names;
    }
    int32_t CountActive() const {
        int32_t count = 0;
        for (auto& [name, element] : elements) count += element && element->IsRunning();
        return count;
    }
    bool Empty() const { return elements.empty(); }

    /// A new instance under the parent, or none with an error line.
    Ref<Base> Make(const std::string& name, const ABName& abName, Node& parent) {
        AssetRef<Engine::Template>& form = templates[name];
        if (!form) form = AssetBundleMgr::Instance().LoadAsset<Engine::Template>(abName, name);
        if (!form) {
            templates.erase(name);
            Log::e("加载资源失败 abName=" + abName + " , resName=" + name);
            return nullptr;
        }
        Node& node = form->Instantiate(parent);
        Base* made = node.Get<Base>();
        if (!made) {
            Log::e("abName=" + abName + " , resName=" + name + " ,资源不合规范。未包含" + component + "组件");
            node.Destroy();
            return nullptr;
        }
        node.name = name;
        elements[name] = made;
        return made;
    }

    /// What happens at every open, the first included.
    static void Show(const Ref<Base>& element, const std::string& name, const OpenData& data) {
        element->elementName = name;
        element->GetNode().SetActive(true);
        element->Open(data);
        element->RefreshUI(data);
    }
    /// Puts the mask right beneath the topmost element of a layer. Returns all that are open there, from
    /// below.
    static std::vector<Base*> PlaceMask(Node& mask, const Node& layer) {
        std::vector<Base*> open = layer.GetAllBelow<Base>();
        mask.SetAsFirstSibling();
        size_t top = 0;
        for (Base* element : open) top = std::max(top, element->GetNode().SiblingIndex());
        if (top > 0) mask.SetSiblingIndex(top - 1);
        return open;
    }
    /// Hides it. Says with a warning when there is none.
    bool Close(const std::string& name) {
        Ref<Base> element = Find(name);
        if (!element) return Log::w("不存在可关闭" + kind + "：" + name), false;
        element->OnClosed();
        element->GetNode().SetActive(false);
        return true;
    }
    /// Destroys it and lets go of its template; the next open begins afresh.
    bool Recycle(const std::string& name) {
        Ref<Base> element = Find(name);
        if (!element) return Log::w("不存在可回收" + kind + "：" + name), false;
        element->OnRecycled();
        element->GetNode().Destroy();
        elements.erase(name);
        if (!templates.erase(name)) Log::w("不存在可释放资源的" + kind + "：" + name);
        return true;
    }

private:
    std::string kind, component;
    OrderedMap<std::string, Ref<Base>> elements;
    OrderedMap<std::string, AssetRef<Engine::Template>> templates;
};

/// Tells the game that an element was opened (1) or closed (0).
inline void TellUIChanged(Ref<UGUIBase> element, int32_t status) {
    MEventCentre::Broadcast(MEventType::OnUIChangedArgs, OnUIChangedArgs{element, status});
}

}  // namespace Game
