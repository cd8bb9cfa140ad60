// What several pages of the Vortal war show.
#pragma once
#include "kit/contests/team_choice.h"
#include "kit/heroes/arena_formation_ui.h"
#include "kit/runs/eternal_item_ui.h"

namespace game {

struct VortalWarTeamInfo;

enum class VortalWarTeamShowType { none = 0, jifen = 1 };

// A player: his head, his name, and his points if they are wanted.
class VortalWarTeamUI : public engine::ui::View {
public:
    DECLARE_VIEW(VortalWarTeamUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabName)
    UI(Label, mLabJiFen)
    UI_ON(ClickUI)

    std::function<void(std::int64_t id)> actionClick;
    std::int64_t partnerID = 0;  // the player who is shown

    void SetInfo(const VortalWarTeamInfo* team, VortalWarTeamShowType kind);  // none: an empty place
    void ChangeIconName();                                                    // any other head, while it shuffles

private:
    void showNobody(const std::string& icon, int size);
    int lasticon = 0;
};

// A hero without stars, only to be looked at.
class VortalHeroUI : public HeroFaceUI {
public:
    DECLARE_VIEW(VortalHeroUI)
    void Show(int config, int level = 0, int cloth = 0);  // config 0: an empty place; level 0 is not shown
    int framedSteps = 3;                                  // of advancement

protected:
    int lastFramedStep() const override { return framedSteps; }
};

// The items of a reward, side by side. A tap explains one.
class VortalRewardUI : public engine::ui::View {
public:
    DECLARE_VIEW(VortalRewardUI)
    UI(Grid, mGrid)
    UI(EternalItemUI, mItem)
    void Show(const std::vector<IconPtr>& items);

private:
    std::vector<Handle<EternalItemUI>> mListEternalItemUI;
};

namespace Vortal {

inline constexpr float leftHidden = -900, rightHidden = 950;  // of the pages' panels

void ShowBand(engine::ui::Sprite* emblem, engine::ui::Label* name, int points);  // without a band both stay as they are
void InitBattleTypes(TeamChoice& choice, std::function<void(int type)> chosen);  // all five, on the first

}  // namespace Vortal

}  // namespace game
