// A row of buttons that chooses one of a player's teams.
//     UI(TeamChoice, mChoice)   // in layouts: {"bind": "mChoice", "copy": "TeamChoice"}, at most 460 x 44
#pragma once
#include "ui/my_page.h"

namespace game {

class TeamChoice : public engine::ui::View, public Keeper {
public:
    DECLARE_VIEW(TeamChoice)
    UI_LIST(SimpleBtn, mListSimpleBtn, {5})
    UI(Grid, mGrid)
    UI_ON(OnClickTeamBtn, Node&)

    struct Option {
        int value = 0;
        std::string caption;
    };
    std::function<void(int value)> actionChoose;  // after the buttons show it; also for the one that was chosen

    void SetColors(Color selected, Color unselected);
    void Offer(std::vector<Option> options);  // the buttons that are left over are hidden
    void Select(int value);
    int Selected() const;  // the first option, until there is a choice

    void onUpdate() override;

private:
    std::vector<Option> options_;
    Kept<int> selected_{this};
    std::optional<int> shown_;
};

}  // namespace game
