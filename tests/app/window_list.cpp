// For `./test windows`: all windows and pages that a player can meet, one a line.
#include <iostream>
#include <set>

#include "sample/walks/support/play.h"
#include "ui/my_page.h"

namespace game {

void ListWindows() {
    const std::set<std::string> bases{"MyWindow", "PageWindowBase", "MyPage", "BattleEndWindow", "LiveMatchWindow"};
    // For developers, or a frame for a web view that the sample lacks.
    const std::set<std::string> apart{"DebugConsole", "WebWindow", "WebChatWindow"};
    const sample::Play application;
    for (const std::string& view : ui::viewClasses()) {
        const std::unique_ptr<engine::Component> one(engine::ClassEntry::find(view)->make());
        if ((dynamic_cast<MyWindow*>(one.get()) || dynamic_cast<MyPage*>(one.get())) && !bases.contains(view) &&
            !apart.contains(view))
            std::cout << view << '\n';
    }
}

}  // namespace game
