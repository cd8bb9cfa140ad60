#include "battle/play/screen/details/battle_actor_item_ui.h"

#include <charconv>

#include "battle/engine/core/effect_ids.h"
#include "battle/play/field/battle_actor.h"
#include "content/battle_lookups.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/text_format.h"
#include "model/rows.h"
#include "model/skill/buff_info.h"
#include "schema/tables/skill_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(BattleActorItemUI)
DEFINE_VIEW(BattleAbilityUI)

namespace {

using Korvane::BuffClass;
using LanguageManager::GetLanguage;

// "{L_12}" in a name stands for the text 12.
std::string GetDataString(std::string_view key) {
    if (!key.starts_with("L_")) return std::string(key);
    int id = 0;
    const auto [end, failure] = std::from_chars(key.data() + 2, key.data() + key.size(), id);
    return failure == std::errc() && end == key.data() + key.size() ? GetLanguage(id) : std::string(key);
}

std::string headingOf(int text) { return "      [b][ffe1ab]" + GetLanguage(text) + "[/b]\n[-]"; }

std::string bodyOf(int name, const std::string& description) {
    return GameUtils::JoinWords("[00ff00][" + Utils::GetFormatStr(GetLanguage(name), GetDataString, "") + "][-]",
                                description);
}

}  // namespace

std::string BattleCapabilityData::Text(bool IsFirstOne) const {
    constexpr int abilities = 410163, traits = 1185, effects = 1145, states = 1147, stacks = 45079;
    if (ability)
        return (IsFirstOne ? headingOf(abilities) : "") + bodyOf(ability->nameLID, GetLanguage(ability->simpleDesLID));
    if (!buff) return {};
    std::string text = bodyOf(buff->nameLanID, BuffInfo(*buff).GetDes({}));
    const auto kind = BuffClass(buff->negative);
    if (IsFirstOne && kind == BuffClass::faculty) {
        text = headingOf(traits) + text;
    } else if (IsFirstOne) {
        const bool effect = kind == BuffClass::buff_effect;
        const bool longer = phoenix && !effect && (kind == BuffClass::state || buff->intParam == 1);
        const int rounds = buff->roundParam + longer;
        text = headingOf(effect ? effects : states) + text;
        if (rounds > 0) text += " " + RoundsText(rounds, std::to_string(rounds));  // else it stays
    }
    return buff->overlyingParam > 0 && buffcount > 0 ? text + GetLanguage(stacks, buffcount) : text;
}

std::vector<std::vector<BattleCapabilityData>> CapabilitiesOf(const BattleActor& actor,
                                                              const std::vector<int>& abilities) {
    std::vector<BattleCapabilityData> own, traits, effects, states;
    for (const int id : abilities)
        if (const auto* ability = row<AbilityData>(id); ability && ability->ignore < 1)
            own.push_back({.ability = ability});
    const bool phoenix = actor.HasAbility(Korvane::AbilityType::Phoenix);
    for (const BattleBuffInst& buff : actor.GetShowBuffList()) {
        if (!buff.mData || (buff.mData->ignore >= 1 && buff.mData->ignore != 2)) continue;
        const BattleCapabilityData entry{.buff = buff.mData, .buffcount = buff.BuffCount, .phoenix = phoenix};
        switch (BuffClass(buff.mData->negative)) {
            case BuffClass::state:
            case BuffClass::state_negative: states.push_back(entry); break;
            case BuffClass::faculty: traits.push_back(entry); break;
            case BuffClass::buff_effect: effects.push_back(entry); break;
        }
    }
    return {own, traits, effects, states};
}

void BattleActorItemUI::SetInfo(const BattleCapabilityData& data, bool first) {
    mLabInfo->setText(data.Text(first));
    littleIcon->object().setActive(first);
}

void BattleAbilityUI::OnShow(const AbilityAndBuff& entry) {
    mSprIcon->setAtlas(GameUtils::GetAtlasNameByType(entry.atlasType));
    mSprIcon->setSprite(entry.Icon);
}

void BattleAbilityUI::OnClickAbility() {
    GameUtils::PlaySound("click");
    if (callbackAbility) callbackAbility(Data());
}

}  // namespace game
