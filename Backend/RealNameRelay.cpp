#include "Backend/RealNameRelay.h"

#include <httplib.h>

#include <algorithm>

#include "Backend/NationalId.h"
#include "Backend/Settings.h"
#include "Engine/Core/Json.h"
#include "Engine/System/Ciphers.h"

namespace Backend {
namespace {

using namespace Engine;

constexpr size_t MostReports = 1000;

struct Result {
    int status = 0;
    std::string pi;
    DESCRIBE(Result, Plain, status, pi)
};
struct Data {
    Result result;
    DESCRIBE(Data, Plain, result)
};
struct Reply {
    int errcode = 0;
    std::string errmsg = "ok";
    std::optional<Data> data;
    DESCRIBE(Reply, Plain, errcode, errmsg, data)
};

struct Body {
    std::string data;
    DESCRIBE(Body, Plain, data)
};
struct Identity {
    std::string name, idNum, ai;
    DESCRIBE(Identity, Plain, name, idNum, ai)
};
struct Visit {
    int no = 0;
    std::string si;
    int bt = -1;
    int64_t ot = 0;
    int ct = 0;
    std::string di, pi;
    DESCRIBE(Visit, Plain, no, si, bt, ot, ct, di, pi)
};
struct Visits {
    std::vector<Visit> collections;
    DESCRIBE(Visits, Plain, collections)
};

struct Refusal {
    int code;
    const char* message;
};

/// The made-up people of the test service and what is said of them.
struct TestCase {
    std::string_view number, account;
    int status;
};
constexpr TestCase TestCases[] = {{"110000190101010001", "100000000000000001", 0},
                                  {"110000190201010009", "200000000000000001", 1},
                                  {"110099190101010001", "300000000000000001", 2}};

constexpr Refusal BadSignature = {1001, "the signature does not fit"},
                  BadBody = {1002, "the body can't be read"}, BadName = {2001, "no name given"},
                  BadNumber = {2002, "no such national ID number"},
                  UnknownPerson = {2003, "nothing is known of this account"},
                  BadVisit = {3001, "an incomplete report"};

std::string Write(const Reply& reply) {
    return WriteJson(reply, {.indent = 0});
}

/// Runs one step of the relay; what it refuses becomes the reply.
template <class Step>
std::string Answered(Step step) {
    try {
        return step();
    } catch (const Refusal& refusal) {
        return Write({refusal.code, refusal.message, {}});
    }
}

void CheckSignature(const httplib::Request& request, const Settings& settings) {
    std::string text = settings.keys.secretKey;
    if (request.has_param("ai")) text += "ai" + request.get_param_value("ai");
    for (const char* name : {"appId", "bizId", "timestamps"}) text += name + request.get_header_value(name);
    text += request.body;
    const bool isOurs = request.get_header_value("appId") == settings.keys.appId &&
                        request.get_header_value("bizId") == settings.keys.bizId;
    if (!isOurs || request.get_header_value("sign") != Ciphers::ToHex(Ciphers::Sha256(text)))
        throw BadSignature;
}

/// The deciphered body of a signed request.
template <class T>
T Open(const httplib::Request& request, const Settings& settings) {
    CheckSignature(request, settings);
    Body body;
    T content;
    try {
        const std::string key = Ciphers::FromHex(settings.keys.secretKey);
        if (ReadJson(request.body, body) &&
            ReadJson(Ciphers::Unseal(key, Ciphers::FromBase64(body.data)), content))
            return content;
    } catch (const std::invalid_argument&) {
    }
    throw BadBody;
}

/// The same person gets the same id in every game of the business.
std::string PlayerId(const Settings& settings, const std::string& number) {
    return Ciphers::ToHex(Ciphers::Sha256(settings.keys.bizId + number)).substr(0, 38);
}

std::string WriteResult(int status, const std::string& playerId) {
    return Write({0, "ok", Data{{status, status == 0 ? playerId : ""}}});
}

bool IsTest(const httplib::Request& request) {
    return request.path.starts_with("/test/");
}

const TestCase& FindTestCase(std::string_view number, std::string_view account) {
    for (const TestCase& one : TestCases)
        if (one.number == number || one.account == account) return one;
    throw UnknownPerson;
}

}  // namespace

std::string RealNameRelay::Check(const httplib::Request& request, const Settings& settings,
                                 const std::string& today) {
    return Answered([&] {
        const auto identity = Open<Identity>(request, settings);
        const std::string playerId = PlayerId(settings, identity.idNum);
        if (IsTest(request)) return WriteResult(FindTestCase(identity.idNum, "").status, playerId);
        if (identity.name.empty()) throw BadName;
        if (!IsNationalId(identity.idNum, today)) throw BadNumber;
        const bool isRefused = std::ranges::count(settings.refusedPeople, identity.idNum) > 0;
        return Answer(people[identity.ai] = {isRefused ? 2 : 0, playerId, settings.checksStillRunning});
    });
}

std::string RealNameRelay::Query(const httplib::Request& request, const Settings& settings) {
    return Answered([&] {
        CheckSignature(request, settings);
        const std::string account = request.get_param_value("ai");
        if (IsTest(request)) {
            const TestCase& person = FindTestCase("", account);
            return WriteResult(person.status, PlayerId(settings, std::string(person.number)));
        }
        const auto person = people.find(account);
        if (person == people.end()) throw UnknownPerson;
        return Answer(person->second);
    });
}

std::string RealNameRelay::Answer(Person& person) {
    if (person.stillChecking > 0) {
        --person.stillChecking;
        return WriteResult(1, "");
    }
    return WriteResult(person.status, person.playerId);
}

std::string RealNameRelay::Report(const httplib::Request& request, const Settings& settings) {
    return Answered([&] {
        for (const Visit& visit : Open<Visits>(request, settings).collections) {
            if (visit.pi.empty() || visit.si.size() != 32 || visit.bt < 0 || visit.bt > 1) throw BadVisit;
            reports.push_back({visit.pi, visit.bt == 1, visit.ot});
            if (reports.size() > MostReports) reports.pop_front();
        }
        return Write({});
    });
}

}  // namespace Backend
