/*
 * Builds the table of clips in which clipNamed() looks. Single poses are constants; small helpers
 * move, tilt or mirror them, gait() and toAndFro() string them into keys, and allClips() adds
 * moods, cues and captions. Keys and cues have to be in order of time, since Clip::at() takes the
 * first later key and Animator reads cues forwards. Looping clips begin and end in the same pose,
 * so they close without a jump.
 */
#include <algorithm>

#include "engine/core/ensure.h"
#include "games/explore/king/acting.h"

namespace Tovani::Game::Explore::King {

namespace {

constexpr float reach = 1.45f;  // how far a whole sneak goes

// Sets the place instead of adding to it: without a y the pose's own height becomes 0, which is
// why sneak() passes tiptoe.y on.
constexpr Pose moved(Pose pose, float x, float y = 0) { return pose.x = x, pose.y = y, pose; }
constexpr Pose nodding(Pose pose, float lean, float head) { return pose.lean = lean, pose.head = head, pose; }
// Swaps the legs alone, so the near arm keeps its pose with the weapon.
constexpr Pose otherFoot(Pose pose) {
    std::swap(pose.leg, pose.farLeg);
    std::swap(pose.knee, pose.farKnee);
    return pose;
}
// Swaps the upper arms as well; elbows and wrist stay as they were.
constexpr Pose otherSide(Pose pose) { return std::swap(pose.arm, pose.farArm), otherFoot(pose); }

// clang-format off
//                        x  y    lean head  arm elbow wrist  far arm    leg knee  far leg  facing topple
constexpr Pose stride    {0, 0,     3,   0,  -22,  30,  20,   26,  30,   26,  -6,  -22, -14};
constexpr Pose passing   {0, .05f,  1,   2,    2,  24,  20,    2,  24,   -2,   0,   24, -56};
constexpr Pose strut     {0, 0,    -7, -10,  -26,  70,  10,   34,  50,   32,   0,  -20,  -8};
constexpr Pose highKnee  {0, .07f, -4,  -6,    4,  70,  10,    4,  50,   -2,   0,   52, -70};
constexpr Pose tiptoe    {0, .08f, -6,  10,   50,  80, -25,   70,  60,   92,-105,   14, -34};
constexpr Pose crouch    {0, 0,    26, -18,   62,  62, -20,   84,  30,   62, -52,  -14, -58};
// This and the next three poses carry x = reach themselves, so murder and takeking can go on where
// the sneak has ended.
constexpr Pose windUp    {reach, .25f, -18, 6, 170, 35, -10,  70,  20,   50, -70,  -16, -20};
constexpr Pose thrust    {reach, 0, 26, -16,  104,   6, -88, -60,  20,   62, -56,  -42,  -4};
constexpr Pose waiting   {reach, 0, -8, -26,  140,  10,   0, 125,  20,   26, -44,    6, -34};
constexpr Pose cheering  {reach, .45f, -6, -10, 215, -10, -70, 135, 10,  36, -60,  -20, -40};
constexpr Pose idle      {0, 0,    -7, -22,  -38,  20, -130, -34,  24,    4,   0,   -6,   0};
// Differs from idle mainly in the near leg, 24 against 4, so swinging between the two taps the
// foot.
constexpr Pose toeUp     {0, 0,    -3, -14,  -42,  20, -130, -38,  24,   24,  -8,   -6,   0};
constexpr Pose startled  {0, .7f, -16, -10,  225, -25,   0,  125,  30,   56, -50,  -44, -40};
constexpr Pose handsUp   {0, 0,    -8,   4,  215, -20,   0,  135,  25,   24, -36,    4, -26};
// This and flung are each swung against their own otherFoot(), so that just the legs kick.
constexpr Pose dangling  {0, .5f,   6,  20,  -80, -10,   0,   85,  10,   44, -40,  -30, -40};
constexpr Pose flung     {0, .3f, -20, -20,  200,  10,   0,  130,  10,   60, -30,  -40, -30,  1,  50};
constexpr Pose fist      {0, 0,     8,   8,   64, 104,   0,  -16,  30,    6,   0,   -8,   0};
constexpr Pose inhale    {0, .06f,-18, -28,   56, 110,   0,  -40,  20,   10,   0,   -8,   0};
constexpr Pose scratch   {0, 0,    -4,  12,  205, -70,   0,   10,  60,    6,   0,   -8,   0};
constexpr Pose stretch   {0, .12f,-14, -22,  215, -15,   0,  140,  15,    2,   0,   -4,   0};
constexpr Pose glare     {0, 0,    14, -10,  -42,  84,   0,  112,  84,   20, -14,  -16,   0, -1};
constexpr Pose stabbed   {.2f, .5f, -26, -26, 215, -10,  0,  130,  20,  -20, -50,  -40, -40};
constexpr Pose reeling   {.3f, 0,  12,  18,   60,  90,   0,  -70,  20,   30, -50,  -10, -40, -1, -10};
// The topple of -86 lays the figure almost flat. kingstab ends in this pose and corpse holds it,
// so the two join without a jump.
constexpr Pose fallen    {-.9f, .35f, 0,  -6,  40,  30,   0,  150,  10,   14, -10,   30, -50, -1, -86};
constexpr Pose heap      {0, .3f,   8,  16,   50,  40,   0,  -30,  20,   84, -10,  100, -30,  1, -24};
constexpr Pose charging  {0, .1f,  14,  -8,   30,  70, -30,  -40,  80,   52, -30,  -34, -60};
constexpr Pose booting   {0, .1f, -24,   6,  -50,  40,   0,   60,  30,  104,  -4,   -8,  -6};
// clang-format on

std::vector<Clip::Key> gait(Pose apart, Pose together, float seconds) {
    // A round is two steps of two beats. Halfway through, the other leg and arm are in front; a
    // round of 1 second has its keys at 0, 0.25, 0.5, 0.75 and 1.
    const float beat = seconds / 4;
    return {
        {0, apart}, {beat, together}, {2 * beat, otherSide(apart)}, {3 * beat, otherFoot(together)}, {seconds, apart}};
}

std::vector<Clip::Key> toAndFro(Pose one, Pose other, float seconds, int times = 1) {
    std::vector<Clip::Key> keys;
    // Makes 2 * times + 1 keys, so the last is the first pose again. Five times in 3.5 seconds
    // gives 11 keys, 0.35 apart.
    for (int i = 0; i <= 2 * times; ++i) keys.push_back({seconds * float(i) / float(2 * times), i % 2 ? other : one});
    return keys;
}

// Four seconds to the king's back, and two with the sword raised: his first cough falls into every first sneak.
Clip sneak() {
    Clip clip{"readymurder", Mood::sly, {{0, otherFoot(crouch)}}};
    // A step takes 0.8 seconds and covers 0.29: up on tiptoe at half time, down in a crouch at the
    // end, with the feet changing from step to step. The fifth ends at 4 seconds with x = 1.45.
    for (int step = 0; step < 5; ++step) {
        const float end = 0.8f * float(step + 1), x = reach * float(step + 1) / 5;
        clip.keys.push_back({end - 0.4f, moved(step % 2 ? otherFoot(tiptoe) : tiptoe, x - reach / 8, tiptoe.y)});
        clip.keys.push_back({end, moved(step % 2 ? otherFoot(crouch) : crouch, x)});
        // Falls 0.2 seconds before the foot is down: at 0.6, 1.4, 2.2, 3 and 3.8.
        clip.events.push_back({end - 0.2f, Cue::onReadymurderComplete});
    }
    // The raised sword waits at a height of 0.08, leans forward and back once, and goes up to the
    // full 0.25 at 6.2 seconds.
    const Pose poised = moved(windUp, reach, .08f);
    for (const auto& [time, pose] : {std::pair{4.6f, poised}, {5.1f, nodding(poised, -8, 0)}, {5.6f, poised}})
        clip.keys.push_back({time, pose});
    clip.keys.push_back({6.2f, windUp});
    // length() reads the last key, so this has to follow the last key added.
    clip.events.push_back({clip.length(), Cue::onReadymurderEnd});
    return clip;
}

Clip think(std::string_view name, Mood mood, std::string_view says, std::vector<Clip::Key> keys) {
    // Has to be read before keys is moved from below.
    const float end = keys.back().time;
    return {
        name,  mood, std::move(keys), {{0, Cue::onPlayKingturnbackthinkStart}, {end, Cue::onPlayKingturnbackthinkEnd}},
        false, says};
}

std::vector<Clip> allClips() {
    using enum Cue;
    using enum Mood;
    // The fields are name, mood, keys, events, loops and says. A clip that doesn't loop holds its
    // last pose until another is triggered. The cue of kingturnback lies at the very end of its
    // loop and so is heard once a round. In murder, onMurdering comes at 0.35 seconds, just before
    // the thrust is fully out at 0.36.
    return {
        {"walk", calm, gait(stride, passing, 1), {}, true},
        {"kingwalk", calm, gait(strut, highKnee, 1.33f), {}, true},
        sneak(),
        {"whistle", innocent, toAndFro(idle, toeUp, 3.5f, 5), {{3.5f, onWhistleEnd}}},
        {"murder",
         sly,
         {{0, moved(crouch, reach)}, {.25f, windUp}, {.36f, thrust}, {.8f, nodding(thrust, 20, -10)}},
         {{0, onMurdeStart}, {.35f, onMurdering}, {.8f, onMurderEnd}}},
        {"takeking",
         joyful,
         {{0, waiting},
          {.85f, nodding(waiting, -2, -8)},
          {1, nodding(moved(crouch, reach), 6, 0)},
          {1.3f, moved(cheering, 1, .6f)},
          {1.6f, moved(stretch, .45f)},
          {1.9f, moved(cheering, 0, .35f)},
          {2.3f, strut}},
         {{.9f, onTakekinging}, {2.3f, onTakekingEnd}}},
        {"find",
         shocked,
         {{0, startled}, {.2f, startled}, {.4f, handsUp}, {.6f, nodding(handsUp, -3, -4)}, {.8f, handsUp}}},
        {"caught", shocked, toAndFro(dangling, otherFoot(dangling), .36f), {}, true, "冤枉啊"},
        {"prison", shocked, toAndFro(flung, otherFoot(flung), .25f), {}, true},
        think("kingturnbackthink", sneezing, "咳咳！", toAndFro(fist, nodding(fist, 22, 20), 1.2f, 3)),
        think("kingturnbackthink2", sneezing, "阿…阿嚏！",
              {{0, fist}, {.6f, inhale}, {.72f, nodding(fist, 34, 26)}, {1.4f, fist}}),
        think("kingturnbackthink3", stern, "嗯？", toAndFro(scratch, nodding(scratch, -8, 0), 1, 3)),
        think("kingturnbackthink4", sneezing, "哈欠…",
              {{0, fist}, {.5f, stretch}, {1.1f, nodding(stretch, -20, -30)}, {1.5f, fist}}),
        {"kingturnback", stern, toAndFro(glare, nodding(glare, 20, -4), .8f), {{.8f, onKingturnbackEnd}}, true},
        {"kingstab",
         shocked,
         {{0, stabbed},
          {.3f, stabbed},
          {.65f, reeling},
          {1, fallen},
          {1.1f, moved(fallen, fallen.x, .55f)},
          {1.2f, fallen}},
         {{.1f, onKingstabing}}},
        {"corpse", out, {{0, fallen}, {.5f, fallen}}, {{.5f, onCorpseEnd}}},
        {"kingbreathe", calm, toAndFro(nodding(fist, -6, -10), nodding(fist, -10, -16), 2), {}, true},
        {"kingdied", out, toAndFro(heap, nodding(heap, 12, 26), 2.4f), {}, true},
        {"capture", stern, gait(charging, highKnee, .4f), {}, true},
        {"back", calm, gait(strut, highKnee, .5f), {}, true},
        {"kick", stern, {{0, booting}, {.4f, booting}, {.8f, strut}}},
    };
}

}  // namespace

const Clip& clipNamed(std::string_view name) {
    // Built once, at the first call, and not changed afterwards, so the references given out stay
    // valid. Animator relies on this: it keeps pointers to clips and tells them apart by address.
    static const std::vector<Clip> clips = allClips();
    const auto found = std::ranges::find(clips, name, &Clip::name);
    // Has to come before found is dereferenced, since a name that is not in the table leaves it at
    // the end.
    engine::ensure(found != clips.end(), "no clip ", name);
    return *found;
}

}  // namespace Tovani::Game::Explore::King
