#include "Scripts/UI/Notification_Normal.h"

namespace Game {

using Engine::Tween;

void Notification_Normal::Open(const OpenData& wanted) {
    auto* args = std::any_cast<Notification_NormalOpenArgs>(&wanted);
    data = args ? std::optional(*args) : std::nullopt;
    seq.Kill();
    float half = RTran_Bg->Size().y * 0.5f;
    Vec3 hidden{0, half + 20}, shown{0, -half + 10};
    RTran_Bg->SetLocalPosition(hidden);
    seq = Engine::Sequence()
              .Append(Tween::LocalPosition(*RTran_Bg, shown, 0.3f))
              .Wait(3)
              .Append(Tween::LocalPosition(*RTran_Bg, hidden, 0.3f));
    seq.OnComplete({this, &Notification_Normal::Close});
}

void Notification_Normal::RefreshUI(const OpenData&) {
    if (!data) return;
    KKImg_Icon->SetSprite(data->iconSprite);
    ImgTxt_Title->SetText(data->title);
    ImgTxt_Msg->SetText(data->msg);
}

}  // namespace Game
