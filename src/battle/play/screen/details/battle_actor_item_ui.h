// A row on a fighter's page: one of its abilities or buffs.
#pragma once
#include "battle/play/screen/fwd.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

struct BattleCapabilityData {
    const BuffData* buff = nullptr;
    const AbilityData* ability = nullptr;
    int buffcount = 0;     // stacks
    bool phoenix = false;  // its holder's states last a round longer

    // The first of a group begins with the group's heading.
    std::string Text(bool IsFirstOne) const;
};

// In groups: abilities, traits, effects, states. Some groups may be empty.
std::vector<std::vector<BattleCapabilityData>> CapabilitiesOf(const BattleActor& actor,
                                                              const std::vector<int>& abilities);

class BattleActorItemUI : public ui::View {
public:
    DECLARE_VIEW(BattleActorItemUI)
    UI(Sprite, littleIcon)  // beside a heading
    UI(Label, mLabInfo)

    void SetInfo(const BattleCapabilityData& data, bool first);
    int GetHeight() const { return mLabInfo->height(); }
};

// An icon for a list of abilities and buffs.
struct AbilityAndBuff {
    int atlasType = 0;
    std::string Icon;
    int namelid = 0, deslid = 0;
};

class BattleAbilityUI : public ScrollCell<AbilityAndBuff> {
public:
    DECLARE_VIEW(BattleAbilityUI)
    UI(Sprite, mSprIcon)
    UI_ON(OnClickAbility)
    std::function<void(const AbilityAndBuff&)> callbackAbility;
    void OnShow(const AbilityAndBuff& entry) override;
};

}  // namespace game
