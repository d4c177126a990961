#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/catalogue/short_list.h"

/// What the shared shell, the farm tree and the local server know about a game.
/// A row of the catalogue names only what differs from the usual game; a row without a member has
/// the value written here.
namespace Tovani::Game {

using Name = std::string_view;

enum class Form : std::uint8_t { score, level };
enum class Api : std::uint8_t { games, platform };

enum class Palette : std::uint8_t {
    tangerine,
    strawberry,
    lemon,
    apple,
    melon,
    blueberry,
    grape,
    coconut,
    cherry,
    avocado
};
Name nameOf(Palette palette);  ///< as in the names of its pictures: "berry-lemon"

// ---- The player's record ----------------------------------------------------------------------

enum class FieldType : std::uint8_t { integer, longInteger, real, decimal, boolean, text, date, table };

/// Whose value a record field has after a registration answer.
enum class Keep : std::uint8_t {
    answered,
    answeredFromInitial,  ///< the answer's, raised to the initial value
    local,
    counted,  ///< the answer's, and what was gained or used here since
    larger,
    smaller,  ///< of the two values above 0; 0 or less means "none yet"
    zero,
};

/// A field that a game adds to the shared record of its form.
struct RecordField {
    Name name;
    FieldType type = FieldType::integer;
    Name initial = {};           ///< as JSON; empty: the type's 0, false, null or {}
    Keep keep = Keep::answered;  ///< see also `GameSpec::keepOf`
};

struct RecordSpec {
    ShortList<RecordField, 22> fields = {};
    bool switchesOn = true;       ///< first value of `sound` and `music`
    bool createdLongAgo = false;  ///< `create_time` starts 100 days back, as `update_time` does
};

// ---- Registration -----------------------------------------------------------------------------

enum class Place : std::uint8_t { playScene, homeScene, bothScenes, playButton };

/// A value in a signature.
struct SignedField {
    Name name;
    Name from = {};     ///< field of the signed record; empty: the field of the same name
    int decimals = -1;  ///< negative: shortest form, at most seven digits

    constexpr Name source() const { return from.empty() ? name : from; }
};

using Signature = ShortList<SignedField, 9>;

struct RegistrationSpec {
    int checkHours = 48;                 ///< registers when the last save is longer ago; 0: at every start
    Place checkedAt = Place::playScene;  ///< and in the home scene, where there is one
    bool afterReplay = true;             ///< checks also when the scene was reloaded for another run
    bool tellsFailure = false;
    bool beforeWallet = true;  ///< else the wallet opens at once
    Signature signature = {{"ucode"}, {"dappid"}};
    bool authorized = true;    ///< sends the header "Authorization"
    bool refreshesUid = true;  ///< else it sends the one that the record holds
    Keep play = Keep::larger;
    Keep score = Keep::answered;
    Keep level = Keep::answered;  ///< the shared `level` of the level form
    bool alwaysStamps = false;    ///< an answer sets `update_time` also in the record's first minute
};

// ---- End of a run or level --------------------------------------------------------------------

/// The record field that must read `is`.
struct When {
    Name field = {};  ///< empty: always
    Name is = {};
};

/// A best and the value that raises it.
struct Best {
    Name value;
    Name best;
    Name previous = {};  ///< takes the old best; empty: nothing does
    When when = {};      ///< for bests by mode, pack or world
    int levels = 0;      ///< above 0: a best from 1 to this counts towards `total_completed`
    bool marks = true;   ///< a new best adds 1 to `action`
};

using Bests = ShortList<Best, 6>;

enum class Total : std::uint8_t {
    none,
    bestLevel,
    sumOfBests,
    countedByGame,  ///< the game sets `total_completed` before it ends or reports a run
};

/// How the level form comes to `total_completed` and `completed`.
struct Completion {
    Total total = Total::bestLevel;
    int offset = 0;            ///< added to the best level
    int cap = 0;               ///< highest total; 0: none
    int completedAt = 0;       ///< `completed` from this total on; 0: never
    bool isBestLevel = false;  ///< `best_level` follows the total without marking a new best

    static constexpr int recordsTotal = -1;  ///< for `completedAt`: the record's `total`, which the game sets
};

/// A record field that grows by a value of every run.
struct Sum {
    Name of = {};
    Name in = {};
};

enum class ActionReset : std::uint8_t { eachEnd, runStart, never };

struct Plays {
    int atStart = 0;
    int atReplay = 0;
    int atEnd = 1;
};

inline constexpr Name notFilled = "-";

/// A field of the game-over request beyond those of its form, or from another source.
struct ReportField {
    Name name;
    FieldType type = FieldType::integer;
    Name from = {};  ///< record field; empty: of the same name; `notFilled`: keeps the type's zero

    constexpr Name source() const { return from.empty() ? name : from; }
};

/// A request carries `action` and `play`, the three scores (score form) or `level`, `best_level`,
/// `pre_best_level`, `completed` and `total_completed` (level form), and what is named here.
struct GameOverSpec {
    /// Judged in this order, the total counted anew before a best that judges it.
    /// Empty: the usual one, see `GameSpec::bests`.
    Bests bests = {};
    bool lowerIsBetter = false;
    Completion completion = {};
    Sum sum = {};
    ActionReset actionReset = ActionReset::eachEnd;
    Plays plays = {};

    bool reportsAlways = false;     ///< else only new bests
    bool reportsChallenges = true;  ///< the same for runs of a challenge
    Signature signature = {};       ///< empty: the usual one, see `GameSpec::gameOverSignature`
    ShortList<ReportField, 17> fields = {};
    ShortList<Name, 5> leftZero = {};  ///< of those, what this game leaves at 0
    bool authorized = true;
    bool sendsDappid = true;     ///< else null, signed as empty text
    bool marksChallenge = true;  ///< `type` 1 in a challenge
    bool copiesDot = false;
    bool copiesCashVoucher = true;  ///< level form only
    bool rewardBox = true;          ///< an answer opens it
};

enum class ChallengeMode : std::uint8_t { none, offered, judged };

struct ChallengeSpec {
    ChallengeMode mode = ChallengeMode::judged;  ///< the level form has none
    Name value = "score";
    bool updatesRecord = true;
};

// ---- Farm tree --------------------------------------------------------------------------------

struct FarmSpec {
    int order = 0;           ///< counted from 1 at the root of the tree to its top; 0: not on the tree
    int target = 0;          ///< what a fair player reaches in a first evening; negative: at most that much
    bool fixed = false;      ///< the target holds whatever the server's tree says
    Name value = {};         ///< record field judged, without fraction; empty: see `GameSpec::farmValue`
    Name passed = {};        ///< counts the levels passed, where the value judged runs one ahead of them
    bool levelTask = false;  ///< the task counts levels
    bool byPassing = false;  ///< the value is the last level passed, not the one reached; the level form's always is
};

struct RanksSpec {
    Name board = {};      ///< the servers' name for it; empty: the dappid
    bool byMode = false;  ///< a board for each mode, see `UIButtonRank::playMode`
};

// ---- Screens ----------------------------------------------------------------------------------

/// What a game without a home scene shows when its scene starts. With one, the play scene starts a run.
enum class SceneStart : std::uint8_t {
    startPanel,  ///< after a replay a run
    alwaysStartPanel,
};
enum class PauseMode : std::uint8_t { stopsTime, timeGoesOn, runState };

struct ScreenSpec {
    SceneStart start = SceneStart::startPanel;
    Place asksAt = Place::playScene;  ///< where the challenge or the farm's task is offered
    float replayDelay = 0;            ///< seconds from a reloaded scene to its run
    bool clockWaits = false;          ///< time stands behind the start panel

    float panelDelay = 0;  ///< seconds before the game-over panel

    bool replaysInPlace = false;  ///< else the play scene is loaded anew
    bool homeReloads = true;      ///< else the start panel opens over the same scene
    bool map = true;              ///< a way to the map of islands
    PauseMode pause = PauseMode::stopsTime;
    bool showsScore = true;  ///< and the best, in the HUD and on the start panel
    bool offersReplay = true;
};

/// Things bought with lucky gems.
struct ShopSpec {
    Name hints = {};               ///< record field that the hint shop fills; empty: no hint shop
    bool negativeAmounts = false;  ///< prices are sent below 0
};

/// What a value counts, and so how it is written: "1,280", "第3关", "12级", "20.000秒", "20.00秒", "35m".
enum class Unit : std::uint8_t { points, level, grade, milliseconds, seconds, metres };

/// Holds also for the bests that the field raises.
struct FieldUnit {
    Name field;
    Unit unit = Unit::points;
};

// ---- A game -----------------------------------------------------------------------------------

struct GameSpec {
    Name code;
    Name title;
    ShortList<Name, 4> help = {};  ///< how it is played, a short sentence a step
    Name friendIcon;
    Palette palette = Palette::tangerine;
    Form form = Form::score;
    Api api = Api::games;

    Name dappid;
    Name serverName = {};    ///< empty: `dappid` with a capital first letter
    Name gameOverName = {};  ///< empty: server name + "GameOver"
    /// Entry first. Some names ("Main") are shared, so from outside a game is entered by its dappid.
    ShortList<Name, 6> scenes;
    Name playSceneName = {};             ///< empty: the entry
    ShortList<FieldUnit, 2> units = {};  ///< other fields count points, `level` and `total_completed` levels

    FarmSpec farm = {};
    RecordSpec record = {};
    RegistrationSpec registration = {};
    GameOverSpec gameOver = {};
    ChallengeSpec challenge = {};
    RanksSpec ranks = {};
    ScreenSpec screens = {};
    ShopSpec shop = {};

    Name entryScene() const { return scenes[0]; }
    Name playScene() const { return playSceneName.empty() ? entryScene() : playSceneName; }
    std::string registerPath() const;
    std::string gameOverPath() const;
    std::string settingsKey() const;

    const Bests& bests() const;
    const Signature& gameOverSignature() const;
    ChallengeMode challengeMode() const;
    /// Record field that the farm tree judges.
    Name farmValue() const;
    /// What a player reads of it, and of the fruit's target.
    Name shownValue() const { return farm.passed.empty() ? farmValue() : farm.passed; }
    bool ripensByPassing() const { return form == Form::level || farm.byPassing; }
    int shownTarget(int target) const { return farm.passed.empty() ? target : target - 1; }
    Unit unitOf(Name field) const;
    /// Whose value the record field has after a registration answer outside a run.
    Keep keepOf(Name field) const;
};

}  // namespace Tovani::Game
