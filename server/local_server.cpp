/*
 * Answers the app's requests from a local store. handle serves control requests, pictures and the
 * package first, then wraps everything else in a log entry and a possible fault. answer finds the
 * endpoint, checks session and signature, and runs the endpoint in a transaction; paths without an
 * endpoint may be pages. One mutex lets a single request at a time work with the state, while
 * pauses happen outside it so that others can go on.
 */
#include "server/local_server.h"

#include <atomic>
#include <thread>

#include "platform/account/request.h"
#include "platform/account/signing.h"
#include "platform/device/desk_package.h"
#include "server/account/sessions.h"
#include "server/core/endpoints.h"
#include "server/core/signature.h"
#include "server/pages/pages.h"
#include "server/pictures/pictures.h"

namespace server {
namespace {

const std::filesystem::path& made(const std::filesystem::path& folder) {
    std::error_code fault;
    std::filesystem::create_directories(folder, fault);
    if (fault) throw std::runtime_error("can't make the folder " + folder.string() + ": " + fault.message());
    return folder;
}

// A JSON record, a form's fields, or those of the address.
Json bodyOf(const Request& request) {
    // Only a JSON object is taken as a record. Otherwise the address's fields go in first and the
    // form's after them, so for equal names the form wins.
    if (auto json = Json::parse(request.body); json && json->isObject()) return *json;
    Json fields = Json::Object();
    for (auto& [name, value] : request.query) fields.set(name, value);
    if (request.body.find('=') != std::string::npos)
        for (auto& [name, value] : parseForm(request.body)) fields.set(name, value);
    return fields;
}

// What is 0, false or null is left out.
Json withoutNothings(const Json& answer) {
    if (answer.isList()) {
        Json list = Json::List();
        for (auto& item : answer.items()) list.add(withoutNothings(item));
        return list;
    }
    if (!answer.isObject()) return answer;
    Json record = Json::Object();
    for (auto& [name, value] : answer.members()) {
        // Only members of records are dropped, not items of lists, and empty text stays:
        // {"a":0,"b":[0,{"c":false}]} becomes {"b":[0,{}]}.
        const bool nothing = value.isNumber() ? value.toDecimal() == 0
                             : value.isBool() ? !value.toBool()
                                              : value.isNull();
        if (!nothing) record.set(name, withoutNothings(value));
    }
    return record;
}

Response responseOf(const Json& answer) {
    if (answer.isText()) return {.type = "text/plain; charset=UTF-8", .body = answer.text()};
    return {.body = answer.toText()};
}

// What an announced new version of the app is downloaded from.
Response packageFile() {
    return {.type = "application/vnd.android.package-archive",
            .body = Tovani::deskPackageMark + std::string(200'000, '\n')};
}

}  // namespace

LocalServer::LocalServer(const Options& options)
    : options(options),
      random(options.seed),
      store(made(options.state) / "state.sqlite"),
      log(logFile()),
      http([this](const Request& request) { return handle(request); }) {
    // Comes last, because connection threads may call handle at once and need every member ready.
    // As http is also the last member declared, it is destroyed first, before the store and log
    // its threads use.
    http.start(options.port);
}

Response LocalServer::handle(const Request& request) {
    if (request.path.starts_with("/control/")) {
        std::lock_guard lock(mutex);
        return responseOf(control(request));
    }
    if (request.path.starts_with("/pictures/")) return picture(request.path);
    if (request.path == packagePath) return packageFile();

    auto started = std::chrono::steady_clock::now();
    Json entry;
    entry.set("time", ownClock.text()).set("method", request.method).set("path", request.path);
    // Taken once here, and the same fault then decides the pause, the response and whether the
    // work is done.
    auto fault = faults.take(request.path);
    if (fault) entry.set("fault", true);
    const auto pause = std::chrono::milliseconds(fault ? fault->milliseconds : 0);
    const bool beginsLate = fault && fault->kind == Fault::Kind::delay;
    // A delay waits before the work; other faults wait after it, with the mutex already released.
    if (beginsLate) std::this_thread::sleep_for(pause);
    Response response;
    // The endpoint isn't run here, so the body has to be logged in this branch. A late request is
    // kept as well, to be done afterwards.
    if (fault && fault->prevents()) {
        entry.set("body", RequestLog::withoutSecrets(bodyOf(request)));
        response = fault->response();
        std::lock_guard lock(mutex);
        if (fault->kind == Fault::Kind::late) late.push_back(request);
    } else {
        std::lock_guard lock(mutex);
        response = answer(request, entry);
        // The work has been done and its changes may be committed, yet the peer gets the fault's
        // response instead of the result.
        if (fault && !beginsLate) response = fault->response();
    }
    if (!beginsLate) std::this_thread::sleep_for(pause);
    std::chrono::duration<double, std::milli> spent = std::chrono::steady_clock::now() - started;
    entry.set("status", response.status).set("ms", Decimal(spent.count()).rounded(2));
    if (auto json = Json::parse(response.body)) entry.set("answer", RequestLog::withoutSecrets(*json));
    else if (!response.type.starts_with("text/html")) entry.set("answer", response.body);
    log.add(entry);
    return response;
}

Response LocalServer::answer(const Request& request, Json& entry) {
    auto route = findRoute(request);
    if (!route) {
        if (lowerCase(request.path).starts_with(pagesBase)) return page(services, request);
        return {.status = 404, .body = "{}"};
    }
    auto& endpoint = route->endpoint;
    Call call{services, endpoint.game, request, route->tail, bodyOf(request), {}};
    entry.set("body", RequestLog::withoutSecrets(call.body));

    auto owner = sessionOwner(store, request.header("authorization"));
    auto named = call.body["ucode"].text(call.tail);
    // A session counts only for its own account: with a token of A and a body naming B, the token
    // is logged as wrong. A request that names nobody is taken as the owner's.
    bool signedIn = !owner.empty() && (named.empty() || named == owner);
    entry.set("token", signedIn ? "right" : endpoint.token == Token::none ? "none" : "wrong");
    call.ucode = signedIn ? owner : named;
    if (endpoint.token == Token::required && !signedIn) return responseOf(call.refuse(Tovani::signInExpired));

    if (!endpoint.signs.empty()) {
        auto fields = signedFields(endpoint.signs, call.body);
        bool right = Tovani::Util::GetAppSign(fields) == call.body["sign"].text();
        // Some endpoints accept a second list of signed fields. The log's signed_over shows the
        // first list only.
        if (!right && !endpoint.otherSigns.empty())
            right = Tovani::Util::GetAppSign(signedFields(endpoint.otherSigns, call.body)) == call.body["sign"].text();
        entry.set("sign", right ? "right" : "wrong");
        if (!right) {
            Json expected;
            for (auto& [name, value] : fields) expected.set(name, value);
            entry.set("signed_over", RequestLog::withoutSecrets(expected));
            if (options.strict) return responseOf(call.refuse("签名错误！"));
        }
    }

    Store::Transaction transaction(store);
    auto answer = endpoint.answer(call);
    // An answer with an error other than 0 leaves the transaction uncommitted, so whatever the
    // endpoint wrote before refusing isn't kept.
    if (answer["error"].toInt() == 0) transaction.commit();
    if (!answer.isObject()) return responseOf(answer);
    // As the real servers may write it: with more than the app knows, and with each nothing in it or without any.
    static std::atomic<unsigned> answers = 0;
    // Record answers alternate: the first is stripped of its nothings, the second keeps them and
    // gains a null member and surrounding line breaks, and so on. The counter is atomic and shared
    // by the whole process.
    if (answers++ % 2) return {.body = "\r\n" + answer.set("server", nullptr).toText() + "\r\n"};
    return responseOf(withoutNothings(answer).set("server", "orchard"));
}

}  // namespace server
