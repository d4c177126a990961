
/*
 * Paints a round avatar in layers, from a soft shadow and a white disc to a picture clipped to the
 * smaller circle within.
 */
#include "platform/home/portrait.h"

#include "engine/scene/object.h"
#include "platform/account/base_user.h"
#include "platform/front/web_picture.h"
#include "platform/look/palette.h"

namespace Tovani {

void Portrait::draw(engine::Painter& p) {
    engine::Rect box = object().rect();
    p.shadow({box.x, box.y - 10, box.w, box.h}, box.w / 2, 26, look::ink.alpha(0.2f));
    p.circle(box.centre(), box.w / 2, look::white);
    engine::Rect inside = box.grown(-0.07f * box.w);
    static const engine::Picture fox("fox");
    // Asked for anew at each draw, so the fox gives way as soon as webPicture has something to
    // return.
    engine::Picture own = webPicture(avatar ? *avatar : BaseUser::GetAvatar());
    p.pushClip(inside, inside.w / 2);
    p.rect(inside, look::palette(Game::Palette::tangerine).sky);
    if (own) p.picture(own, inside);
    else p.picture(fox, inside.centre(), inside.h * 0.78f);
    p.popClip();
}

}  // namespace Tovani
