/*
 * Drives the managers of pops, stacked pops and windows through a test screen and compares the
 * callbacks an element gets, their order, and what is left in its layer. Elements built on Talker
 * append each callback to the shared list calls; TakeCalls hands that list over and empties it, so
 * a check sees only what came since the last one. The fixture registers a template per element
 * before a test opens anything. Tests on failures also read the screen's log, where the managers
 * report what went wrong.
 */
#include <gmock/gmock.h>

#include "Engine/Motion/Afterimage.h"
#include "Scripts/UI/NotificationMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/Pop_Warning.h"
#include "Scripts/UI/StackPopMgr.h"
#include "Scripts/UI/WindowMgr.h"
#include "Tests/Scripts/GameScreen.h"

namespace Game {
namespace {

/// What was called on which element.
std::vector<std::string> calls;
std::vector<std::string> TakeCalls() {
    return std::exchange(calls, {});
}

/// An element of any kind that tells what its manager does with it.
template <class Base>
class Talker : public Base {
public:
    void Init(const OpenData& data) override { Tell("Init", data); }
    void Open(const OpenData& data) override { Tell("Open", data); }
    void RefreshUI(const OpenData& data) override { Tell("Refresh", data); }
    void OnClosed() override {
        Tell("Closed", {});
        // Runs after "Closed" is noted, so a delegate that throws still leaves its record behind.
        atEnd();
    }
    void OnRecycled() override { Tell("Recycled", {}); }
    Delegate<> atEnd;

private:
    void Tell(const char* what, const OpenData& data) {
        // The pointer form of any_cast gives null when the data is empty or of another type. Open
        // with "a" is then noted as "Open a", a refresh without arguments as plain "Refresh".
        auto* args = std::any_cast<Common_StringArgs>(&data);
        calls.push_back(what + (args ? " " + args->msg : ""));
    }
};

struct Pop_Talk : Talker<PopBase> {
    DESCRIBE(Pop_Talk, PopBase)
};
FOUND_BY_NAME(Pop_Talk)

struct Pop_Quiet : Talker<PopBase> {
    DESCRIBE(Pop_Quiet, PopBase)
};
FOUND_BY_NAME(Pop_Quiet)

struct StackPop_Talk : Talker<StackPopBase> {
    DESCRIBE(StackPop_Talk, StackPopBase)
};
FOUND_BY_NAME(StackPop_Talk)

struct StackPop_More : Talker<StackPopBase> {
    DESCRIBE(StackPop_More, StackPopBase)
};
FOUND_BY_NAME(StackPop_More)

struct Window_Talk : Talker<WindowBase> {
    DESCRIBE(Window_Talk, WindowBase)
};
FOUND_BY_NAME(Window_Talk)

struct ElementsTest : testing::Test {
    GameScreen screen;

    ElementsTest() {
        // The name a template is registered under need not be that of its class: Window_Comics
        // holds a Window_Talk, and Null holds a bare node with no element at all.
        screen.AddTemplates({{"Pop_Talk", "<Node is='Pop_Talk' size='100 100'/>"},
                             {"Pop_Quiet", "<Node is='Pop_Quiet' size='100 100' isShowMask='false'/>"},
                             {"StackPop_Talk", "<Node is='StackPop_Talk' size='100 100'/>"},
                             {"StackPop_More", "<Node is='StackPop_More' size='100 100'/>"},
                             {"Window_Comics", "<Node is='Window_Talk' size='100 100'/>"},
                             {"Null", "<Node size='100 100'/>"}});
        // Drops whatever the setup itself has noted or logged, so that tests can compare whole
        // lists.
        TakeCalls();
        screen.log.Take();
    }
    /// The names below a layer, from below; in brackets what is hidden. What has just gone and still fades
    /// does not count.
    static std::vector<std::string> Layer(const Ref<Node>& layer) {
        std::vector<std::string> names;
        for (Node* child : layer->Children())
            if (!child->Get<Engine::Afterimage>())
                names.push_back(child->IsActive() ? child->name : "(" + child->name + ")");
        return names;
    }
    static std::vector<std::string> Pops() { return Layer(UIMgr::Instance->m_PopContent); }
    static float MaskAlpha() { return UIMgr::Instance->popMask->Get<Engine::CanvasGroup>()->GetAlpha(); }
};

using List = std::vector<std::string>;

TEST_F(ElementsTest, APopLivesFromItsFirstOpenToItsClose) {
    auto& pops = *PopMgr::Instance();
    std::vector<int> told;
    MEventCentre::AddListener(MEventType::OnUIChangedArgs,
                              CallBack<OnUIChangedArgs>([&](auto& args) { told.push_back(args.status); }));
    auto pop = pops.Open<Pop_Talk>(Common_StringArgs{"a"});
    // Opening what is already open gives the same element. It is not initialised again and gets
    // only Open and Refresh with the new arguments.
    EXPECT_EQ(pops.Open<Pop_Talk>(Common_StringArgs{"b"}), pop);
    EXPECT_EQ(TakeCalls(), (List{"Init a", "Open a", "Refresh a", "Open b", "Refresh b"}));
    MEventCentre::Broadcast(MEventType::OnLanguageChanged_NoArgs);
    EXPECT_EQ(TakeCalls(), List{"Refresh"});

    pop->Close();
    // A closed pop must no longer listen: a refresh here would show up after "Recycled" in the
    // next check.
    MEventCentre::Broadcast(MEventType::OnLanguageChanged_NoArgs);
    EXPECT_EQ(TakeCalls(), (List{"Closed", "Recycled"}));
    EXPECT_FALSE(pops.Find<Pop_Talk>());
    // Each of the two opens reports 1, the second one too although the pop was already there; the
    // close reports 0.
    EXPECT_EQ(told, (std::vector{1, 1, 0}));
    EXPECT_NE(pops.Open<Pop_Talk>(), pop);
    // Init comes first again, so the recycled element was not simply shown once more.
    EXPECT_EQ(TakeCalls().front(), "Init");
    // The listener holds a reference to the local list told and must go before that list does.
    MEventCentre::RemoveAll();
}

TEST_F(ElementsTest, APopGoesWhateverFailsAtItsEnd) {
    auto fail = [] { throw std::runtime_error("at its end"); };
    auto& pops = *PopMgr::Instance();
    // The first round throws from the element's own OnClosed, the second from a listener that
    // hears of the change. Both must leave the same layer and the same log line.
    for (bool isItself : {true, false}) {
        Ref<Pop_Talk> pop = pops.Open<Pop_Talk>();
        if (isItself)
            pop->atEnd = fail;
        else
            MEventCentre::AddListener(MEventType::OnUIChangedArgs, CallBack<OnUIChangedArgs>(fail));
        pop->Close();
        // Opening a pop reports a change as well, so the throwing listener has to be gone before
        // the next Open below.
        MEventCentre::RemoveAll();
        EXPECT_EQ(Pops(), List{"(popMask)"});
        EXPECT_EQ(screen.log.Take(), List{"closing Pop_Talk: at its end"});
        EXPECT_NE(pops.Open<Pop_Talk>(), pop) << "the next one begins afresh";
        // Closes the fresh pop, so that the second round starts with none open.
        pops.CloseAll();
    }
    auto stacked = StackPopMgr::Instance()->Open<StackPop_Talk>();
    stacked->atEnd = fail;
    stacked->Close();
    EXPECT_EQ(Layer(UIMgr::Instance->m_StackPopContent), List{"(stackPopMask)"});
    EXPECT_EQ(screen.log.Take(), List{"closing StackPop_Talk: at its end"});
}

TEST_F(ElementsTest, TheMaskLiesBeneathTheTopmostPop) {
    auto& pops = *PopMgr::Instance();
    pops.Open<Pop_Talk>();
    auto quiet = pops.Open<Pop_Quiet>();
    // The list runs from below: the mask covers Pop_Talk and lies directly under Pop_Quiet.
    EXPECT_EQ(Pops(), (List{"Pop_Talk", "popMask", "Pop_Quiet"}));
    EXPECT_EQ(MaskAlpha(), 0) << "it asks for none, but touches still end there";
    EXPECT_TRUE(UIMgr::Instance->popMask->Get<Engine::CanvasGroup>()->blocksRaycasts);
    EXPECT_EQ(pops.GetNowActivePopAmount(), 2);

    // Opening an open pop again lifts it to the top. The mask follows, and turns visible since
    // this pop does not decline it.
    pops.Open<Pop_Talk>();
    EXPECT_EQ(Pops(), (List{"Pop_Quiet", "popMask", "Pop_Talk"}));
    EXPECT_EQ(MaskAlpha(), 1);
    pops.CloseAndRecycle<Pop_Talk>();
    // With the top one gone the mask drops beneath the next pop instead of vanishing; it is hidden
    // only once the last pop has closed.
    EXPECT_EQ(Pops(), (List{"popMask", "Pop_Quiet"}));
    quiet->Close();
    EXPECT_EQ(Pops(), List{"(popMask)"});
    EXPECT_FALSE(UIMgr::Instance->HaveAnyPop());
}

TEST_F(ElementsTest, NothingOpensAfterClearAndNobodyStumbles) {
    auto& pops = *PopMgr::Instance();
    pops.Clear();
    EXPECT_FALSE(pops.Open<Pop_Talk>());
    EXPECT_EQ(TakeCalls(), List());
    // The chain of setters must run through even though the cleared manager opens nothing.
    Pop_Warning::Open()->SetDes("?")->SetLeftBtnDes("Common_Button_1001")->SetLeftBtnClick([] {});
    // Gives anything delayed the time to appear or to complain before the layer and the log are
    // checked.
    screen.player.Wait(0.1f);
    EXPECT_EQ(Pops(), List{"(popMask)"});
    EXPECT_EQ(screen.log.Take(), List());
}

TEST_F(ElementsTest, WindowsStayWhileHidden) {
    auto& windows = *WindowMgr::Instance();
    auto window = windows.Open(EWindowName::Window_Comics);
    // Closing through the manager only hides the window, so the next Open returns the same one
    // without a second Init.
    windows.Close(EWindowName::Window_Comics);
    EXPECT_FALSE(window->GetNode().IsActive());
    EXPECT_EQ(windows.Open(EWindowName::Window_Comics), window);
    // Closing through the window itself goes further: the list below ends in "Closed", "Recycled",
    // while the manager's close gave "Closed" alone.
    window->Close();
    EXPECT_EQ(TakeCalls(),
              (List{"Init", "Open", "Refresh", "Closed", "Open", "Refresh", "Closed", "Recycled"}));

    EXPECT_FALSE(windows.Open(EWindowName::Null)) << "its template has no window in it";
    // The window was recycled above, so there is nothing left to close. That is logged, as the
    // second of the two expected lines.
    windows.Close(EWindowName::Window_Comics);
    EXPECT_EQ(screen.log.Take(), (List{"abName=ui , resName=Null ,资源不合规范。未包含WindowBase组件",
                                       "不存在可关闭窗口：Window_Comics"}));
}

TEST_F(ElementsTest, StackedPopsHaveAMaskOfTheirOwn) {
    auto& pops = *StackPopMgr::Instance();
    pops.Open<StackPop_Talk>();
    auto more = pops.Open<StackPop_More>();
    auto layer = [] { return Layer(UIMgr::Instance->m_StackPopContent); };
    EXPECT_EQ(layer(), (List{"StackPop_Talk", "stackPopMask", "StackPop_More"}));
    more->Close();
    EXPECT_EQ(layer(), (List{"stackPopMask", "StackPop_Talk"}));
    // No ordinary pop is open here, so the stacked one alone must count.
    EXPECT_TRUE(UIMgr::Instance->HaveAnyPop());
    // Unlike Close, which took StackPop_More out of the layer, CloseAll leaves the element there,
    // inactive.
    pops.CloseAll();
    EXPECT_EQ(layer(), (List{"(stackPopMask)", "(StackPop_Talk)"})) << "hidden and kept";
}

}  // namespace
}  // namespace Game
