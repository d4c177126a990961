#pragma once
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine {

struct PlayOptions {
    float volume = 1;
    float pitch = 1;
    int variant = 1;     // chain step: the next higher notes of sounds that have them; past the last it stays there
    bool vary = true;    // a little in loudness, so that repeats don't tire; hardly in pitch, or they'd be out of tune
    bool shared = true;  // the n-th copy over others is played at 1/n of the volume
};

// Effects and one music loop, by the names of their recipes ("coin", "cosy").
// Until the device is opened, and where there is none, everything runs and is recorded but not heard.
class SoundPlayer {
public:
    struct Played {
        std::string name;
        float volume;  // 0 while effects are muted
        float pitch;
    };

    static constexpr int maxCopies = 7;
    static constexpr double leastApart = .08;  // seconds between two starts of one sound; closer ones are a buzz

    SoundPlayer() = default;
    ~SoundPlayer();
    SoundPlayer(const SoundPlayer&) = delete;
    SoundPlayer& operator=(const SoundPlayer&) = delete;

    // Not for runs without a display. No device is no error: call it again when one has come.
    void openDevice();
    void closeDevice();
    // Fades, and the time after which a copy of a sound no longer counts.
    void update(double seconds);

    // False when the sound does not exist, has only just started or is playing maxCopies times already.
    bool play(std::string_view name, PlayOptions options = {});
    void stopEffects();
    // Seconds; 0 when there is no such sound.
    double length(std::string_view name);

    // The running loop fades out first; asked for again, it goes on.
    void playMusic(std::string_view name, float fadeSeconds = .6f);
    void stopMusic(float fadeSeconds = .6f);
    void setMusicVolume(float volume, float fadeSeconds = 0);
    void lowerMusic(bool lowered);                            // behind what matters more for a while
    float musicHeard() const;                                 // its share of the full volume
    const std::string& music() const { return wantedMusic; }  // empty when none is wanted

    void muteEffects(bool muted);
    void muteMusic(bool muted);
    void setMasterVolume(float volume);
    // All that the scenes of a game may have set; the loop goes on.
    void resetDefaults();
    // Everything, while the app is in the background.
    void pauseAll(bool paused);

    const std::vector<Played>& lastPlayed() const { return played; }  // the newest last, at most 100
    void forgetPlayed() { played.clear(); }

private:
    struct Clip {
        std::vector<int16_t> samples;    // mono, 44.1 kHz
        std::vector<double> countedFor;  // seconds left of each copy
    };
    struct Voices;

    Clip& clip(std::string_view name, int& variant);  // lowers the variant to the last there is
    void startMusic();
    void applyVolumes();

    std::unordered_map<std::string, Clip> clips;    // by file
    std::unordered_map<std::string, double> rests;  // by name: until when it may not start again
    double clock = 0;
    std::vector<Played> played;
    Voices* voices = nullptr;  // none without a device
    uint32_t random = 1;

    std::string wantedMusic;
    std::string wantedFile, runningFile;  // two games may have loops of one name
    float musicVolume = 1, wantedVolume = 1, volumeSpeed = 0;
    float musicFade = 0, fadeSpeed = 0;  // of the running loop: 0 silent, 1 full
    float masterVolume = 1, lowering = 1;
    bool effectsMuted = false, musicMuted = false, musicLowered = false, allPaused = false;
};

// The one player of the process.
SoundPlayer& sounds();

}  // namespace engine
