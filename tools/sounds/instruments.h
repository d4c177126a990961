#pragma once
#include <string>
#include <vector>

constexpr int sampleRate = 44100;

struct Partial {
    double ratio;  // to the note's pitch
    double gain;
    double decay = 0;  // seconds until it has fallen to a third; 0 holds for the note's length
};

struct Noise {
    double gain = 0;
    double centre = 0;  // Hz; 0 follows the note's pitch
    double decay = 0;   // seconds; 0 swells and fades over the note's length
};

struct Instrument {
    std::vector<Partial> partials;
    double attack = .002;
    double release = .06;
    Noise noise;
    double ownPitch = 440;  // of a note written "x"
    double bendFrom = 1;    // the pitch starts at this multiple ...
    double bendTime = 0;    // ... and settles within about this many seconds
};

struct Note {
    double pitch;
    double length = 0;   // seconds; 0 rings until it has died away
    double glideTo = 0;  // pitch at the end of the length; 0 stays
    double gain = 1;
    double lowpass = 0;  // Hz; 0 is open
};

// Throws when there is no such instrument.
const Instrument& instrument(const std::string& name);
std::vector<float> playNote(const Instrument& instrument, const Note& note);
