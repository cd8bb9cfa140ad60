#include "app/road.h"

#include "app/demo.h"

namespace game {

const std::vector<Station>& road() {
    static const std::vector<Station> all = {
        {"city", {}, [] { return demo::show("maincity"); }},
        {"tavern", {}, [] { return demo::show("pub"); }},
        {"battle", {}, [] { return demo::show("scene01"); }},
    };
    return all;
}

}  // namespace game
