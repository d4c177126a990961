#pragma once
#include <deque>
#include <memory>
#include <utility>

#include "games/explore/king/player_manager.h"

namespace Tovani::Game::Explore::King {

enum class GameState { Prepare, Playing, GameOver };
enum Mode { court, office, clockMode };

enum class Event {
    drawSword,
    beFound,
    whistle,
    murder,
    changeClothes,
    surprised,
    soldierMoving,
    kick,
    fall,
    sword,
    crownfall,
    blownose,
    cough,
    step,
    scored,
    userCaught,
    userKilled,
};

/// Two pieces, each 57 wide and ending at its x, that take turns.
struct BackgroundScene {
    static constexpr float width = 57, speed = 0.02f * 60;
    float sence01 = 42, sence02 = 99, travelled = 0;
    bool isStop = false;
    float advance(float seconds);  ///< gives how far it has moved
};

/// The two guards, who wait in the left wing.
struct SoldierManager {
    static constexpr float SoldierA = -12.6f, SoldierB = -10.4f;
    engine::Vec2 position;
    Glide move;
    Animator anim{"back"};
    bool carrying = false;
};

/// The play: times the king's turns, takes the touches, and runs capture, dungeon, stab and change of king.
class GameManager {
public:
    /// `gems`: the account's lucky gems by the worth of one. `titles`: what pretenders are called.
    GameManager(engine::Random& random, int type, float gems, std::vector<std::string> titles);
    GameManager(const GameManager&) = delete;

    engine::Random& random;
    const int type;
    const float gems;
    int score = 0;
    std::string murderName;  ///< the title drawn last
    GameState state = GameState::Prepare;
    std::unique_ptr<PlayerManager> king, player;
    std::vector<std::unique_ptr<PlayerManager>> corpses;
    std::deque<std::unique_ptr<PlayerManager>> queDeads;
    SoldierManager soldiers;
    BackgroundScene scenery;
    engine::Vec2 camera;
    bool tip = false, charge = false;
    float progressBar = 0;  ///< 0 to 1

    void advance(float seconds);
    void onTouchStart();
    void onTouchUp();
    void playReadymurder();  ///< a computer pretender sneaks within 1 to 6 seconds, out of turn
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }
    std::string GetKingName() const { return type == office ? "老板" : "国王"; }
    bool isKingwalk() const { return king->anim.in("kingwalk"); }
    int stepsToCatch() const { return std::clamp(score / 64, 1, 3); }

    // --- from the characters ---
    void tell(Event event) { events.push_back(event); }
    void onKingturnbackCheck();
    void onKingturnbackEnd();
    void onMurderKing();
    void onTakekinging();
    void onTakekingEnd();

private:
    void loadPlayer();
    void Repeating();
    void whistle();
    void find();
    void onCaught();
    void showDungeon();
    void Dieds();
    void gain();
    void lose(Event how);

    std::vector<std::string> titles;
    std::vector<Event> events;
    Glide cameraMove;
    float second = 0;
    std::optional<float> untilSneak;
    int repeatCount = 0, repeatMax = 6, KingturnbackCount = 0;
    bool isStart = false, isTouchUp = true;
};

}  // namespace Tovani::Game::Explore::King
