/*
 * A button that once a second copies name, rank and avatar address from the account into its
 * fields, and draws from these. A guest finds the invitation to sign in where the name would be.
 */
#include "platform/hub/page/player_card.h"

#include "platform/account/base_user.h"
#include "platform/front/web_picture.h"
#include "platform/hub/orchard.h"
#include "platform/look/type.h"

namespace Tovani {

using engine::Painter;
using engine::Rect;
using engine::Vec2;

void PlayerCard::update() {
    // Stands before the early return, because the button's own update has to run on each frame and
    // not once a second.
    engine::Button::update();
    if (!reading.isDue()) return;
    const BaseUser* user = BaseUser::User();
    name = !user ? "点这里登录" : user->nick_name.empty() ? std::string("果友") : BaseUser::GetNickName();
    title = BaseUser::GetClasses();
    avatar = BaseUser::GetAvatar();
}

void PlayerCard::draw(Painter& p) {
    static const engine::Picture fox("fox");
    const Rect box = object().rect();
    const Vec2 round{box.x + 54, box.centre().y};
    p.glow(round - Vec2{0, 12}, {66, 66}, look::ink.alpha(0.22f));
    p.circle(round, 54, look::white);
    // Asked anew at each drawing, so the fox gives way as soon as webPicture() has the avatar.
    if (const engine::Picture own = avatar.empty() ? engine::Picture() : webPicture(avatar)) {
        // 96 inside a disc of 108 leaves a white ring of 6.
        const Rect face = Rect::centred(round, {96, 96});
        p.pushClip(face, 48);
        p.picture(own, face);
        p.popClip();
    } else {
        p.picture(fox, round, 78);
    }
    auto style = look::round(look::rowTitleSize, orchard().deep, look::Align::Left);
    style.width = box.w - 130;
    style.lines = 1;
    p.text(name, {box.x + 130, box.centre().y + 28}, style);
    // The pill grows with the title and keeps 22 free on either side of it.
    const float width = engine::measureText(title, look::body(look::noteSize)).x + 44;
    const Rect pill{box.x + 130, box.centre().y - 58, width, 54};
    p.roundBox(pill, 27, orchard().deep);
    p.text(title, pill.centre(), look::body(look::noteSize, look::white));
}

}  // namespace Tovani
