/*
 * Runs the banner's whole life from one sequence: in, wait, out, then Close, which lets the
 * manager show the next. Open keeps the arguments, RefreshUI writes them to the controls, and
 * LateUpdate shrinks the texts until they fit.
 */
#include "Scripts/UI/Notification_Normal.h"

#include "Engine/UI/Layout.h"

namespace Game {
FOUND_BY_NAME(Notification_Normal)

using Engine::Tween;

void Notification_Normal::Open(const OpenData& wanted) {
    auto* args = std::any_cast<Notification_NormalOpenArgs>(&wanted);
    // Data of another type leaves this empty, and RefreshUI then changes nothing.
    data = args ? std::optional(*args) : std::nullopt;
    // A sequence still running from an earlier opening would move the banner too, and close it too
    // early.
    seq.Kill();
    float half = RTran_Bg->Size().y * 0.5f;
    // With a height of 200, half is 100, so y goes from 120 when hidden to -90 when shown.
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

// Nobody has measured these texts before: while they need more room than there is, both get smaller letters,
// and so longer rows.
void Notification_Normal::LateUpdate() {
    constexpr float step = 1.1f;
    Vec2 room = Tran_TitleAndMsg->Size();
    if (Engine::Layout::NeedsOf(*Tran_TitleAndMsg, Engine::Axis::Y).preferred <= room.y) return;
    // The box grows by 1.1 and its scale shrinks by the same factor, so it covers the same area
    // but holds more. Each call takes one step.
    Tran_TitleAndMsg->SetSize(room * step);
    Tran_TitleAndMsg->SetLocalScale(Tran_TitleAndMsg->LocalScale() * (1 / step));
    for (auto& text : {ImgTxt_Title, ImgTxt_Msg}) {
        text->GetNode().SetSize({room.x * step, text->GetNode().Size().y});
        text->ClearText();
    }
}

}  // namespace Game
