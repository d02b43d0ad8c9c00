/*
 * Asks for a real name and ID number and lets the player through once the relay confirms them.
 * IfNeedOpen skips the dialog for a player with a stored pi. Otherwise OnCheckClick sends the
 * request, and OnAnswer asks again through AskAgain, refuses, or saves the identity and calls
 * Pass. The name and number are those last reported by the input fields when an edit ended.
 * AskWhiteList sets the shared isInWhiteList, which Report reads.
 */
#include "Scripts/Services/Login/Pop_Authentication.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

#include "Engine/Core/Unicode.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Time/DateTimeExtension.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Services/BuiltIn.h"
#include "Scripts/Services/Masked.h"
#include "Scripts/Services/NativeLoadingDialog.h"

namespace Game {
FOUND_BY_NAME(Pop_Authentication)

namespace {

constexpr const char* Refused = "实名认证失败，请检查姓名与身份证号";
// With half a second before each query, a check that is still running is given up after at least
// five seconds.
constexpr int32_t MostQueries = 10;

/// The number that the text is; one that is none throws.
int64_t ToNumber(std::string_view digits) {
    int64_t number = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    // from_chars stops at the first character that doesn't fit, so the end has to be compared too:
    // "12a4" gives 12 without an error, but leaves "a4" unread.
    if (error != std::errc() || end != digits.data() + digits.size())
        throw std::invalid_argument("not a number");
    return number;
}

bool IsRegion(std::string_view code) {
    static constexpr std::string_view regions[] = {"11", "22", "35", "44", "53", "12", "23", "36", "45",
                                                   "54", "13", "31", "37", "46", "61", "14", "32", "41",
                                                   "50", "62", "15", "33", "42", "51", "63", "21", "34",
                                                   "43", "52", "64", "65", "71", "81", "82", "91"};
    return std::find(std::begin(regions), std::end(regions), code) != std::end(regions);
}

/// Whether eight digits are a day of the calendar.
bool IsDate(std::string_view digits) {
    auto year = int(ToNumber(digits.substr(0, 4))), month = int(ToNumber(digits.substr(4, 2))),
         day = int(ToNumber(digits.substr(6)));
    // Year and month are tested before a date is made of them. The day is tested by printing the
    // date again: 20230230 fails, because no day of the calendar prints as these digits.
    return year > 0 && month >= 1 && month <= 12 &&
           DateTime::On(year, month, day).ToString("yyyyMMdd") == digits;
}

/// What the last character must be, by the standard GB 11643.
char CheckCharacter(std::string_view digits) {
    // Each digit is multiplied by the weight of its place, and the sum modulo 11 picks the
    // character. For two ones followed by fifteen zeros the sum is 7 + 9 = 16, the remainder 5,
    // and the character '7'.
    static constexpr int weights[] = {7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2};
    int sum = 0;
    for (size_t i = 0; i < std::size(weights); i++) sum += (digits[i] - '0') * weights[i];
    return "10x98765432"[sum % 11];
}

}  // namespace

void Pop_Authentication::IfNeedOpen(std::shared_ptr<IAuthentication> player, Node& parent,
                                    Delegate<> closeAction) {
    if (instance) return;
    // With nobody to ask about, the game simply goes on.
    if (!player) return closeAction();
    std::string message;
    // This call also brings isInWhiteList up to date, which the report below depends on.
    if (CheckAuthenticationIsLegal(player->GetName(), player->GetIDNumber(), player->GetPi(), message)) {
        closeAction();
        DefaultAuthentication stored;
        return LoginReport(&stored);
    }
    instance = OpenBuiltIn<Pop_Authentication>("Prefab/Pop_Authentication", parent);
    instance->saveAuthentication = std::move(player);
    instance->closeAction = std::move(closeAction);
}

void Pop_Authentication::Enabled() {
    Inpt_Name->onEndEdit.Add({this, &Pop_Authentication::OnNameEdited});
    Inpt_IDnumber->onEndEdit.Add({this, &Pop_Authentication::OnIDnumberEdited});
    ExtendMethods::SetOnClick(Btn_IDcheck, {this, &Pop_Authentication::OnCheckClick});
}

// Enabled adds its handlers each time, so they are removed here; otherwise one edit would be
// handled several times after the dialog was hidden and shown again.
void Pop_Authentication::Disabled() {
    Inpt_Name->onEndEdit.Clear();
    Inpt_IDnumber->onEndEdit.Clear();
    Btn_IDcheck->onClick.Clear();
}

void Pop_Authentication::OnCheckClick() {
    if (AskWhiteList(idNumber, name)) {
        saveAuthentication->SaveAuthentication(name, idNumber);
        saveAuthentication->SavePi("0");
        return Pass();
    }
    // Each tap starts a new check with the full number of queries.
    requestCount = 0;
    // A game without settings for the relay will hear nothing from it.
    bool willHear = AuthenticationAsset::Find();
    // OnAnswer is what hides the loading sign, so it is only shown when an answer can come.
    // Without settings GetIdCard calls nobody back, and the refusal is given here instead.
    if (willHear) NativeLoadingDialog::ShowLoading("", "");
    Authentication::GetIdCard(name, idNumber, Tools::md5(idNumber), {this, &Pop_Authentication::OnAnswer});
    if (!willHear) Refuse();
}

void Pop_Authentication::OnAnswer(const ResponseData& answer) {
    // Counts 0 to 9 each lead to one more query. If the answer to the tenth still says 1, the
    // count is 10 and the check is refused below. The loading sign stays up all the while, since
    // this branch returns before hiding it.
    if (answer.errcode == 0 && answer.status == 1 && requestCount < MostQueries) {
        Log::i(Format("第{0}次查询认证结果", requestCount));
        StartRoutine(AskAgain());
        return;
    }
    NativeLoadingDialog::HideLoading();
    if (answer.errcode == 0 && answer.status == 0) {
        // Both must be saved before LoginReport, which reads them back from the player and sends
        // nothing when the number or the pi is empty.
        saveAuthentication->SaveAuthentication(name, idNumber);
        saveAuthentication->SavePi(answer.pi);
        LoginReport(saveAuthentication.get());
        return Pass();
    }
    // The branches differ only in what is logged; all of them end in the refusal. Status 2 is an
    // ordinary "no" and leaves no line.
    if (answer.errcode != 0)
        Log::e(Format("实名认证请求失败 ErroCode:{0}  msg:{1}", answer.errcode, answer.errmsg));
    else if (answer.status == 1)
        Log::e("超过10次查询结果仍然未成功 则默认失败 需要玩家重新发起认证请求");
    else if (answer.status != 2)
        Log::e(Format("未知的认证结果类型:{0}", answer.status));
    Refuse();
}

Routine Pop_Authentication::AskAgain() {
    co_await Seconds(0.5f);
    requestCount++;
    // The check is found again by the md5 of the ID number, the same value that GetIdCard was
    // given, so idNumber must still be what it was then.
    Authentication::QueryIdCard(Tools::md5(idNumber), {this, &Pop_Authentication::OnAnswer});
}

void Pop_Authentication::Refuse() {
    saveAuthentication->ShowMsg(Refused);
}

void Pop_Authentication::Pass() {
    // Cleared before closeAction runs, so that an IfNeedOpen called from there isn't turned away.
    instance = nullptr;
    GetNode().Destroy();
    closeAction();
}

void Pop_Authentication::Report(IAuthentication* player, int32_t behaviorType, const char* line) {
    // The relay needs both the number and the pi, so players who lack one are left out, as are
    // those on the white list. The line is logged once the call is made, without waiting for an
    // answer.
    if (!player || isInWhiteList || player->GetPi().empty() || player->GetIDNumber().empty()) return;
    Authentication::Loginout(Tools::md5(player->GetIDNumber()), player->GetPi(), behaviorType);
    Log::i(line);
}

bool Pop_Authentication::AskWhiteList(const std::string& idNumber, const std::string& name) {
    // Loaded at the first call and kept from then on. A missing list counts as one that names
    // nobody.
    static const auto whiteList = LoadResource<AuthenticationWhite>("Cfg/AuthenticationWhiteList");
    return isInWhiteList = whiteList && whiteList->CheckIsInWhiteList(idNumber, name);
}

bool Pop_Authentication::CheckAuthenticationIsLegal(const std::string& name, const std::string& idNumber,
                                                    const std::string& pi, std::string& message) {
    message.clear();
    if (pi.empty()) {
        Log::i("=====>Authentication:还未成功实名认证过");
        return false;
    }
    // Called for its effect on isInWhiteList; the result is not used, since the pi alone decides
    // here.
    AskWhiteList(idNumber, name);
    return true;
}

bool Pop_Authentication::CheckChinaIDCardNumberFormat(const std::string& idNumber) try {
    if (idNumber.size() != 18 || idNumber[0] == '0') return false;
    std::string_view digits = std::string_view(idNumber).substr(0, 17);
    // CheckCharacter gives a small x, so a capital one is made small before they are compared.
    char last = idNumber[17] == 'X' ? 'x' : idNumber[17];
    // Called only for its exception: if the first 17 characters are no number, the catch below
    // turns that into false before any digit is reckoned with.
    ToNumber(digits);
    return IsRegion(digits.substr(0, 2)) && IsDate(digits.substr(6, 8)) && CheckCharacter(digits) == last;
} catch (const std::exception& fault) {
    Log::i("CheckChinaIDCardNumber 身份证校验失败  号码:" + Masked(idNumber) + "CausdBy:" + fault.what());
    return false;
}

bool Pop_Authentication::IsChinese(std::string_view text) {
    auto characters = Engine::ToCharacters(text);
    // Both ends of the range belong to it. An empty text counts as Chinese, because all_of is true
    // for no characters.
    return std::all_of(characters.begin(), characters.end(),
                       [](char32_t character) { return character >= 0x4E00 && character <= 0x9FA5; });
}

}  // namespace Game
