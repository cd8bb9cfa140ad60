#include "app/road.h"

#include "app/demo.h"
#include "start/confirm_protocol_window.h"
#include "ui/ui_manager.h"

namespace game {

const std::vector<Station>& road() {
    static const std::vector<Station> all = {
        {"consent", {}, [] { return UIManager::Instance()->IsOpen<ConfirmProtocolWindow>(); }},
        {"launch", {"ConfirmProtocolWindow(Clone)/ok", "nothing"}, [] { return !UIManager::Instance()->IsOpen<ConfirmProtocolWindow>(); }},
        {"city", {}, [] { return demo::show("maincity"); }},
        {"tavern", {}, [] { return demo::show("pub"); }},
        {"battle", {}, [] { return demo::show("scene01"); }},
    };
    return all;
}

}  // namespace game
