/*
 * Parses the text of a recipe into layers of chords placed in steps, and turns written notes into
 * hertz. readRecipe goes line by line: a colon opens a layer, with readLayer taking the settings
 * before it and readNotes the pattern after it, a leading "|" continues the latest layer, and
 * other lines set values of the whole recipe. What cannot be read throws. Notes stay text here, so
 * a misspelt one only throws once pitchOf gets it.
 */
#include "tools/sounds/recipe.h"

#include <cmath>
#include <sstream>
#include <stdexcept>

namespace {

[[noreturn]] void fail(const std::string& what) { throw std::runtime_error(what); }

// stod stops quietly at the first character it cannot use, so the count of used ones must match:
// "3x" uses 1 of 2 and fails. Empty text leaves it at 0 and fails too.
double numberOf(const std::string& text) {
    size_t used = 0;
    double value = 0;
    try {
        value = std::stod(text, &used);
    } catch (const std::exception&) {
    }
    if (used == 0 || used != text.size()) fail("not a number: \"" + text + "\"");
    return value;
}

Layer readLayer(const std::string& head) {
    std::istringstream words(head);
    Layer layer;
    words >> layer.instrument;
    for (std::string word; words >> word;) {
        const size_t equals = word.find('=');
        if (equals == std::string::npos) fail("expected name=value, not \"" + word + "\"");
        const std::string name = word.substr(0, equals);
        const double value = numberOf(word.substr(equals + 1));
        if (name == "gain") layer.gain = value;
        else if (name == "step") layer.step = value;
        else if (name == "length") layer.length = value;
        else if (name == "at") layer.at = value;
        else if (name == "lowpass") layer.lowpass = value;
        else if (name == "glide") layer.glide = value;
        else if (name == "pan") layer.pan = value;
        else if (name == "octave") layer.octave = int(value);
        else fail("no setting \"" + name + "\"");
    }
    return layer;
}

// Each word but "|" takes one step. "C4 - . E4+G4" gives a chord at 0 with length 2, one of two
// notes at 3 with length 1, and 4 steps. As steps is kept in the layer, a continued pattern goes
// on where the last line stopped.
void readNotes(Layer& layer, const std::string& text) {
    std::istringstream words(text);
    for (std::string word; words >> word;) {
        if (word == "|") continue;
        if (word == "-") {
            // The chord may come from an earlier line, so a note can be held across a line break.
            if (layer.chords.empty()) fail("\"-\" without a note before it");
            ++layer.chords.back().length;
        } else if (word != ".") {
            Chord chord{layer.steps, 1, {}};
            std::istringstream notes(word);
            for (std::string note; std::getline(notes, note, '+');) chord.notes.push_back(note);
            layer.chords.push_back(chord);
        }
        ++layer.steps;
    }
}

}  // namespace

Recipe readRecipe(const std::string& text) {
    Recipe recipe;
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string first;
        if (!(words >> first) || first[0] == '#') continue;
        // The bar must stand as a word of its own. readNotes gets the whole line and skips it.
        if (first == "|") {
            if (recipe.layers.empty()) fail("a pattern goes on before it began");
            readNotes(recipe.layers.back(), line);
        } else if (const size_t colon = line.find(':'); colon != std::string::npos) {
            recipe.layers.push_back(readLayer(line.substr(0, colon)));
            readNotes(recipe.layers.back(), line.substr(colon + 1));
        } else {
            // A setting without a value leaves this empty, which numberOf rejects.
            std::string value;
            words >> value;
            if (first == "bpm") recipe.bpm = numberOf(value);
            else if (first == "level") recipe.level = numberOf(value);
            else if (first == "room") recipe.room = numberOf(value);
            else if (first == "swing") recipe.swing = numberOf(value);
            else if (first == "length") recipe.length = numberOf(value);
            else if (first == "variants") recipe.variants = int(numberOf(value));
            else fail("cannot read \"" + line + "\"");
        }
    }
    if (recipe.layers.empty()) fail("a recipe without notes");
    return recipe;
}

double pitchOf(const std::string& note, int octave, int raise) {
    static const std::string letters = "C D EF G A B";  // at their semitones
    static const std::string scale = "CDEGA";
    const size_t letter = letters.find(note[0]);
    // A space would be found among the letters, hence the second test. Plain hertz ignore octave
    // and raise.
    if (letter == std::string::npos || note[0] == ' ') return numberOf(note);
    int semitone = int(letter);
    size_t next = 1;
    if (next < note.size() && note[next] == '#') ++semitone, ++next;
    else if (next < note.size() && note[next] == 'b') --semitone, ++next;
    if (next < note.size()) octave = int(numberOf(note.substr(next)));
    // F and B are not in the scale and keep their pitch whatever the raise.
    if (const size_t degree = scale.find(note[0]); raise != 0 && degree != std::string::npos) {
        // A4 raised by 1 is 4 + 1 = 5, which wraps to C and adds an octave: C5. The sum must not
        // be negative, as it picks a letter of the scale.
        const int raised = int(degree) + raise;
        semitone = int(letters.find(scale[size_t(raised % 5)]));
        octave += raised / 5;
    }
    // A4 is 9 semitones above C4, so it gives exactly 440. A semitone of -1, from Cb, lands on the
    // B below.
    return 440 * std::exp2((semitone - 9) / 12. + octave - 4);
}
