/*
 * Registers three sample scenes that put the shared look on show: a start panel over an outdoor
 * backdrop, a pause panel, and a board with score display, shouts and bursts. Their numbers are
 * fixed and their buttons do nothing, so they need no running game.
 */
#include "engine/scene/scenes.h"
#include "engine/scene/camera.h"
#include "engine/ui/canvas.h"
#include "platform/look/backdrop.h"
#include "platform/look/bursts.h"
#include "platform/look/hud.h"
#include "platform/look/panel.h"
using namespace engine;
namespace {
// The constructor of the static `reg` does the registering while the program starts, before any
// scene can be opened by name.
struct Reg { Reg() {
 scenes::add({"trial","LookStart",[]{
   // Being static, the palette can be used by the drawing lambda below without a capture, and
   // outlives this function.
   static auto& pal = look::palette(Tovani::Game::Palette::melon);
   auto& c = Canvas::onto();
   c.child("Back").stretched().add<look::Backdrop>(pal, look::Backdrop::Outdoors);
   auto& hud = look::Hud::onto(c, pal, "fruit-melon", []{});
   // Score and best are functions that the display can ask again, while progress is a plain value.
   hud.score=[]{return 47.0;}; hud.best=[]{return 128.0;}; hud.progress=0.7f;
   auto& p = look::Panel::onto(c, pal);
   // The backdrop is drawn 1300 high from 600 below the scene's box, which places the wanted part
   // of it there.
   p.scene(470, [](Painter& q, Rect r){ look::drawBackdrop(q, {r.x, r.y-600, r.w, 1300}, pal, look::Backdrop::Outdoors); }, "hatching-chick", 460)
    .title("蛋蛋跳跳", look::gameTitleSize).chips({{"trophy","最佳","128"},{"fruit-melon","果子目标","60"}})
    .go("ui/play","开始",[]{}).small({{"ui/home","主页",[]{}},{"ui/wallet","钱包",[]{}},{"ui/volume","声音",[]{}},{"ui/map","地图",[]{}}}).open();
 }, true});
 scenes::add({"trial","LookPause",[]{
   static auto& pal = look::palette(Tovani::Game::Palette::apple);
   auto& c = Canvas::onto();
   c.child("Back").stretched().add<look::Backdrop>(pal, look::Backdrop::Board);
   auto& p = look::Panel::onto(c, pal);
   p.title("暂停").row("ui/music","音乐",true,[](bool){}).row("ui/volume-mute","声音",false,[](bool){}).go("ui/play","继续",[]{}).pair({"ui/home","主页",[]{}},{"ui/replay","重来",[]{}}).open();
 }});
 scenes::add({"trial","LookBoard",[]{
   static auto& pal = look::palette(Tovani::Game::Palette::grape);
   auto& c = Canvas::onto();
   c.child("Back").stretched().add<look::Backdrop>(pal, look::Backdrop::Board);
   auto& hud = look::Hud::onto(c, pal, "fruit-grape", []{});
   hud.score=[]{return 3268.0;}; hud.best=[]{return 12480.0;}; hud.progress=0.3f;
   look::shoutOut(c, {100, 420}, "+128", pal); 
   look::shoutOut(c, {-100, 220}, "完美", pal); 
   auto& b = c.child().add<look::Bursts>(pal); b.confetti(); b.spark({0,0}); b.dust({-200,-200}); b.crumbs({200,-200}, pal.main);
 }});
}} reg;
}
