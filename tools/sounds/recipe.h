#pragma once
#include <string>
#include <vector>

// A recipe is a text file; see docs/assets.md.
struct Chord {
    int at = 0;      // in steps
    int length = 1;  // in steps
    std::vector<std::string> notes;
};

struct Layer {
    std::string instrument;
    double gain = 0;     // dB
    double step = 0;     // between notes: ms in sounds, beats in music
    double length = 0;   // of a note, same unit; 0 rings freely (music: as long as written)
    double at = 0;       // start, same unit
    double lowpass = 0;  // Hz
    double glide = 0;    // Hz at the end of the note
    double pan = 0;      // -1 left to 1 right
    int octave = 4;      // of notes written without one
    int steps = 0;       // length of the whole pattern
    std::vector<Chord> chords;
};

struct Recipe {
    double bpm = 0;     // 0: a sound; else a music loop
    double level = -9;  // dB: peak of a sound; how loud a loop is on the whole, above its usual level
    double room = 0;    // echo, 0 to 1
    double swing = 0;   // part of a step by which every second one comes late
    double length = 0;  // ms after which a sound has faded out; 0 lets it ring
    int variants = 1;   // each next one is a note higher
    std::vector<Layer> layers;
};

Recipe readRecipe(const std::string& text);

// Hertz of "A4", "C#3", "Bb3", "E" (in the given octave) or "300"; letters go up by `raise` notes of the scale C D E G
// A.
double pitchOf(const std::string& note, int octave, int raise);
