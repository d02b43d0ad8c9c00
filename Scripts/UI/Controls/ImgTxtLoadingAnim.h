#pragma once
#include <vector>

#include "Scripts/UI/Controls/CustomImageText.h"

namespace Game {

/// Goes round through a few texts, half a second each: "Loading." "Loading.." "Loading..."
class ImgTxtLoadingAnim : public Component {
public:
    void StartAnim();
    void StopAnim();
    /// Language keys.
    void SetStatusMsg(std::vector<std::string> keys);
    /// What follows each of them.
    void SetSuffixMsg(std::vector<std::string> texts);
    std::string GetSuffix(size_t index) const { return index < suffix.size() ? suffix[index] : ""; }

private:
    void Enabled() override;
    void Disabled() override { StopAnim(); }
    Routine PlayTxtAnim();
    void Show(const std::string& text);

    bool enableStart = true;
    std::vector<std::string> status, suffix;
    Ref<CustomImageText> customImageText;
    Ref<KKText> cusKKText;
    bool isPlay = false;

    DESCRIBE(ImgTxtLoadingAnim, Component, enableStart, status, suffix, customImageText, cusKKText)
};

}  // namespace Game
