#pragma once
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// The cloud could not be asked: the player can try again, or let it be.
class Pop_GetCloudDataFail : public PopBase {
public:
    static Ref<Pop_GetCloudDataFail> Open();
    /// Puts the account's id on the clipboard and says so.
    static void CopyUserID();

    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    Delegate<> OnReTry;

private:
    void OnReTryClick();

    Ref<KKText> m_UserID;
    Ref<UIButton> m_CopyBtn, UIBtn_ReTry, UIBtn_Close;

    DESCRIBE(Pop_GetCloudDataFail, PopBase, m_UserID, m_CopyBtn, UIBtn_ReTry, UIBtn_Close)
};

}  // namespace Game
