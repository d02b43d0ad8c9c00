/*
 * Plays the messenger's login and the shop's payment with two dialogs. The constructor offers the
 * methods of both classes to the bridge; a call from the game opens a dialog, and the button
 * pressed there sends the result back through bridge.Answer. The call itself returns nothing, so
 * the game learns the outcome from the callback alone.
 */
#include "Phone/Accounts.h"

#include "Engine/Core/Describe.h"
#include "Engine/Core/Json.h"

namespace Phone {
namespace {

constexpr const char* Messenger = "com.kestrum.wechatsdk.WeChatSDK";
constexpr const char* Shop = "com.kestrum.paysdk.KestrumIAP";

struct LoginAnswer {
    std::string unionid, logintype;
    DESCRIBE(LoginAnswer, Engine::Plain, unionid, logintype)
};

struct Order {
    int productId = -1;
    std::string productName, price;
    DESCRIBE(Order, Engine::Plain, productId, productName, price)
};

struct Receipt {
    int payResult = 0, productId = -1;
    std::string orderID;
    DESCRIBE(Receipt, Engine::Plain, payResult, productId, orderID)
};

}  // namespace

// The handlers keep this, so the object must stay in place for as long as the bridge may call
// them.
Accounts::Accounts(NativeBridge& bridge, const Device& device, Dialogs& dialogs)
    : bridge(bridge), device(device), dialogs(dialogs) {
    bridge.Offer(Messenger, {"init"});
    bridge.Offer(Messenger, "weChatLogin", [this](auto&) { Login(); });
    bridge.Offer(Shop, {"init"});
    bridge.Offer(Shop, "Pay", [this](auto& it) { Pay(it.at(0).Text()); });
}

void Accounts::Login() {
    dialogs.Show(
        {.kind = PendingDialog::Kind::Login,
         .title = device.Say("微信登录", "WeChat login"),
         .text = {{Paragraph::Kind::Text, device.Say("开播小屋申请使用您的账号登录。",
                                                     "The studio would like to log in with your account.")}},
         .buttons = {device.Say("允许", "Allow"), device.Say("取消", "Cancel")},
         .onPressed = [this](size_t button) {
             // Without consent there is nothing to tell, which the game takes as a failed login.
             bridge.Answer(
                 "K_SDK/WeChatAppAdapter", "NativeLoginCallBack",
                 button == 0 ? Engine::WriteJson(LoginAnswer{account, "wechat"}, {.indent = 0}) : "");
         }});
}

// The order is a local that is gone when a button is pressed, so the handler keeps its own copy of
// the product id.
void Accounts::Pay(const std::string& text) {
    Order order;
    Engine::ReadJson(text, order);
    dialogs.Show(
        {.kind = PendingDialog::Kind::Payment,
         .title = order.productName,
         .text = {{Paragraph::Kind::Text, "¥ " + order.price}},
         .buttons = {device.Say("支付", "Pay"), device.Say("取消", "Cancel")},
         .onPressed = [this, product = order.productId](size_t button) {
             // Both outcomes go to the same callback, with payResult 0 for a payment and 1 for a
             // cancel. The order number is taken at the press, and a cancel uses one up too: a
             // cancel followed by a payment gives order-1 and order-2.
             const Receipt receipt{button == 0 ? 0 : 1, product, "order-" + std::to_string(++orders)};
             bridge.Answer("KestrumIAP", "OnPaySuc", Engine::WriteJson(receipt, {.indent = 0}));
         }});
}

}  // namespace Phone
