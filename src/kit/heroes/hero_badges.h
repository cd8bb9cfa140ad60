// The marks around a hero: its badges with their tips, its stars, its head; and the contracts that it needs.
#pragma once
#include <functional>

#include "kit/heroes/hero_widgets.h"
#include "model/fwd.h"

namespace game {

// While a badge is pressed, its career or race is explained. `count`: see RacesWindow::ShowRace.
void WireRaceBadges(GameUtils::Sprites badges, std::function<PartnerPtr()> hero, int count = 0);

// One star below the other, as many as a hero has.
class StarColumn {
public:
    void Init(engine::ui::Node* first);  // the others are copies of it
    void Show(int count);
    engine::ui::Node* Star(int index) const;  // none: there is no such one

private:
    std::vector<engine::Handle<engine::ui::Node>> stars;
};

// Each may be none.
struct HeroHead {
    engine::ui::Sprite *icon = nullptr, *rare = nullptr, *upRare = nullptr;
    engine::ui::Label* name = nullptr;
    void Show(const PartnerInfo& hero) const;
};

inline constexpr int maxHeroStars = 5;
int InitialStars(int quality);       // of a hero that is summoned
int ContractsForStar(int star);      // from the star before it
int ContractsToSummon(int quality);  // for all of its initial stars

struct ContractProgress {
    explicit ContractProgress(const PartnerInfo& hero);  // toward its next star; of one not owned, toward its summoning
    ContractProgress(int held, int needed) : held(held), needed(needed) {}
    std::string Text() const;  // "7/10"
    float Share() const { return needed > 0 ? float(held) / float(needed) : 1; }
    bool Enough() const { return held >= needed; }
    int held = 0, needed = 0;
};

}  // namespace game
