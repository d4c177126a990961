#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/gameframework/catalogue/short_list.h"

/// What the shared shell, the farm tree and the local server know about a game.
/// A row of the catalogue names only what differs from the usual game.
namespace Tovani::Game {

using Name = std::string_view;

enum class Form : std::uint8_t { score, level };
enum class Api : std::uint8_t { games, platform };

enum class Palette : std::uint8_t {
    tangerine, strawberry, lemon, apple, melon, blueberry, grape, coconut, cherry, avocado
};

// ---- The player's record ----------------------------------------------------------------------

enum class FieldType : std::uint8_t { integer, longInteger, real, decimal, boolean, text, table };

/// Whose value a record field has after a registration answer.
enum class Keep : std::uint8_t {
    answered,
    local,
    larger,
    smaller,  ///< of two values above 0; a value of 0 or less means "none yet"
    zero,
};

/// A field that a game adds to the shared record.
struct RecordField {
    Name name;
    FieldType type = FieldType::integer;
    Name initial = {};  ///< as JSON; empty: the type's 0, false, null or {}
    Keep keep = Keep::answered;
};

/// A value that is signed or sent under `name`, taken from the record's field `from`.
struct SentField {
    Name name;
    Name from = {};     ///< empty: the field of the same name
    int decimals = -1;  ///< in a signature; negative: shortest form

    constexpr Name source() const { return from.empty() ? name : from; }
};

using SentFields = ShortList<SentField, 10>;

struct RecordSpec {
    ShortList<RecordField, 28> fields = {};  ///< in the order of the JSON
    int sound = 1;
    int music = 1;
    int level = 0;              ///< first value of the level form's own `level`
    bool createdLongAgo = false;  ///< `create_time` starts 100 days back, as `update_time` does
};

// ---- Registration -----------------------------------------------------------------------------

enum class CheckedBy : std::uint8_t { playScene, homeScene, playButton };
enum class GuestLogin : std::uint8_t { none, registersAndPlays, registers, plays };

struct RegistrationSpec {
    int checkHours = 48;  ///< registers when the last save is longer ago; 0: at every start
    CheckedBy checkedBy = CheckedBy::playScene;
    bool afterReplay = true;  ///< checks also when the scene was reloaded for another run
    GuestLogin guestLogin = GuestLogin::none;
    bool walletRegistersFirst = true;
    SentFields signs = {{"ucode"}, {"dappid"}};
    bool authorized = true;  ///< sends the header "Authorization"
    Keep play = Keep::larger;
    Keep score = Keep::answered;
    Keep level = Keep::answered;  ///< the level form's own `level`
    bool alwaysStamps = false;    ///< an answer sets `update_time` also in the record's first minute
};

// ---- End of a run or level --------------------------------------------------------------------

/// The measure that a run is judged by.
struct Measure {
    Name value = "score";
    Name best = "best_score";
    Name previousBest = "pre_best_score";  ///< empty: none is kept
    bool lowerIsBetter = false;
    bool ownRule = false;  ///< the game itself raises its bests (by mode, by pack...)
};

/// Levels that share one best: a difficulty, a pack, a world.
struct LevelGroup {
    Name chosen;  ///< value of `Levels::chosenBy`
    Name best;
    int count = 0;  ///< a best above it doesn't count towards the total; 0: the game counts itself
};

struct Levels {
    Name chosenBy = {};
    ShortList<LevelGroup, 5> groups = {};
    int cap = 0;          ///< highest total; 0: none
    int completedAt = 0;  ///< `completed` from this total on; 0: never
};

enum class ActionReset : std::uint8_t { eachEnd, runStart, never };
enum class ReportRule : std::uint8_t { newBest, always };
enum class ChallengeMode : std::uint8_t { none, offered, judged };

struct GameOverSpec {
    Measure measure = {};
    Levels levels = {};
    int playsAtStart = 0;  ///< added to `play` when a run starts
    int playsAtEnd = 1;
    ActionReset actionReset = ActionReset::eachEnd;
    ReportRule report = ReportRule::newBest;
    SentFields signs = {};   ///< empty: the usual ones of the form, see `GameSpec::gameOverSigns`
    SentFields fields = {};  ///< beyond the shared ones
    ShortList<Name, 8> leftZero = {};  ///< shared fields that this game doesn't fill
    bool authorized = true;
    bool sendsDappid = true;  ///< else null, signed as empty text
    bool marksChallenge = true;  ///< `type` 1 in a challenge
    bool copiesDot = false;
    bool copiesCashVoucher = true;  ///< level form only
    bool rewardBox = true;
};

struct ChallengeSpec {
    ChallengeMode mode = ChallengeMode::judged;
    Name value = "score";
    bool lowerWins = false;
};

// ---- Farm tree --------------------------------------------------------------------------------

struct FarmSpec {
    int order = 0;  ///< 1 at the root of the tree to 90 at its top; 0: not on the tree
    int target = 0;  ///< what a fair player reaches in a first evening; negative: at most that much
    Name value = {};  ///< record field that is judged; empty: `best_score` or `total_completed`
    Name taskText = {};  ///< with {0} for the target; empty: the usual text
};

// ---- Screens ----------------------------------------------------------------------------------

enum class SceneStart : std::uint8_t {
    startPanel,      ///< after a replay straight into play
    alwaysStartPanel,
    play,
};
enum class ReplayButton : std::uint8_t { reload, inPlace, playScene };
enum class HomeButton : std::uint8_t { reload, startPanel, homeScene };
enum class PauseMode : std::uint8_t { stopsTime, timeGoesOn, runState };
enum class SwitchMode : std::uint8_t { nextScene, atOnce, effectsAtOnce, musicAtOnce };
enum class PanelText : std::uint8_t { score, level, own };

struct ScreenSpec {
    SceneStart start = SceneStart::startPanel;
    float startDelay = 0;  ///< seconds before the start panel
    float panelDelay = 0;  ///< seconds before the game-over panel
    PanelText panelText = PanelText::score;
    bool passBadge = true;
    ReplayButton replay = ReplayButton::reload;
    HomeButton home = HomeButton::reload;
    bool map = true;
    PauseMode pause = PauseMode::stopsTime;
    SwitchMode switches = SwitchMode::nextScene;
};

// ---- A game -----------------------------------------------------------------------------------

struct GameSpec {
    Name code;
    Name title;
    Name friendIcon;
    Palette palette = Palette::tangerine;
    Form form = Form::score;
    Api api = Api::games;

    Name dappid;
    Name serverName = {};    ///< empty: `dappid` with a capital first letter
    Name gameOverName = {};  ///< empty: server name + "GameOver"
    ShortList<Name, 6> scenes;  ///< entry first

    FarmSpec farm = {};
    RecordSpec record = {};
    RegistrationSpec registration = {};
    GameOverSpec gameOver = {};
    ChallengeSpec challenge = {};
    ScreenSpec screens = {};

    Name entryScene() const { return scenes[0]; }
    std::string registerPath() const;
    std::string gameOverPath() const;
    std::string settingsKey() const;

    const SentFields& gameOverSigns() const;
    Name farmValue() const;
    /// Whose value the record field has after a registration answer.
    Keep keepOf(Name field) const;
};

}  // namespace Tovani::Game
