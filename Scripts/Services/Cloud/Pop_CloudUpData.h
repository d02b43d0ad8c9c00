/*
 * Declares the pop for uploading the saves, together with static access to the account's two
 * backup notes, which works without an open pop.
 */
#pragma once
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Takes the saves to the cloud, once a day.
class Pop_CloudUpData : public PopBase {
public:
    /// None where the game has no cloud saves.
    static Ref<Pop_CloudUpData> Open();

    static std::string GetSucBackInfo();
    static std::string GetBeginBackInfo();
    static void SaveSucBackInfo(const std::string& info);
    // Call this before the upload; SaveSucBackInfo follows only after its success.
    static void SaveBeginBackInfo(const std::string& info);

    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;

private:
    void OnBackClick();
    // Shows either the backup button or the tip, never both.
    void ShowBackup(bool isPossible);

    Ref<KKText> m_UserID, m_BackTime, m_BackVip, m_TipText;
    Ref<Node> m_VipIcon, m_NotBackTxt;
    Ref<UIButton> m_BackBtn, m_DevBtn, m_CopyBtn, UIBtn_Close;

    DESCRIBE(Pop_CloudUpData, PopBase, m_UserID, m_BackTime, m_BackVip, m_TipText, m_VipIcon, m_NotBackTxt,
             m_BackBtn, m_DevBtn, m_CopyBtn, UIBtn_Close)
};

}  // namespace Game
