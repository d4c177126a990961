#pragma once
#include "platform/catalogue/game_spec.h"
#include "platform/gameframework/game_scene.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/look/backdrop.h"

namespace Tovani::Game {

using PaintWorld = void (*)(engine::Painter&, engine::Rect screen, const look::Palette&);

/// What stands round a scene that is neither home nor play.
struct Side {
    std::string title;  ///< of a header with a back button; none for a list that brings its own
    std::string back;   ///< the scene that it and the back key lead to; else the game's entry
};

/// Gives each scene of a game's row its class. One constant in the game's folder:
///
///     static const auto game = GamePlay("V2048", "cosy").board<Field>();
///
/// A separate home scene needs no class: it is the start panel.
class GamePlay {
public:
    GamePlay(Name code, std::string music, look::Backdrop::Kind backdrop = look::Backdrop::Board);
    GamePlay(const GameSpec& row, std::string music, look::Backdrop::Kind backdrop = look::Backdrop::Board);

    /// Play on `shell.field()`, in screen units: in the row's play scene, or in another one.
    template <class T>
    GamePlay board(Name scene = {}) {
        return add(scene, {.role = Scene::board, .make = make<T>});
    }
    /// Play in a world: the class calls `shell.flatWorld` or `shell.deepWorld`.
    template <class T>
    GamePlay world(Name scene = {}) {
        return add(scene, {.role = Scene::world, .make = make<T>});
    }
    /// Home and side scenes cover the screen in its units, over the backdrop or over a world that they make.
    template <class T>
    GamePlay home() {
        return add(game->spec.entryScene(), {.role = Scene::home, .make = make<T>});
    }
    template <class T>
    GamePlay side(Name scene, Side side = {}) {
        return add(scene, {.role = Scene::side, .make = make<T>, .frame = std::move(side)});
    }
    GamePlay side(Name scene, void (*build)(Shell&), Side side = {});
    /// The game's own world behind its boards, in place of the backdrop.
    GamePlay painted(PaintWorld paint);
    GamePlay record(RecordRules rules);

    struct Scene {
        enum Role : uint8_t { unknown, board, world, home, side } role = unknown;
        GameScene& (*make)(engine::Object&) = GamePlay::make<GameScene>;
        void (*build)(Shell&) = nullptr;
        Side frame;
    };
    struct Description {
        const GameSpec& spec;
        std::string music;
        look::Backdrop::Kind backdrop;
        PaintWorld paint = nullptr;
        std::vector<Scene> scenes;  ///< in the row's order
    };

private:
    template <class T>
    static GameScene& make(engine::Object& host) {
        return host.add<T>();
    }
    GamePlay add(Name name, Scene scene);

    Description* game;
};

}  // namespace Tovani::Game
