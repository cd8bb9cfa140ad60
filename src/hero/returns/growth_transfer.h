// Moves the growth of one hero to another: its level as far as the other's advancement allows, and the grades of its
// equipment. The server does it; this says beforehand what comes of it.
#pragma once
#include <array>

#include "model/fwd.h"
#include "model/item/icon_info.h"

namespace game {

struct GrowthTransfer {
    GrowthTransfer(const PartnerInfo& from, const PartnerInfo& to);

    struct Piece {
        EquipPtr equip;
        RunePtr rune;
    };
    struct After {
        PartnerPtr hero;
        std::array<Piece, 6> gear;  // by slot, from 1
    };
    After from, to;

    // Experience beyond what the other can take, and what both have paid for their abilities.
    static std::vector<IconPtr> Returns(const PartnerInfo& from, const PartnerInfo& to);
    static const PartnerInfo* WithoutGear(const PartnerInfo& from, const PartnerInfo& to);  // who lacks some; or none
};

}  // namespace game
