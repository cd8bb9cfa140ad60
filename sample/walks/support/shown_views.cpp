#include "sample/walks/support/shown_views.h"

#include <cstdlib>
#include <fstream>

#include "ui/my_page.h"
#include "ui/ui_manager.h"

namespace sample {

std::set<std::string> shownViews() {
    const game::UIManager* windows = game::UIManager::TryGetInstance();
    if (!windows) return {};
    std::set<std::string> names;
    for (game::MyWindow* window : windows->OpenWindows()) {
        names.insert(window->wndName());
        std::vector<game::MyPage*> pages;
        window->object().collect(pages);
        for (const game::MyPage* page : pages)
            if (page->IsOpen) names.emplace(page->className());
    }
    return names;
}

void noteShownViews() {
    static const char* const file = std::getenv("SHOWN_VIEWS");
    static std::set<std::string> noted;
    if (!file) return;
    for (const std::string& name : shownViews())
        if (noted.insert(name).second) std::ofstream(file, std::ios::app) << name + "\n";
}

}  // namespace sample
