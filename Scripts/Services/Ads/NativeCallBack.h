#pragma once
#include "Scripts/Game.h"

namespace K_SDK {

/// Takes what the phone's ads report, as events. The phone calls it by the name of its node and of its
/// methods.
class NativeCallBack : public Component {
public:
    static inline Ref<NativeCallBack> Instance;
    static void Create();

private:
    void Created() override;

    void RewardCallBack(const std::string& flag);
    void RewardClose(const std::string&);
    void InterstitialClose(const std::string&);
    void InitCallBack(const std::string& text);
    void AdLog(const std::string& text);
};

}  // namespace K_SDK
