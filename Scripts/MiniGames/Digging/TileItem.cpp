/*
 * Shows a tile's remaining taps as a picture, plays its cracking, and removes it once it is
 * broken. The tile only reports a click through OnClick; whoever listens decides which tiles lose
 * a tap.
 */
#include "Scripts/MiniGames/Digging/TileItem.h"

#include "Engine/Motion/Animator.h"
#include "Engine/Room/Collider.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/SceneMethods.h"
#include "Scripts/Framework/Time/DelayCallAction.h"

namespace Game {
FOUND_BY_NAME(PolygonClickImage)
FOUND_BY_NAME(TileItem)

DESCRIBED(TileItem, Component, _hexSpr, _Image, _UIBtn, anim)

bool PolygonClickImage::IsHit(Vec2 world) const {
    if (!_polygon) _polygon = Get<Engine::PolygonCollider>();
    return _polygon ? _polygon->Contains(world) : KKImage::IsHit(world);
}

void TileItem::Created() {
    ExtendMethods::SetOnClick(_UIBtn, {this, [this] { OnClick(*this); }});
}

void TileItem::SetTouchNum(int32_t taps) {
    touchNum = taps;
    // With three pictures, 2 taps show the second and 5 would show the third. At 0 the last
    // picture stays.
    if (taps > 0) _Image->SetSprite(_hexSpr[std::min(size_t(taps), _hexSpr.size()) - 1]);
}

void TileItem::SetGray(bool isGray) {
    const int32_t shade = isGray ? 188 : 255;
    EngineExtensions::SetColor255(*_Image, shade, shade, shade, 255);
}

void TileItem::CutDounTouchNum() {
    const int32_t before = touchNum;
    SetTouchNum(before - 1);
    // From 3 taps animation 1 plays, from 2 animation 2, from 1 animation 3. Below zero nothing
    // plays.
    if (touchNum >= 0 && touchNum < int32_t(_hexSpr.size()))
        anim->Play(Format("DigGame_Hexagon_{0}", 4 - before), 0);
}

void TileItem::Destroy() {
    _Image->raycastTarget = false;
    DelayCallAction::Instance()->DelayStart(0.5f, {&GetNode(), [node = &GetNode()] { node->Destroy(); }});
}

}  // namespace Game
