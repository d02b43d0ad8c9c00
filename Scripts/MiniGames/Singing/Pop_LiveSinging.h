#pragma once
#include "Engine/Core/Methods.h"
#include "Engine/Motion/Tween.h"
#include "Scripts/GameView/Streamer/StateMachine.h"
#include "Scripts/MiniGames/InteractGamePop.h"
#include "Scripts/MiniGames/Singing/LiveSingingGameData.h"
#include "Scripts/MiniGames/Singing/SingingProgress.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"
#include "Scripts/UI/MAudioPlayer.h"

namespace Engine {
class Animator;
}

namespace Game {

class LiveSingingCharacterFSM;

/// The streamer sings. Bars pass a pointer, and the player holds the screen as long as one does.
class Pop_LiveSinging : public InteractGamePop {
public:
    static Ref<Pop_LiveSinging> Open();

    // ---- for the bars
    bool isCanMove() const { return _isCanMove; }
    /// The song is over when all have passed.
    void CheckIsEnd();
    void PlayHoldCircle(Vec3 pos, std::string_view name);
    /// 1 is perfect, 0 good, -1 missed.
    void PlayResultAnim(Vec3 pos, std::string_view name, int32_t state);
    /// The finger is down where there is nothing to hold.
    void ShowTapTip();
    void HideTapTip(bool isForce);

private:
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void OnUIBtn_ConfirmClick() override;
    /// The opening is over: the song begins.
    void CanMove();
    void ChangeSinger(EBaseCharacterState state);

    Ref<LiveSingingCharacterFSM> liveSingingCharacterFsm;
    Ref<ChangeCharacterSkinCtr> changeCharacterSkinCtr;
    Ref<Node> pointer, Tran_SingingContent, KKTxt_Tips;
    Ref<Engine::Animator> anim, holdCircleAnim, resultAnim, microPhoneAnim;
    Ref<KKImage> resultImg;
    /// Missed, good and perfect.
    std::vector<Engine::AssetRef<Engine::Sprite>> resultImgs;
    Ref<SingingProgress> singingProgressPre;

    std::shared_ptr<LiveSingingGameDataArgs> singingGameDataArgs;
    std::vector<Ref<SingingProgress>> singingProgresses;
    bool _isCanMove = false;
    Engine::Tween hidingTip;

    DESCRIBE_LATER(Pop_LiveSinging, InteractGamePop)
    METHODS(Pop_LiveSinging, CanMove, OnCloseAnimEnd)
};

}  // namespace Game
