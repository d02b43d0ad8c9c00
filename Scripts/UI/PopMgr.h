#pragma once
#include "Engine/Scene/Drawable.h"
#include "Scripts/Framework/IMgr.h"
#include "Scripts/Framework/KeyText.h"
#include "Scripts/Framework/Singleton.h"
#include "Scripts/UI/ElementShelf.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Pops that are opened by name. A member has the name of its class.
enum class EPopName {
    Null,
    Pop_LivePrepare,
    Pop_SelectAnchor,
    Pop_SelectGame,
    Pop_CharacterInfo,
    Pop_ChangeName,
    Pop_LiveRate,
    Pop_StreamingReviewAward,
    Pop_Platform,
    Pop_LiveStore,
    Pop_CommonSingleAD,
    Pop_ProficiencyUpStage,
    Pop_CharacterCreateMakeSure,
    Pop_SmallGameGetPotency,
    Pop_SmallGameGetPotencyResult,
    Pop_ProficiencyPropAdd,
    Pop_CheckFriendRoom,
    Pop_PlatformRanking,
    Pop_StoreGameUpdate,
    Pop_LiveRateRequest,
    Pop_Solo,
    Pop_SoloMakeSure,
    Pop_StaffMgr,
    Pop_StaffDetail,
    Pop_SmallGameStudio,
    Pop_SmallGameStudioResult,
    Pop_GoOutActivity,
    Pop_GoOutSelectActivity,
    Pop_GoodsZoom,
    Pop_Deliver,
    Pop_DoubleLiveGift,
    Pop_StoreDress,
    Pop_Mission,
    Pop_DeliveryOpenBox,
    Pop_DevNoPersonRandomEvent,
    Pop_CharacterUpPropLevel,
    Pop_LiveQA,
    Pop_ActivityGameResult,
    Pop_StoreGameDetail
};
DESCRIBE_ENUM(EPopName, Null, Pop_LivePrepare, Pop_SelectAnchor, Pop_SelectGame, Pop_CharacterInfo,
              Pop_ChangeName, Pop_LiveRate, Pop_StreamingReviewAward, Pop_Platform, Pop_LiveStore,
              Pop_CommonSingleAD, Pop_ProficiencyUpStage, Pop_CharacterCreateMakeSure,
              Pop_SmallGameGetPotency, Pop_SmallGameGetPotencyResult, Pop_ProficiencyPropAdd,
              Pop_CheckFriendRoom, Pop_PlatformRanking, Pop_StoreGameUpdate, Pop_LiveRateRequest, Pop_Solo,
              Pop_SoloMakeSure, Pop_StaffMgr, Pop_StaffDetail, Pop_SmallGameStudio, Pop_SmallGameStudioResult,
              Pop_GoOutActivity, Pop_GoOutSelectActivity, Pop_GoodsZoom, Pop_Deliver, Pop_DoubleLiveGift,
              Pop_StoreDress, Pop_Mission, Pop_DeliveryOpenBox, Pop_DevNoPersonRandomEvent,
              Pop_CharacterUpPropLevel, Pop_LiveQA, Pop_ActivityGameResult, Pop_StoreGameDetail)

using PopName = KeyText<EPopName>;

/// Opens and closes the pops, and keeps the one dimming mask right beneath the topmost.
///
///     auto pop = PopMgr::Instance()->Open<Pop_Warning>();
///
/// Before Init and after Clear nothing opens, and every opener returns none.
class PopMgr : public MonoSingleton<PopMgr>, public IMgr {
public:
    void Init() override;
    void Clear() override;

    template <class T>
    Ref<T> Open(const OpenData& data = {}, bool isPlayInAnim = true, const ABName& abName = ABNames::ui) {
        return As<T>(Open(NameOf<T>(), data, isPlayInAnim, abName));
    }
    Ref<PopBase> Open(const PopName& name, const OpenData& data = {}, bool isPlayInAnim = true,
                      const ABName& abName = ABNames::ui, Node* container = nullptr);
    /// A new one hangs below the container, with no mask; one that exists stays where it is.
    template <class T>
    Ref<T> OpenInTargetContent(Node& container, const OpenData& data = {}, bool isPlayInAnim = true,
                               const ABName& abName = ABNames::ui) {
        return As<T>(Open(NameOf<T>(), data, isPlayInAnim, abName, &container));
    }

    /// For pops that are set up in one chain of calls: never none. When nothing can open now, the calls go to
    /// one that nobody sees.
    template <class T>
    Ref<T> OpenToSet(const Ref<Node>& container = nullptr) {
        Ref<PopBase> pop = Open(NameOf<T>(), {}, true, ABNames::ui, container.Get());
        return As<T>(pop ? pop : MakeUnseen(NameOf<T>()));
    }

    /// Open or hidden.
    template <class T>
    Ref<T> Find() const {
        return As<T>(pops.Find(NameOf<T>()));
    }
    template <class T>
    Ref<T> FindActive() const {
        Ref<T> found = Find<T>();
        return found && found->IsRunning() ? found : nullptr;
    }
    Ref<PopBase> Find(const PopName& name) const { return pops.Find(name); }

    template <class T>
    void CloseAndRecycle() {
        CloseAndRecycle(NameOf<T>());
    }
    void CloseAndRecycle(const PopName& name);
    void CloseAll();
    int32_t GetNowActivePopAmount() const { return pops.CountActive(); }

private:
    template <class T>
    static std::string NameOf() {
        return std::string(Engine::TypeName<T>());
    }
    template <class T>
    static Ref<T> As(const Ref<PopBase>& pop) {
        return dynamic_cast<T*>(pop.Get());
    }
    Ref<PopBase> MakeUnseen(const std::string& name);
    void MaskVisible();
    void SetPopMaskActive(bool on);

    bool isInit = false;
    ElementShelf<PopBase> pops{"弹窗", "PopBase"};
    Ref<Engine::CanvasGroup> _PopMask;
    std::unique_ptr<Node> unseen;
};

}  // namespace Game
