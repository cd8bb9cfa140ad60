// A row of buttons of which one is chosen. Each stands for a number: the first one's is given, the others count up.
#pragma once
#include "ui/my_page.h"

namespace game {

class ChoiceTabs {
public:
    struct Look {
        const char *on, *off;
        Color onColor, offColor;
    };
    static constexpr Look sheet{"yeqian1", "yeqian2", engine::rgb(0xfae3aa), engine::rgb(0xd6d6d6)};
    static constexpr Look quality{"fl-an2-2", "fl-an1-1", engine::rgb(0xfae3aa), engine::rgb(0xa0c8dc)};
    static constexpr Look plain{"mx-bz-an1", "mx-bz-an2", engine::rgb(0xffffff), engine::rgb(0xffffff)};

    // `tapped` hears of every button but the chosen one; it is for it to Select that.
    void Init(const std::vector<Handle<SimpleBtn>>& buttons, const Look& look, int first,
              std::function<void(int)> tapped);
    void Caption(std::string (*nameOf)(int)) const;  // an empty name leaves the layout's
    void Select(int value);
    int Chosen() const { return chosen_; }

private:
    std::vector<Handle<SimpleBtn>> buttons_;
    int first_ = 0, chosen_ = 0;
};

}  // namespace game
