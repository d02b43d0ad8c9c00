#pragma once
#include "Engine/Scene/Template.h"
#include "Scripts/Framework/SimpleObjectPool.h"

namespace Game {

/// Makes bubbles of one kind for a pool, from their template and below one node. They know how to Reset
/// themselves.
template <class T>
class LivePoolHelper : public IObjectPoolHelper<Ref<T>> {
public:
    LivePoolHelper(Node& home, const Engine::Template& form) : home(&home), form(form) {}

    Ref<T> getInstance(const std::string&) override { return form.Instantiate(*home).template Get<T>(); }
    void resetBeforeSpawn(Ref<T>& bubble) override { bubble->GetNode().SetActive(true); }
    void disableBeforeUnspawn(Ref<T>& bubble) override {
        bubble->Reset();
        bubble->GetNode().SetActive(false);
    }
    void destroy(Ref<T>& bubble) override {
        bubble->Reset();
        bubble->GetNode().Destroy();
    }

private:
    Ref<Node> home;
    const Engine::Template form;
};

}  // namespace Game
