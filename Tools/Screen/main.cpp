/*
 * Opens one screen of the game and shows it in a window, saves it as a picture, or lists the names
 * of all screens. Open is the common path: it starts the game with Rooms, opens the screen,
 * performs the steps, lets its caller show the result and then reports texts out of place. For a
 * file, DrawSheet starts one Photographer for each language and size; each plays its game in a
 * forked process and leaves PNGs in a temporary folder, which the parent collects and arranges.
 * Complaints go to stderr, and a failure makes the exit code 1.
 */
#include <sys/wait.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <iterator>
#include <list>

#include "Engine/Assets/Bundle.h"
#include "Engine/Core/Log.h"
#include "Engine/System/Files.h"
#include "Tools/Screen/Rooms.h"
#include "Tools/Screen/Screens.h"
#include "Tools/Screen/Sheet.h"
#include "Tools/Screen/TextFaults.h"
#include "Tools/Screen/Wishes.h"
#include "Tools/Templates/TemplateChecks.h"

namespace {

using Engine::Picture;
using Test::Player;

/// Of all that the game logs, only what went wrong; once the screen opens, warnings too.
class Complaints {
public:
    // Silences the log's own output and listens instead. The comparison relies on the kinds being
    // ordered by gravity, so raising or lowering least is enough to change what is heard.
    Complaints() {
        Engine::SetLogSilent(true);
        Engine::OnLogLine().Add([this](const Engine::LogLine& line) {
            if (line.kind >= least) std::fprintf(stderr, "%s\n", line.text.c_str());
        });
    }
    void HearWarnings() { least = Engine::LogKind::Warning; }

private:
    Engine::LogKind least = Engine::LogKind::Error;
};

// A wait takes just its own time. Every other deed is preceded by a second, so that the screen can
// settle after the one before.
void Do(Player& player, const Wishes::Step& step) {
    if (step.deed == "wait") return player.Wait(std::stof(step.what));
    player.Wait(1);
    if (step.deed == "tap") player.Tap(step.what);
    if (step.deed == "type") player.Type(step.what);
    if (step.deed == "open") Screens::Open(step.what);
    if (step.deed == "drag") {
        size_t colon = step.what.find(':');
        Engine::Vec2 way;
        // The search for the colon comes first, since the text is read from there on. Floor:-200,0
        // gives the name Floor and a way of -200 and 0.
        if (colon == step.what.npos || std::sscanf(&step.what[colon], ":%f,%f", &way.x, &way.y) != 2)
            throw std::invalid_argument("drag needs a name and a way, such as drag=Floor:-200,0");
        player.Drag(step.what.substr(0, colon), way);
    }
}

/// Opens the screen in a game of its own, and does all that was asked for.
template <class Show>
void Open(const Wishes& wishes, Engine::ScreenPixels size, const std::string& language, Show show) {
    // Made before the rooms, so that errors during the start of the game are heard, and gone only
    // after them.
    Complaints complaints;
    Rooms rooms({size, !wishes.file.empty(), language, wishes.save, wishes.belongings, wishes.guides});
    // Not earlier: warnings from the start of the game would hide those of the screen.
    complaints.HearWarnings();
    if (wishes.with.empty())
        Screens::Open(wishes.screen);
    else
        Screens::Open(wishes.screen, Game::Common_StringArgs{wishes.with});
    for (auto& step : wishes.steps) Do(rooms.player, step);
    show(rooms);
    // Looks at the scene as show left it, so it has to run while the rooms still exist. In a
    // window that is when the player has finished.
    for (auto& text : TextsOutOfPlace())
        std::fprintf(stderr, "%dx%d %s: %s\n", size.width, size.height, language.c_str(), text.c_str());
    if (wishes.tree) std::fputs(rooms.player.Tree().c_str(), stdout);
}

std::vector<Picture> TakePictures(Rooms& rooms, const Wishes& wishes) {
    std::vector<Picture> pictures;
    for (int i = 0; i < wishes.frames; i++) {
        // A single picture comes a second after the last deed. Of several, the first comes after
        // one frame and the others at the interval asked for, so that a movement is caught from
        // its beginning.
        rooms.player.Wait(wishes.frames == 1 ? 1 : i == 0 ? Player::Frame : wishes.every);
        pictures.push_back(rooms.GetApplication().TakePicture());
    }
    return pictures;
}

// The caller owns the bundles and has to hold them for as long as it looks for anything in them.
std::vector<std::unique_ptr<Engine::Bundle>> OpenBundles() {
    std::vector<std::unique_ptr<Engine::Bundle>> bundles;
    for (auto& entry : std::filesystem::directory_iterator(Engine::Bundle::Folder()))
        bundles.push_back(std::make_unique<Engine::Bundle>(entry.path()));
    return bundles;
}

/// What the build would tell of its template.
void TellFaults(const std::string& screen) {
    auto bundles = OpenBundles();
    // A screen without a template of that very name, such as Pop_Warning.long would need, is
    // passed over without a word.
    if (auto form = Engine::FindAsset<Engine::Template>(screen))
        for (auto& fault : TemplateChecks().Check(*form)) std::fprintf(stderr, "%s\n", fault.c_str());
}

void OpenWindow(const Wishes& wishes) {
    TellFaults(wishes.screen);
    // A window shows one game, so only the first size and the first language count.
    Open(wishes, wishes.sizes[0], wishes.languages[0], [&](Rooms& rooms) {
        // Without a display the game can't run in a window, so its pictures go side by side into a
        // file named after the screen.
        if (!rooms.GetApplication().IsOffScreen()) return rooms.GetApplication().Run();
        std::string file = wishes.screen + ".png";
        Arrange({TakePictures(rooms, wishes)}).SavePng(file);
        std::printf("There is no display. A picture instead: %s\n", file.c_str());
    });
}

/// Takes pictures in a process of its own, so that several games run at once.
class Photographer {
public:
    // After fork both processes continue here. The parent returns at once with the child's id; the
    // child plays the game and ends in this constructor, so it never gets back to DrawSheet.
    Photographer(const Wishes& wishes, Engine::ScreenPixels size, const std::string& language)
        : process(fork()) {
        if (process < 0) throw std::runtime_error("can't start a process");
        if (process > 0) return;
        bool done = false;
        try {
            Open(wishes, size, language, [&](Rooms& rooms) {
                for (int i = 0; auto& picture : TakePictures(rooms, wishes)) picture.SavePng(FileOf(i++));
            });
            done = true;
        } catch (const std::exception& fault) {
            std::fprintf(stderr, "%s\n", fault.what());
        }
        // _exit runs no destructors and empties no buffers. So the child leaves its copy of folder
        // alone, which the parent still needs, and must write out its messages first.
        std::fflush(nullptr);
        _exit(done ? 0 : 1);
    }
    // Two copies would wait for the same process and share its folder. This also rules out moving.
    Photographer(const Photographer&) = delete;

    // Waits for the child to end, so the files are complete. Any result but 0 gives no pictures at
    // all. The count has to be the number of frames that the child took.
    std::vector<Picture> Collect(int count) {
        int result = 0;
        waitpid(process, &result, 0);
        std::vector<Picture> pictures;
        for (int i = 0; i < count && result == 0; i++) {
            auto bytes = Engine::Files::Read(FileOf(i)).value();
            pictures.push_back(Picture::FromPng({reinterpret_cast<uint8_t*>(bytes.data()), bytes.size()}));
        }
        return pictures;
    }

private:
    std::string FileOf(int picture) const { return folder / (std::to_string(picture) + ".png"); }

    // Declared before process, because members are made in this order: the folder exists before
    // the fork, and both processes know the same path.
    TemporaryFolder folder;
    pid_t process;
};

/// Moments in rows, so that they are seen as large as possible together.
std::vector<std::vector<Picture>> InRows(std::vector<Picture> pictures) {
    // Half as many columns again as a square would need, roughly: 8 pictures give the root of 12,
    // rounded up to 4, and so two rows of 4.
    auto columns = size_t(std::ceil(std::sqrt(float(pictures.size()) * 1.5f)));
    std::vector<std::vector<Picture>> rows;
    for (size_t i = 0; i < pictures.size(); i++) {
        if (i % columns == 0) rows.emplace_back();
        rows.back().push_back(std::move(pictures[i]));
    }
    return rows;
}

/// Sizes stand side by side and languages below each other; moments take rows for each of these.
void DrawSheet(const Wishes& wishes) {
    // A list builds each photographer in its place, as they can be neither copied nor moved. All
    // are started before the first is waited for, so the games run side by side.
    std::list<Photographer> photographers;
    for (auto& language : wishes.languages)
        for (auto& size : wishes.sizes) photographers.emplace_back(wishes, size, language);
    // Done once and by the parent, so that a fault isn't told again for each size and language.
    TellFaults(wishes.screen);
    std::vector<std::vector<Picture>> rows;
    for (size_t number = 0; auto& photographer : photographers) {
        auto pictures = photographer.Collect(wishes.frames);
        // One game that failed ends the whole sheet; its own process has already written why.
        if (pictures.empty()) throw std::runtime_error("there is no picture of " + wishes.screen);
        if (wishes.frames > 1) {
            std::ranges::move(InRows(std::move(pictures)), std::back_inserter(rows));
        } else {
            // The photographers come language by language, so a new row begins after each full set
            // of sizes: with three sizes and two languages at numbers 0 and 3.
            if (number++ % wishes.sizes.size() == 0) rows.emplace_back();
            rows.back().push_back(std::move(pictures[0]));
        }
    }
    Arrange(rows).SavePng(wishes.file);
}

void ListScreens() {
    // Not used by name, but held until the names have been read.
    auto bundles = OpenBundles();
    for (auto& name : Screens::Names()) std::puts(name.c_str());
}

}  // namespace

int main(int count, char** words) try {
    if (count == 2 && !std::strcmp(words[1], "--help")) return std::fputs(Wishes::Help, stdout), 0;
    Wishes wishes(count, words);
    // Without a screen the other options have no effect, though they have been checked all the
    // same.
    if (wishes.screen.empty())
        ListScreens();
    else if (wishes.file.empty())
        OpenWindow(wishes);
    else
        DrawSheet(wishes);
    return 0;
} catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 1;
}
