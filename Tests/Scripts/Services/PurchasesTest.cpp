/*
 * Checks that a purchase reaches the game just as it was paid, and that gift codes are exchanged
 * through the server. The fixture registers PhoneShop once the services have started; Buy() then
 * goes through IAPManager to KestrumIAP, presses a button of the phone's dialog and returns what
 * the callback left in told. Late purchases come in through the answer that PhoneShop keeps.
 */
#include <gmock/gmock.h>

#include "Scripts/Framework/Log.h"
#include "Scripts/Services/Purchases/IAPManager.h"
#include "Scripts/Services/Purchases/KestrumIAP.h"
#include "Tests/Scripts/RunningGame.h"

namespace Game {
namespace {

/// The phone's shop, as a channel would register it.
struct PhoneShop : IIAP {
    // Handed over through SetExtraGameData. The tests call it in the shop's place, so it must have
    // been set by then.
    Answer onLatePurchase;

    void Init(const IAPConfig*) override { KestrumIAP::init(); }
    void SetExtraGameData(Answer wanted) override { onLatePurchase = std::move(wanted); }
    void BuyProduct(const IAPItem& product, Answer onResult) override {
        KestrumIAP::BuyProduct(product.ID, std::to_string(product.ID), product.CN_Price, product.CN_Describe,
                               std::move(onResult));
    }
    void GiftExchange(const std::string&, Delegate<const GiftInfo*>) override {}
};

struct PurchasesTest : testing::Test {
    RunningGame game;
    std::shared_ptr<PhoneShop> phoneShop = std::make_shared<PhoneShop>();
    std::string told;

    PurchasesTest() {
        Log::SetForceOpenLog(true);
        game.PassGates();
        game.WaitFor("Window_Start");
        // Shop() dereferences the instance, so nothing may touch it earlier.
        game.WaitUntil([] { return bool(IAPManager::Instance); }, "the start of the services");
        Shop().RegisterIAP(IAPTYPE::KestrumIAP, phoneShop);
    }
    ~PurchasesTest() override { Log::SetForceOpenLog(false); }

    IAPManager& Shop() { return *IAPManager::Instance; }
    IAPManager::Callback Tell() {
        return [this](bool isPaid, const IAPResult& result) {
            told = Format("{0} {1} {2}", isPaid ? "paid" : "failed", result.ID, result.BuyNum);
        };
    }
    // told is cleared first, so "" means that no callback came. An unknown product opens no
    // dialog, and then nothing is pressed.
    std::string Buy(int32_t product, size_t button) {
        told.clear();
        Shop().BuyProduct(product, Tell());
        game.player.Wait(0.1f);
        if (!game.phone.dialogs.Empty()) game.phone.dialogs.Press(button);
        game.player.Wait(0.1f);
        return told;
    }
    // gift stays unset until the callback has run; "none" stands for a null info.
    std::string Exchange(const std::string& code) {
        std::optional<std::string> gift;
        Shop().GiftExchange(code, [&](const GiftInfo* info) {
            gift = info ? Format("{0} {1} {2}", info->propType, info->value, info->ProductId()) : "none";
        });
        game.WaitUntil([&] { return gift.has_value(); }, "the gift");
        EXPECT_TRUE(game.phone.dialogs.Empty());
        return *gift;
    }
};

TEST_F(PurchasesTest, WhatIsPaidIsGranted) {
    enum { Pay, Cancel };
    EXPECT_EQ(Shop().GetProdectPrice(1), "6");
    EXPECT_EQ(Buy(1, Cancel), "failed 1 0");
    EXPECT_FALSE(IAPManager::IsIAPBuy());
    EXPECT_EQ(Buy(1, Pay), "paid 1 1000");
    EXPECT_TRUE(IAPManager::IsIAPBuy());
    EXPECT_FALSE(Shop().m_IsPurchasing);
    EXPECT_EQ(Buy(99, Pay), "") << "there is no such product";

    // The shop comes back to it when nobody waits any more.
    told.clear();
    // Of these four only "2" is both paid and a known product. It is kept while nobody listens and
    // told once SetOnExtraGameData() has a listener, hence "paid 2 1".
    for (auto* late : {"2", "99", "x"}) phoneShop->onLatePurchase(true, late);
    phoneShop->onLatePurchase(false, "1");
    game.player.Wait(4);
    EXPECT_EQ(told, "");
    Shop().SetOnExtraGameData(Tell());
    game.player.Wait(7);
    EXPECT_EQ(told, "paid 2 1");
    phoneShop->onLatePurchase(false, "1");
    EXPECT_EQ(told, "paid 2 1") << "that one was not paid";
    for (auto& line : game.log.lines)
        for (auto* secret : {"studio-signing-key", "studio-merchant", "studio-attribution-key"})
            EXPECT_THAT(line, testing::Not(testing::HasSubstr(secret)));
}

TEST_F(PurchasesTest, AGiftCodePaysOnce) {
    game.server.Change([](auto& settings) {
        // The number names a product. For golds 2 the answer is "golds 1 2", as product 2 holds 1;
        // for 77 there is no product, so both numbers become -1. The code itself has a space and
        // an ampersand, which must survive the request.
        settings.gifts["A&B 1"] = {"golds", 2};
        settings.gifts["GONE"] = {"golds", 77};
        settings.gifts["TEA"] = {"tea", 1};
    });
    EXPECT_EQ(Exchange("WELCOME"), "golds 1000 1");
    EXPECT_EQ(Exchange("WELCOME"), "none");
    EXPECT_EQ(Exchange("UNKNOWN"), "none");
    EXPECT_EQ(Exchange(""), "none");
    EXPECT_EQ(Exchange("A&B 1"), "golds 1 2");
    EXPECT_EQ(Exchange("GONE"), "golds -1 -1") << "no such product any more";
    EXPECT_EQ(Exchange("TEA"), "tea 1000 -1");
    // A refused connection and an unreadable body must both end in a null info instead of leaving
    // the caller waiting.
    for (auto fault : {Backend::Fault::Refuse, Backend::Fault::BadBody}) {
        game.server.SetFault("/ruruzoroduriza.php", fault);
        EXPECT_EQ(Exchange("THANKYOU"), "none");
    }
}

}  // namespace
}  // namespace Game
