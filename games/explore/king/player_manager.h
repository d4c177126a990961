#pragma once
#include <optional>
#include <string>

#include "engine/core/math.h"
#include "engine/core/random.h"
#include "engine/data/record.h"
#include "engine/scene/ease.h"
#include "games/explore/king/acting.h"

namespace Tovani::Game::Explore::King {

class GameManager;

/// A character's look.
struct PlayerData {
    int eye = 0, hair = 0, mouth = 0, nose = 0, body = 0;
    RECORD(eye, hair, mouth, nose, body)

    static constexpr int eyes = 6, hairs = 13, mouths = 3, noses = 3, bodies = 6;
    static PlayerData drawn(engine::Random& random);
    static PlayerData normal() { return {5, 12, 1, 0, 0}; }  ///< the user's
    static std::optional<PlayerData> Player();               ///< of the last one who took the crown
    void SetKing() const;
};

/// A move, and what follows it.
struct Glide {
    engine::Vec2 by;
    float seconds = 0;
    std::function<void()> arrived = {};
    engine::Ease curve = engine::ease::linear;
    float gone = 0;
    bool paused = false;

    void advance(float delta, engine::Vec2& place);
};

/// The king or a pretender: asks for clips, and passes their cues on to the play.
class PlayerManager {
public:
    PlayerManager(GameManager& game, engine::Vec2 position);
    static constexpr int base_number = 36, WeaponsCount = 4;

    PlayerData data;
    int weapon = 0;
    Animator anim;
    engine::Vec2 position;
    Glide move;
    std::string name, textName, textNameKing;
    float baseSpeed = 0;
    int isReadymurderComplete = 0;  ///< steps of this sneak
    bool IsMy = false, isking = false, isDied = false, isCatch = false, isMurder = false, isStartReadyMurder = false;
    bool onScenery = false;  ///< a corpse that is left behind

    void advance(float seconds);
    void setForward(std::function<void()> arrived);

    void playWalk();
    void walking();
    void playKingwalk();
    void playReadymurder();
    void playKingturnbackthink();
    void playKingturnback();
    void playWhistle();
    void playFind();
    void play(std::string_view clip);  ///< at its own speed, whatever the character's state

private:
    void hear(Cue cue);
    float sneakSpeed() const;
    GameManager& game;
};

}  // namespace Tovani::Game::Explore::King
