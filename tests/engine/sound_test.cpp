/*
 * Plays sounds and music through the player and checks which requests are accepted, how loud they
 * are and which variant is taken. Time passes only through update(), so the tests set the pace
 * themselves and need no audio device. Accepted sounds are read back from the player's own list,
 * where each entry has a name and a volume.
 */
#include "engine/sound/sound.h"

#include <SDL.h>
#include <gtest/gtest.h>
#include "engine/sound/excerpt.h"

namespace engine {
namespace {

// Without variation the volumes can be compared with exact numbers.
constexpr PlayOptions exact{.vary = false};

bool playLater(SoundPlayer& player, std::string_view name, PlayOptions options = exact) {
    // The same sound is refused when it comes again too soon, so the clock first moves on by the
    // smallest gap.
    player.update(SoundPlayer::leastApart);
    return player.play(name, options);
}

TEST(Sound, CopiesShareTheVolumeAndTheEighthIsDropped) {
    SoundPlayer player;
    for (int n = 1; n <= SoundPlayer::maxCopies; ++n) {
        EXPECT_TRUE(playLater(player, "cheer"));
        // The nth copy gets 1/n of the volume: the second plays at 0.5, the fourth at 0.25.
        EXPECT_FLOAT_EQ(player.lastPlayed().back().volume, 1.f / float(n));
    }
    EXPECT_FALSE(playLater(player, "cheer"));
    EXPECT_TRUE(player.play("tap", exact)) << "other sounds are not held up";

    // After a further 0.7 of its length the sound no longer counts as crowded and comes back at
    // full volume.
    player.update(player.length("cheer") * .7);
    EXPECT_TRUE(player.play("cheer", exact));
    EXPECT_FLOAT_EQ(player.lastPlayed().back().volume, 1);
}

TEST(Sound, ManyAtOnceAreNoBuzz) {
    SoundPlayer player;
    for (int frame = 0; frame < 60; ++frame, player.update(1 / 60.))
        for (int step : {1, 2, 3}) player.play("coin", {.variant = step});
    // One second brings 180 requests, of which 12 are listed.
    EXPECT_EQ(player.lastPlayed().size(), 12u);
}

TEST(Sound, ChainStepsClimbToTheLastVariant) {
    SoundPlayer player;
    // The first variant has the bare name. Steps past the last one stay on it, so 40 gives coin_5,
    // and a sound without variants plays as itself.
    for (int step : {1, 3, 5, 40}) playLater(player, "coin", {.variant = step});
    player.play("tap", {.variant = 9});
    std::vector<std::string> names;
    for (const auto& played : player.lastPlayed()) names.push_back(played.name);
    EXPECT_EQ(names, (std::vector<std::string>{"coin", "coin_3", "coin_5", "coin_5", "tap"}));
}

TEST(Sound, MissingSoundsAndMutedOnesAreHarmless) {
    SoundPlayer player;
    EXPECT_FALSE(player.play("no such sound"));
    EXPECT_EQ(player.length("no such sound"), 0);
    player.muteEffects(true);
    // A muted sound still counts as played, at volume 0, so callers needn't ask about the setting.
    EXPECT_TRUE(player.play("tap"));
    EXPECT_EQ(player.lastPlayed().back().volume, 0);
}

TEST(Sound, WhatAGameHasSilencedIsHeardAfterIt) {
    SoundPlayer player;
    player.playMusic("calm", 0);
    player.muteEffects(true), player.muteMusic(true), player.setMusicVolume(0), player.setMasterVolume(0);
    player.lowerMusic(true);
    player.resetDefaults();
    // The music comes back gradually, so it gets two seconds before it is measured.
    for (int second = 0; second < 2; ++second) player.update(1);
    EXPECT_TRUE(player.play("tap", exact));
    EXPECT_EQ(player.lastPlayed().back().volume, 1);
    EXPECT_EQ(player.musicHeard(), 1);
}

TEST(Sound, AnExcerptIsCutFromACopyAndEndsWithTheSound) {
    SoundPlayer player;
    // From 0.1 to 0.3 leaves 0.2 s. An end past the sound stops at its end, and a range that runs
    // backwards isn't played.
    EXPECT_NEAR(player.length(excerpt("pass", .1, .3)), .2, .002);
    EXPECT_NEAR(player.length(excerpt("pass", .1, 99)), player.length("pass") - .1, .002);
    EXPECT_TRUE(player.play(excerpt("pass", .1, .3)));
    EXPECT_FALSE(player.play(excerpt("pass", .3, .1)));
}

TEST(Sound, PlaysThroughADevice) {
    // SDL reads the hint when the audio opens, so it must be set before openDevice(). The dummy
    // driver needs no hardware.
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
    SoundPlayer player;
    player.playMusic("cosy", .1f);
    player.openDevice();
    for (int frame = 0; frame < 60; ++frame) {
        player.play("coin");
        player.update(1 / 60.);
        if (frame == 20) player.playMusic("calm", .1f);
        // An unknown loop in the middle of playing must do no harm.
        if (frame == 40) player.playMusic("no such loop", 0);
    }
    player.pauseAll(true);
    player.pauseAll(false);
    player.closeDevice();
    EXPECT_TRUE(player.play("tap")) << "goes on without a device";
}

}  // namespace
}  // namespace engine
