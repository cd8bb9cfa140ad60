// Experience items that the player chooses for a hero, and how far they would take it.
#pragma once
#include "model/fwd.h"
#include "model/hero/attribute_sets.h"

namespace game {

class LevelUpChoice {
public:
    explicit LevelUpChoice(PartnerPtr hero) : mPartner(std::move(hero)) {}

    // As many of this item as the level reached so far still needs. False: there are no more, or it is at a cap.
    bool AddItem(int item);
    bool SubItem(int item);  // one; false: none is chosen
    void Clear() { mExpItemList.Clear(); }
    // What to send. The choice is empty from then on, so that a second tap sends nothing.
    std::vector<IntPair> Take();

    AttributeView Items() const { return mExpItemList; }  // by config id; one that went back to 0 stays
    int AddExp() const;

    struct Reached {
        int level = 0;
        int exp = 0, need = 0;    // within that level
        bool isMaxLevel = false;  // of the hero's advancement, or of the player
        int tooMuch = 0;          // chosen experience that doesn't go in for now
    };
    Reached GetPartnerLevelCount() const;

private:
    PartnerPtr mPartner;
    AttributeProtectSet mExpItemList;
};

}  // namespace game
