/*
 * Writes down as text what each game sends and what lies in the settings, and compares it with a
 * text kept in the project. A listener stands in for the servers; a record filled with
 * recognisable numbers is sent to it twice, once to register and once to report the end. Each
 * request is checked for its signature and then described by how it differs from the usual game of
 * the same form. The player must exist before the first request, and the two usual games must be
 * described before the real ones. On a difference the new text is left under build and the test
 * fails.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>

#include "engine/core/log.h"
#include "engine/data/hash.h"
#include "platform/account/base_user.h"
#include "platform/account/device.h"
#include "platform/account/endpoints.h"
#include "platform/account/signing.h"
#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/kit/settings_store.h"
#include "server/core/signature.h"
#include "tests/engine/local_site.h"

/// App and local server share their formulas, so only what is written down tells that the real servers and the stores
/// on players' phones are still understood.
namespace Tovani::Game::test {
namespace {

using engine::concat;
using engine::Json;

// Relative, like the path under build, so the test has to run in the project's top folder.
constexpr const char* file = "docs/sent-and-stored.txt";

/// Takes all servers' place, and keeps what came last.
class Listener {
public:
    Listener() {
        // One handler takes every POST, whatever its path, and an empty object is enough of an
        // answer here.
        server.Post(".*", [this](const httplib::Request& request, httplib::Response& response) {
            heard = request;
            response.set_content("{}", "application/json");
        });
        server.start();
        useLocalServer(concat("http://127.0.0.1:", server.port));
    }
    ~Listener() { useLocalServer({}); }
    httplib::Request take() {
        // The handler fills the request while the app's call is under way, so it may be read only
        // once nothing is pending. Taking it also empties it, so a send that fails can't be
        // mistaken for the one before.
        EXPECT_TRUE(engine::http().waitIdle(60));
        return std::exchange(heard, {});
    }

private:
    // Declared before the server and therefore destroyed after it, since the server's handler
    // writes here.
    httplib::Request heard;
    LocalSite server;
};

void takePart(GameRecord& record) {
    record.Register([](const GameUser*) {});
}
void reportEnd(GameRecord& record) {
    record.SendGameOver([](const GameOver*) {});
}

/// A number for each name, so that a request shows which field of the record a member came from.
int numberOf(Name name) {
    // Unsigned, so that long names wrap around in a defined way. The result lies between 100 and
    // 9999: "uid" adds up to 115792, which leaves 6892 and gives 6992. Two names could share a
    // number, but the same name has the same one in every run.
    unsigned number = 0;
    for (const char letter : name) number = number * 31 + static_cast<unsigned char>(letter);
    return static_cast<int>(100 + number % 9900);
}

httplib::Request request(Listener& servers, const GameSpec& game, void (*send)(GameRecord&)) {
    GameRecord record(game);  // without what the game's own code adds
    const auto fill = [](Name name, auto& value) {
        using engine::fromTree;
        // A field that can't take a number, such as a date, gets a fixed moment instead, so the
        // text doesn't change with the day.
        if (!fromTree(Json(numberOf(name)), value)) fromTree(Json("2026-12-27T08:00:00"), value);
    };
    GameUser::eachField(record.user(), fill);
    send(record);
    return servers.take();
}

// What describes the device differs between machines and would make the text differ with it.
std::string text(const Json& value) { return value.text() == deviceText() ? "the phone" : value.toText(); }

/// What both have alike is left out.
std::string difference(const Json& usual, const Json& own) {
    std::string lines;
    // The signature follows from all other members and would differ for each game, so it is left
    // out; it has been checked by itself.
    for (const auto& [name, value] : own.members())
        if (name != "sign" && (!usual.has(name) || text(usual[name]) != text(value)))
            lines += concat("        ", name, " ", text(value), "\n");
    for (const auto& [name, value] : usual.members())
        if (!own.has(name)) lines += concat("        no ", name, "\n");
    return lines;
}

/// The first game of a form is the usual one.
std::string describe(Listener& servers, const GameSpec& game, const Signature& signs, void (*send)(GameRecord&)) {
    const httplib::Request sent = request(servers, game, send);
    Json body = Json::parse(sent.body).value_or(Json());
    std::string signedText;
    // Rebuilds the signature as the local server does: name=value& for each signed field, then the
    // key, as MD5 in upper case. The body must still be as it was sent.
    for (const auto& [name, value] : server::signedFields(signs, body)) signedText += name + "=" + value + "&";
    EXPECT_EQ(body["sign"].text(), engine::md5(signedText + "key=" + signingKey(), engine::HexCase::Upper));

    // Each game sends its own dappid, which would otherwise show up as a difference every time.
    // Any other dappid is still reported.
    if (body["dappid"].text() == game.dappid) body.set("dappid", "its own");
    // Lives as long as the program, with one entry for each form and kind of request. Only the
    // first body is kept; that game is compared with nothing and so lists all its members, while
    // later ones list what differs.
    static std::map<std::pair<Form, void (*)(GameRecord&)>, Json> usual;
    const auto [known, first] = usual.try_emplace({game.form, send}, body);
    return concat("    ", sent.path, " signs ", signedText,
                  sent.get_header_value("Authorization") == "the token" ? "" : ", sends no token", "\n",
                  difference(first ? Json() : known->second, body));
}

std::string describe(Listener& servers, const GameSpec& game) {
    // The two requests have separate entries among the usual ones, so it doesn't matter which
    // argument is evaluated first.
    return concat(describe(servers, game, game.registration.signature, takePart),
                  describe(servers, game, game.gameOverSignature(), reportEnd));
}

std::string withoutHost(std::string address) {
    const std::size_t host = address.find("//") + 2;
    return address.replace(host, address.find('/', host) - host, "…");
}

std::string stored() {
    std::string lines = "the account under baseuserUser, with";
    // Needs the account that createUser has stored. Only the names of its members are listed, not
    // their values.
    const auto account = Json::parse(engine::settings().getText("baseuserUser"));
    for (const auto& [name, value] : account->members()) lines += " " + name;
    // Written through the store but read from the settings beneath it, to show the form in which
    // the values really lie there.
    CSettingsStore::setInt("coins", 250);
    CSettingsStore::setString("name", "果园");
    return concat(lines, "\nthe coins 250 as ", engine::settings().getText("coins"), "\nthe name 果园 as ",
                  engine::settings().getText("name"), "\n");
}

}  // namespace

TEST(SentAndStored, IsAsWrittenDown) {
    engine::setLogHook([](engine::LogLevel, std::string_view) {});  // else it tells of each request
    BaseUser player;
    player.ucode = "the player", player.mobile = "the mobile", player.acode = "the acode", player.token = "the token";
    player.uid = 7;
    AccountOwned::forgetAll();
    BaseUser::createUser(player);

    std::string now =
        "What the real servers and players' phones know of the app. The test SentAndStored compares it and says how to "
        "make it\nanew. Of each game: the two addresses, what is signed, and what the usual game of its form sends "
        "otherwise.\n\n";
    constexpr Base bases[] = {Base::platform, Base::games};
    std::vector<std::string> real;
    // The real addresses have to be read before the listener puts its own in their place.
    for (const Base base : bases) real.push_back(withoutHost(baseAddress(base)));
    {
        Listener servers;
        for (std::size_t i = 0; i < std::size(bases); ++i)
            now += concat(withoutHost(baseAddress(bases[i])), " stands for ", real[i], "\n");
        now += '\n';
        for (const Form form : {Form::score, Form::level}) {
            const Name name = form == Form::score ? "score" : "levels";
            // A bare game with just a form, a name and a scene. Described first, it becomes the
            // usual one for its form.
            now += concat("the usual game by ", name, "\n",
                          describe(servers, {.form = form, .dappid = name, .scenes = {"Main"}}));
        }
        // Sorted by code, so the text doesn't depend on the order of the catalogue.
        std::map<Name, const GameSpec*> games;
        for (const GameSpec& game : catalogue()) games[game.code] = &game;
        for (const auto& [code, game] : games)
            now += concat("\n", code, ", by ", game->form == Form::score ? "score" : "levels", ", kept under ",
                          game->settingsKey(), "\n", describe(servers, *game));
    }
    now += "\nIn the settings lie\n" + stored();

    std::ifstream written(file);
    // A file that can't be opened reads as empty and counts as a difference.
    if (now == std::string{std::istreambuf_iterator<char>(written), {}}) return;
    // The stream is closed at the end of the statement, so diff finds the whole text.
    std::ofstream("build/sent-and-stored.txt") << now;
    const std::string compare = concat("diff ", file, " build/sent-and-stored.txt");
    EXPECT_NE(std::system(compare.c_str()), 0);
    FAIL()
        << "The real servers or players' phones would no longer understand the app. If they have learnt the new way:\n"
        << "    mv build/sent-and-stored.txt " << file;
}

}  // namespace Tovani::Game::test
