/*
 * Turns the words of the command line into a Script. One loop takes them in order: a word without
 * dashes names the scene, flags and settings go straight into the script's fields, and whatever is
 * left becomes a timed step. The small parsers above `read` cut the text of a value apart and
 * report failure by their result, which `read` turns into a message and an empty return. Only
 * after the loop are the end of play settled and the steps sorted by time, so options may come in
 * any order.
 */
#include "app/shot/script.h"
#include "engine/data/parse_number.h"

#include <algorithm>
#include <cmath>
#include <iostream>

namespace app {

namespace {

// Leaves `value` alone on failure, so a caller's default survives. Infinity is refused because it
// is what `Script::atEnd` stands for.
bool number(std::string_view text, double& value) {
    const auto read = engine::parseNumber<double>(text);
    if (!read || !std::isfinite(*read)) return false;
    value = *read;
    return true;
}

// Splits at the first comma: "540,1600" gives x 540 and y 1600. Without a comma, or with a half
// that is no number, there is no point.
std::optional<engine::Vec2> point(std::string_view text) {
    auto comma = text.find(',');
    double x, y;
    if (comma == text.npos || !number(text.substr(0, comma), x) || !number(text.substr(comma + 1), y)) return {};
    return engine::Vec2{static_cast<float>(x), static_cast<float>(y)};
}

// "gem=5000,water=20" becomes an object with gem 5000 and water 20. Commas split first, so a value
// can't hold one. A value that doesn't parse as JSON is kept as text, and an empty text gives an
// empty object.
std::optional<engine::Json> values(std::string_view text) {
    engine::Json read = engine::Json::Object();
    while (!text.empty()) {
        auto one = text.substr(0, text.find(','));
        auto equals = one.find('=');
        if (equals == one.npos) return {};
        auto value = one.substr(equals + 1);
        read.set(std::string(one.substr(0, equals)), engine::Json::parse(value).value_or(engine::Json(value)));
        // The last pair has no comma behind it, so the step is cut to what is left;
        // `remove_prefix` must not go past the end.
        text.remove_prefix(std::min(one.size() + 1, text.size()));
    }
    return read;
}

// "end" becomes infinity, which sorts behind every number of seconds. Negative moments are
// refused.
bool moment(std::string_view text, double& at) {
    if (text == "end") return at = Script::atEnd, true;
    return number(text, at) && at >= 0;
}

/// Takes "/SECONDS" off the end of what the step names.
bool readLength(Script::Step& step) {
    // Without a slash `step.seconds` keeps what the caller put there. "left/0.5" leaves "left" in
    // `what` and 0.5 in `seconds`.
    const auto slash = step.what.rfind('/');
    if (slash == step.what.npos) return true;
    const bool read = number(step.what.substr(slash + 1), step.seconds);
    step.what.erase(slash);
    return read;
}

// The length has to come off first, or it would stick to the last point. "540,1600:300,900/0.5"
// gives two points and 0.5 seconds; fewer than two points make no drag.
bool readDrag(Script::Step& step) {
    if (!readLength(step)) return false;
    std::string_view text = step.what;
    while (!text.empty()) {
        auto end = std::min(text.find(':'), text.size());
        auto p = point(text.substr(0, end));
        if (!p) return false;
        step.points.push_back(*p);
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return step.points.size() >= 2;
}

}  // namespace

std::optional<Script> Script::read(const std::vector<std::string>& words) {
    Script script;
    // Its `nullopt` converts to the return type of `read`, so reporting and giving up fit in one
    // return. The first wrong word ends the reading.
    auto wrong = [](const std::string& word, const char* why) {
        std::cerr << "shot: " << word << (word.empty() ? "" : ": ") << why << ". See ./shot --help\n";
        return std::nullopt;
    };
    for (size_t i = 0; i < words.size(); ++i) {
        std::string word = words[i];
        if (!word.starts_with("--")) {
            if (!script.scene.empty()) return wrong(word, "one scene at a time");
            script.scene = word;
            continue;
        }
        if (word == "--signed-in") {
            script.signedIn = true;
            continue;
        }
        if (word == "--times" || word == "--roam" || word == "--person") {
            (word == "--times" ? script.times : word == "--roam" ? script.roam : script.person) = true;
            continue;
        }
        // The number is optional. A next word that is no number isn't consumed but read in the
        // next round, and `seconds` stays 0.
        if (word == "--play") {
            double seconds = 0;
            if (i + 1 < words.size() && number(words[i + 1], seconds)) ++i;
            script.play = seconds;
            continue;
        }
        constexpr std::string_view withMoment[]{"--texts", "--faults", "--offline", "--online"};
        constexpr std::string_view withValue[]{"--tap",    "--drag",    "--key",   "--type", "--tilt",
                                               "--out",    "--until",   "--seed",  "--size", "--insets",
                                               "--monkey", "--account", "--record"};
        // Options in `withMoment` carry their moment in the same word: "--texts@3" is split into
        // "--texts" and "@3", the form a value with nothing before its moment would have. Those in
        // `withValue` take the next word, whatever it is.
        std::string value;
        if (const auto name = word.substr(0, word.find('@')); std::ranges::count(withMoment, name))
            value = word.substr(name.size()), word = name;
        else if (!std::ranges::count(withValue, word)) return wrong(word, "is unknown");
        else if (i + 1 < words.size()) value = words[++i];
        else return wrong(word, "needs a value");

        double n = 0;
        if (word == "--seed" || word == "--monkey" || word == "--until") {
            if (!number(value, n) || n < 0) return wrong(value, "is no number");
            if (word == "--seed") script.seed = static_cast<uint64_t>(n);
            else if (word == "--monkey") script.monkey = static_cast<int>(n);
            else script.end = n;
            continue;
        }
        if (word == "--account" || word == "--record") {
            // "--record" needs a name before its first colon, and the pairs start behind it. For
            // "--account" the 0 means that the pairs start at once.
            auto colon = word == "--record" ? value.find(':') : 0;
            auto read =
                colon == value.npos ? std::nullopt : values(std::string_view(value).substr(colon ? colon + 1 : 0));
            if (!read) return wrong(value, "has no values like gem=5000,water=20");
            // Account values are set one by one, so several "--account" options add up. A record
            // is put into a copy of "records", which then replaces the old one.
            if (word == "--account")
                for (auto& [name, given] : read->members()) script.account.set(name, given);
            else
                script.account.set("records",
                                   engine::Json(script.account["records"]).set(value.substr(0, colon), *read));
            script.signedIn = true;
            continue;
        }
        if (word == "--insets") {
            auto covered = point(value);
            if (!covered) return wrong(value, "is no pair like 90,60");
            script.insets = *covered;
            continue;
        }
        // The bounds are checked before the conversion to int, so 1080x2400 passes and 80x2400
        // doesn't.
        if (word == "--size") {
            auto x = value.find('x');
            double w, h;
            if (x == value.npos || !number(value.substr(0, x), w) || !number(value.substr(x + 1), h) || w < 90 ||
                h < 90 || w > 8192 || h > 8192)
                return wrong(value, "is no size like 1080x2400");
            script.width = static_cast<int>(w), script.height = static_cast<int>(h);
            continue;
        }

        Step step{};
        // The last "@" counts, so typed text may hold others: "a@b@3" types "a@b" at second 3.
        auto at = value.rfind('@');
        if (word == "--out" && at != value.npos) {
            // Each moment but the last becomes a picture of its own with `more` set. "a.png@1,2,3"
            // gives pictures at 1 and 2, each time erasing the moment just read, until "a.png@3"
            // is left for the ordinary path below.
            for (auto comma = value.find(',', at); comma != value.npos; comma = value.find(',', at)) {
                Step earlier{.kind = Step::Picture, .what = value.substr(0, at), .more = true};
                if (!moment(value.substr(at + 1, comma - at - 1), earlier.at))
                    return wrong(value, "ends in @SECONDS,SECONDS…");
                script.steps.push_back(std::move(earlier));
                value.erase(at + 1, comma - at);
            }
        }
        if (at == value.npos || !moment(value.substr(at + 1), step.at))
            return wrong(word + " " + value, "ends in @SECONDS");
        step.what = value.substr(0, at);
        // Text that reads as a point is tapped there; other text stays in `what` alone.
        if (word == "--tap") {
            step.kind = Step::Tap;
            if (auto p = point(step.what)) step.points = {*p};
        } else if (word == "--drag") {
            step.kind = Step::Drag;
            if (!readDrag(step)) return wrong(step.what, "is no drag like 540,1600:300,900");
        } else if (word == "--key") {
            step.kind = Step::Key;
            // Replaces the default of 0.3 seconds, which would otherwise hold for a key without a
            // length.
            step.seconds = 0;
            if (!readLength(step)) return wrong(value, "is no key like left/0.5@2");
        } else if (word == "--tilt") {
            step.kind = Step::Tilt;
            if (auto p = point(step.what)) step.points = {*p};
            else return wrong(step.what, "is no tilt like 0.5,0");
        } else if (word == "--offline" || word == "--online") {
            step.kind = word == "--offline" ? Step::Offline : Step::Online;
        } else if (word == "--type") {
            step.kind = Step::Type;
        } else if (word == "--out") {
            step.kind = Step::Picture;
        } else {
            step.kind = word == "--texts" ? Step::Texts : Step::Faults;
        }
        // Play must outlast a drag or a held key: one of 0.5 seconds at 2 moves the end to at
        // least 2.55. Kinds before Picture in the enum act on the game, so they can't wait for its
        // end.
        const bool lasts = step.kind == Step::Drag || step.kind == Step::Key;
        if (step.at != atEnd) script.end = std::max(script.end, step.at + (lasts ? step.seconds + 0.05 : 0));
        else if (step.kind < Step::Picture) return wrong(word, "can't wait for the end");
        script.steps.push_back(std::move(step));
    }
    if (script.roam && !script.monkey) return wrong("--roam", "goes with --monkey N");
    // Covers the earlier moments of "--out", which skip the check above, and an "--until" that
    // came after a step and set a smaller end.
    for (const Step& step : script.steps)
        if (step.at != atEnd) script.end = std::max(script.end, step.at);
    if (script.scene.empty()) return wrong("", "which scene? --list names them");
    // Stable, so steps of the same moment stay in the order they were given. Those at the end come
    // last, since infinity is the largest.
    std::stable_sort(script.steps.begin(), script.steps.end(), [](auto& a, auto& b) { return a.at < b.at; });
    return script;
}

}  // namespace app
