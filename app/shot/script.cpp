#include "app/shot/script.h"

#include <algorithm>
#include <charconv>
#include <iostream>

namespace app {

const char* const scriptHelp =
    R"(shot: plays a scene without a display, on a virtual clock, and shows what a player would see.

  ./shot --list                                   every scene
  ./shot SCENE --out a.png@2.5 --texts@3          a picture after 2.5 s of play, the visible texts after 3 s
  ./shot SCENE --tap 开始@0.5 --drag 540,1600:300,900@1.2 --key escape@3
  ./shot GAME --play --out a.png@3,8,end          the game's own player wins its fruit; "end" shows the result

SCENE is a name of --list, DAPPID/NAME where games share one, or a GAME: its dappid or its folder (zo, agile/zo).

  --tap TEXT@T | X,Y@T         taps the control or the part of a web page that shows the text (waits for it up
                               to 3 s), or a point
  --drag X,Y:X,Y[:X,Y…][/S]@T  drags through the points in S seconds (0.3); twice the same point: holds.
                               What begins meanwhile takes the next finger
  --key NAME[/S]@T             held for S seconds; escape is the back key; also left, right, up, down, space …
  --tilt X,Y@T                 1,0: the phone's right edge points down; 0,1: its upper edge; 0,0: it lies flat
  --offline@T  --online@T      the network goes, and comes back
  --type TEXT@T                types into the field that has the focus
  --out FILE@T[,T…]            writes a PNG; of several moments side by side. T may be "end": after all else
  --texts@T                    prints the visible texts and where they are
  --until T                    plays on until then
  --times                      draws every frame and tells how long frames took
  --seed N                     the same run again
  --size 1080x2400             the screen in pixels; 540x960 when not given
  --insets 90,60               what the phone covers above and below, in units
  --signed-in                  with an account on a local server of its own
  --account NAME=VALUE,…       signed in, and starts with these: gem=5000,nick_name=小果农; fruits=25 are open on
                               the farm tree; crop=1,poured=300 is a rose (2: a fortune tree) that had so much
  --record GAME:FIELD=VALUE,…  signed in, with this in the game's record (its dappid): VidirIzoz:best_easy_level=40
  --play [S]                   signed in with the game as the current fruit, its player plays (after the taps
                               given, and for at least S seconds) until the target is met, and lets the run end;
                               fails unless the server accepted the result and the fruit opened
  --monkey N                   N random touches, drags and back presses, while some answers come late or never.
                               Stays in the game, signed in, with most touches in play; a screen that nothing
                               can leave fails the run
  --roam                       the monkey goes wherever its touches lead

An error in the log fails every run; a missing picture, sound, music or text is one.

Points are as read off a picture: 1080 units across, counted from the upper left corner.
)";

namespace {

bool number(std::string_view text, double& value) {
    auto r = std::from_chars(text.data(), text.data() + text.size(), value);
    return r.ec == std::errc() && r.ptr == text.data() + text.size();
}

std::optional<engine::Vec2> point(std::string_view text) {
    auto comma = text.find(',');
    double x, y;
    if (comma == text.npos || !number(text.substr(0, comma), x) || !number(text.substr(comma + 1), y)) return {};
    return engine::Vec2{static_cast<float>(x), static_cast<float>(y)};
}

std::optional<engine::Json> values(std::string_view text) {
    engine::Json read = engine::Json::Object();
    while (!text.empty()) {
        auto one = text.substr(0, text.find(','));
        auto equals = one.find('=');
        if (equals == one.npos) return {};
        auto value = one.substr(equals + 1);
        read.set(std::string(one.substr(0, equals)), engine::Json::parse(value).value_or(engine::Json(value)));
        text.remove_prefix(std::min(one.size() + 1, text.size()));
    }
    return read;
}

bool moment(std::string_view text, double& at) { return text == "end" ? (at = Script::atEnd, true) : number(text, at); }

/// Takes "/SECONDS" off the end of what the step names.
bool readLength(Script::Step& step) {
    const auto slash = step.what.rfind('/');
    if (slash == step.what.npos) return true;
    const bool read = number(step.what.substr(slash + 1), step.seconds);
    step.what.erase(slash);
    return read;
}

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
    auto wrong = [](const std::string& word, const char* why) {
        std::cerr << "shot: " << word << (word.empty() ? "" : ": ") << why << ". See ./shot --help\n";
        return std::nullopt;
    };
    for (size_t i = 0; i < words.size(); ++i) {
        std::string word = words[i];
        if (word == "--help") return script.help = true, script;
        if (word == "--list") return script.list = true, script;
        if (!word.starts_with("--")) {
            if (!script.scene.empty()) return wrong(word, "one scene at a time");
            script.scene = word;
            continue;
        }
        if (word == "--signed-in" || word == "--times" || word == "--roam") {
            (word == "--times" ? script.times : word == "--roam" ? script.roam : script.signedIn) = true;
            continue;
        }
        if (word == "--play") {
            double seconds = 0;
            if (i + 1 < words.size() && number(words[i + 1], seconds)) ++i;
            script.play = seconds;
            continue;
        }
        constexpr std::string_view withMoment[]{"--texts", "--offline", "--online"};
        constexpr std::string_view withValue[]{"--tap",    "--drag",    "--key",   "--type", "--tilt",
                                               "--out",    "--until",   "--seed",  "--size", "--insets",
                                               "--monkey", "--account", "--record"};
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
            auto colon = word == "--record" ? value.find(':') : 0;
            auto read =
                colon == value.npos ? std::nullopt : values(std::string_view(value).substr(colon ? colon + 1 : 0));
            if (!read) return wrong(value, "has no values like gem=5000,water=20");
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
        auto at = value.rfind('@');
        if (word == "--out" && at != value.npos) {
            for (auto comma = value.find(',', at); comma != value.npos; comma = value.find(',', at)) {
                Step earlier{.kind = Step::Picture, .what = value.substr(0, at), .more = true};
                if (!number(value.substr(at + 1, comma - at - 1), earlier.at))
                    return wrong(value, "ends in @SECONDS,SECONDS…");
                script.steps.push_back(std::move(earlier));
                value.erase(at + 1, comma - at);
            }
        }
        if (at == value.npos || !moment(value.substr(at + 1), step.at))
            return wrong(word + " " + value, "ends in @SECONDS");
        step.what = value.substr(0, at);
        if (word == "--tap") {
            step.kind = Step::Tap;
            if (auto p = point(step.what)) step.points = {*p};
        } else if (word == "--drag") {
            step.kind = Step::Drag;
            if (!readDrag(step)) return wrong(step.what, "is no drag like 540,1600:300,900");
        } else if (word == "--key") {
            step.kind = Step::Key;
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
            step.kind = Step::Texts;
        }
        const bool lasts = step.kind == Step::Drag || step.kind == Step::Key;
        if (step.at != atEnd) script.end = std::max(script.end, step.at + (lasts ? step.seconds + 0.05 : 0));
        else if (step.kind != Step::Picture && step.kind != Step::Texts) return wrong(word, "can't wait for the end");
        script.steps.push_back(std::move(step));
    }
    if (script.roam && !script.monkey) return wrong("--roam", "goes with --monkey N");
    for (const Step& step : script.steps)
        if (step.at != atEnd) script.end = std::max(script.end, step.at);
    if (script.scene.empty()) return wrong("", "which scene? --list names them");
    std::stable_sort(script.steps.begin(), script.steps.end(), [](auto& a, auto& b) { return a.at < b.at; });
    return script;
}

}  // namespace app
