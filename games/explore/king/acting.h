#pragma once
#include <functional>
#include <string_view>
#include <vector>

namespace Tovani::Game::Explore::King {

/// A puppet that faces right. Limbs hang down at 0 degrees and swing forward above it.
struct Pose {
    float x = 0, y = 0;  ///< from its place on the stage, in stage units
    float lean = 0, head = 0;
    float arm = 8, elbow = 14, wrist = 0;  ///< the near arm, which holds the weapon
    float farArm = -8, farElbow = 14;
    float leg = 5, knee = 0, farLeg = -5, farKnee = 0;
    float facing = 1;  ///< the card is flipped at -1
    float topple = 0;  ///< the whole, forward round its feet
};

enum class Mood { calm, sly, innocent, shocked, stern, sneezing, joyful, out };

/// Moments of a clip that the rules hear of.
enum class Cue {
    onReadymurderComplete,
    onReadymurderEnd,
    onMurdeStart,
    onMurdering,
    onMurderEnd,
    onKingstabing,
    onTakekinging,
    onTakekingEnd,
    onWhistleEnd,
    onPlayKingturnbackthinkStart,
    onPlayKingturnbackthinkEnd,
    onKingturnbackEnd,
    onCorpseEnd,
};

struct Clip {
    struct Key {
        float time;
        Pose pose;
    };
    struct Event {
        float time;
        Cue cue;
    };
    std::string_view name;
    Mood mood;
    std::vector<Key> keys;  ///< the last one ends it
    std::vector<Event> events = {};
    bool loops = false;
    std::string_view says = {};

    float length() const { return keys.back().time; }
    Pose at(float time) const;
};

const Clip& clipNamed(std::string_view name);  ///< the table is in clips.cpp

/// Plays clips on two layers: the sneak lies over the walk, and any other clip ends it with its later cues.
class Animator {
public:
    explicit Animator(std::string_view first = "walk") : base(&clipNamed(first)), playing(base), before(base->at(0)) {}
    float speed = 1;

    void trigger(std::string_view name);
    void advance(float seconds, const std::function<void(Cue)>& heard = {});

    bool in(std::string_view name) const { return base->name == name; }  ///< on the lower layer
    bool sneaking() const { return playing != base; }
    const Clip& clip() const { return *playing; }
    float age() const { return sinceTrigger; }
    Pose pose() const;

private:
    const Clip *base, *playing;
    Pose before;  // that the clip is blended in from
    float time = 0, sinceTrigger = 1;
    size_t nextEvent = 0;
};

}  // namespace Tovani::Game::Explore::King
