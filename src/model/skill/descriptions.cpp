// The "{...}" fields in the texts of skills, abilities and buffs: numbers of the level that is described, and the
// names, stats and rounds of the buffs that it brings.
#include <optional>

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/text_format.h"
#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "model/skill/buff_info.h"
#include "model/skill/skill_info.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

namespace {

using LanguageManager::GetLanguage;
using Text = std::optional<std::string>;  // none: the field can't be filled, and shows its own name

constexpr std::string_view assistColor = "[f846ff]";

// An empty colour leaves the text bare, so that no closing tag stands without an opening one.
std::string colored(std::string_view color, std::string_view text) {
    return color.empty() ? std::string(text) : engine::join(color, text, "[-]");
}
std::string colored(std::string_view color, int number) { return colored(color, std::to_string(number)); }

// On a mismatch the name stays as it was, so callers can try one prefix after another on the same
// view.
bool skip(std::string_view& name, std::string_view prefix) {
    if (!name.starts_with(prefix)) return false;
    name.remove_prefix(prefix.size());
    return true;
}

// What other abilities of the owner add to this one.
struct Assist {
    const ActorInfo* owner = nullptr;  // none: nothing
    int ability = 0;
    bool raised = false;  // something was added: that shows in a colour of its own

    // Hands the amount back so that it can wrap a term of a sum. It sets the flag for a nonzero
    // amount and never clears it; AbilityFields does that before each field.
    int add(int amount) {
        raised |= amount != 0;
        return amount;
    }
    int buffParam(ParamType type) { return owner ? add(owner->GetAssistBufftParamValue(ability, type, true)) : 0; }
    int ownParam(ParamType type) { return owner ? add(owner->GetAssistParamValue(ability, type, true)) : 0; }
    // Does not mark anything as raised: callers pass the single values they use through add.
    AttributeProtectSet stats() const {
        return owner ? owner->GetAssistBuffAttributeProtectSet(ability, true) : AttributeProtectSet();
    }
};

const BuffData* buffRow(int id) { return row<BuffData>(id); }
// Reads a buff's buffParam as the id of a further buff, which is what the "buff2" fields show.
const BuffData* buffOf(const BuffData* buff) { return buff ? buffRow(buff->buffParam) : nullptr; }
int param(AttributeView set, std::string_view name) { return set.GetAttributeValue(FindParamType(name)); }

// None for a view without stats, so that each caller decides between the field's name and an empty
// text. The assisting amount is added before the colour is picked, because add sets the flag that
// the colour depends on.
Text statList(AttributeView stats, std::string_view color, Assist& assist) {
    if (!stats) return {};
    const AttributeProtectSet more = assist.stats();
    return GameUtils::GetPropertyDes(stats, [&](const PropertyNameData& stat, int shown) {
        shown += GameUtils::GetProperty(PropertyType(stat.kind), assist.add(more.GetAttributeValue(stat.kind)));
        return GameUtils::JoinWords(GetLanguage(stat.nameLid), colored(assist.raised ? assistColor : color,
                                                                       GameUtils::GetSignedValue(stat, shown)));
    });
}
Text statList(AttributeView stats, std::string_view color) {
    Assist none;
    return statList(stats, color, none);
}

// A parameter or a stat of a buff, by its name.
std::optional<int> valueIn(const BuffData& buff, std::string_view name, Assist& assist) {
    // Parameter names are tried before stat names. A parameter is a plain sum, while a stat goes
    // through GetProperty after the assisting amount is added.
    if (GameUtils::IsParamTypeString(name))
        return param(buff.protectSet, name) + assist.buffParam(ParamType(FindParamType(name)));
    const int kind = FindPropertyType(name);
    const AttributeView stats = StatsOf(&buff);
    if (kind < 0 || !stats) return {};
    return GameUtils::GetProperty(PropertyType(kind),
                                  stats.GetAttributeValue(kind) + assist.add(assist.stats().GetAttributeValue(kind)));
}
// The two failures differ: without a buff the result is none and the whole field name shows, but a
// buff that lacks the value shows only the given name. So "buff_abc" reads "buff_abc" in the first
// case and "abc" in the second.
Text valueText(const BuffData* buff, std::string_view name, std::string_view color) {
    Assist none;
    if (!buff) return {};
    const auto value = valueIn(*buff, name, none);
    return value ? colored(color, *value) : std::string(name);
}

// The plain number picks the singular or plural form, and the coloured one is what is printed: a
// roundParam of 1 with 2 more prints 3 in the plural form.
Text duration(const BuffData* buff, std::string_view color, int more = 0) {
    if (!buff) return {};
    const int rounds = buff->roundParam + more;
    return RoundsText(rounds, colored(color, rounds));
}
Text kindOf(const BuffData* buff) {  // harmful or not...
    // The labels for this start at row 1000: a buff whose negative is 1 takes its text from row
    // 1001.
    const auto* label = buff ? row<BuffLabelData>(buff->negative + 1000) : nullptr;
    return label ? Text(GetLanguage(label->nameLID)) : Text();
}
Text nameAndDescription(const BuffData* buff, std::string_view color) {
    return buff ? Text(BuffInfo(*buff).Name() + BuffInfo(*buff).GetDes(color)) : Text();
}
// Takes the first number of the text as the row, so "label_12" arrives here as "12" and shows the
// label of row 12.
Text label(std::string_view id) {
    const std::vector<int> number = ints(id);
    const auto* found = number.empty() ? nullptr : row<BuffLabelData>(number[0]);
    return found ? Text(GetLanguage(found->nameLID)) : Text();
}

// "dual_roundParam_int": that parameter of the buff whose id stands in another parameter.
struct Dual {
    std::string_view what, where;
    // Of "roundParam_int", what becomes "roundParam" and where "int", so that id reads "intParam".
    // With fewer than two parts both stay empty, and parts after the second are ignored.
    explicit Dual(std::string_view name) {
        const auto parts = split(name, '_');
        if (parts.size() >= 2) what = parts[0], where = parts[1];
    }
    int id(AttributeView params) const { return param(params, std::string(where) + "Param"); }
};

// ---- skills

Text skillField(std::string_view name, const SkillRankData& level, std::string_view color) {
    // May be null when the level brings no buff; the helpers below accept that and answer none.
    const BuffData* buff = buffRow(level.buffParam);
    if (name == "buff_Property") return statList(StatsOf(buff), color);
    if (name == "int_buff_Property") return statList(StatsOf(buffRow(level.intParam)), color);
    if (name == "buff2_Property") return statList(StatsOf(buffOf(buff)), color);
    if (name == "buffEx_Property") return statList(StatsOf(buffRow(level.buffParamEx)), color);
    if (name == "buff2_round") return duration(buffOf(buff), color);
    if (name == "buff_round") return duration(buff, color);
    if (name == "buff") return nameAndDescription(buff, color);
    if (name == "negative") return kindOf(buff);
    const AttributeView stats = GameUtils::GetPropertyAttributeSet(level.propertyParam);
    // A level without stats leaves an empty text here, whereas the buff lists above fall back on
    // the field's name.
    if (name == "Property") return statList(stats, color).value_or("");

    // Whole names have to be compared before the prefixes: "buff_round" would otherwise be cut to
    // "round" and looked up as a parameter or stat. Until a prefix matches, rest still equals
    // name.
    std::string_view rest = name;
    if (skip(rest, "buff_")) return valueText(buff, rest, {});
    if (skip(rest, "buffEx_")) return valueText(buffRow(level.buffParamEx), rest, color);
    if (skip(rest, "buff2_")) return valueText(buffOf(buff), rest, {});
    if (skip(rest, "label_")) {
        const Text text = label(rest);
        return text ? Text(engine::join(color, *text, "[-]")) : Text();
    }
    if (skip(rest, "dual_")) {
        const Dual dual(rest);
        // An empty string counts as filled, so such a field vanishes from the text instead of
        // showing its name.
        if (dual.where == "probability" && dual.what != "Property") return "";
        const BuffData* other = buffRow(dual.id(level.protectSet));
        if (dual.what == "Property") return statList(StatsOf(other), color).value_or(std::string(rest));
        // With no such buff, or an unknown parameter, the name is shown without its "dual_".
        if (!other || FindParamType(dual.what) < 0) return std::string(rest);
        return engine::join(color, param(other->protectSet, dual.what), "[-]");
    }
    // Names without a known prefix refer to the level itself: first its parameters, then its
    // stats.
    if (GameUtils::IsParamTypeString(name)) return std::to_string(param(level.protectSet, name));
    if (const int kind = FindPropertyType(name); kind >= 0 && stats)
        return GameUtils::GetPropertyFormat(PropertyType(kind), stats.GetAttributeValue(kind));
    return {};
}

// The lambda's color hides the outer one: it is the colour that GetFormatStr hands over for the
// single field. A field that can't be filled is replaced by its bare name.
std::string fillSkill(int textId, const SkillRankData& level, std::string_view color, std::string_view defaultColor) {
    return Utils::GetFormatStr(
        GetLanguage(textId),
        [&level](std::string_view name, std::string_view color) {
            return skillField(name, level, color).value_or(std::string(name));
        },
        color, defaultColor);
}

// ---- buffs

Text buffField(std::string_view name, const BuffData& buff, std::string_view color) {
    std::string_view rest = name;
    if (skip(rest, "label_")) return label(rest);
    if (name == "negative") return kindOf(&buff);
    // From here on the prefix is optional, so "round" and "buff_round" give the same text; the
    // result of skip is ignored on purpose.
    skip(rest, "buff_");
    if (rest == "round") return duration(&buff, color);
    if (rest == "Property") {
        Text list = statList(StatsOf(&buff), color);
        // Without stats a plain "Property" leaves an empty text, while "buff_Property" gives none
        // and so shows its name.
        return list || name != rest ? list : "";
    }
    // Only these parameters can be shown in a buff's text; another name stays as it is written.
    for (const std::string_view known :
         {"intParam", "rateParam", "countParam", "rangeParam", "buffParam", "overlyingParam"})
        if (rest == known) return std::to_string(param(buff.protectSet, rest));
    return {};
}

}  // namespace

std::string SkillInfo::GetDes(const game::SkillData& data, int level, std::string_view color,
                              std::string_view defaultColor) {
    // Level rows are keyed by skill id times 100 plus level: skill 12 at level 3 is row 1203. A
    // level without a row gives an empty description.
    const auto* found = row<SkillRankData>(data.id * 100 + level);
    return found ? fillSkill(data.desLID, *found, color, defaultColor) : std::string();
}
// The row pointer is never null, as SetLevel falls back on an empty row, so a level without a row
// still yields the text here.
std::string SkillInfo::GetBuffLabel(int textId, std::string_view color, std::string_view defaultColor) const {
    return fillSkill(textId, *mSkillRankData, color, defaultColor);
}

std::string BuffInfo::GetBuffLabel(int textId, std::string_view color, std::string_view defaultColor) const {
    return Utils::GetFormatStr(
        GetLanguage(textId),
        [this](std::string_view name, std::string_view color) {
            return buffField(name, *mBuffData, color).value_or(std::string(name));
        },
        color, defaultColor);
}

// ---- abilities: extended ones show their extended buffs, and what assists them is added

struct AbilityFields {
    const AbilityInfo& ability;
    const AbilityRankData& shown;  // the level that is described
    // Taken from the ability itself, also when another level is described. Its initializer reads
    // ability, which must therefore be declared before it.
    const AbilityRankExData* ex = ability.mRankExData;
    Assist assist{};
    std::string color{};  // of the last number: a "%" behind it takes it too

    AbilityFields(const AbilityInfo& ability, const AbilityRankData& shown) : ability(ability), shown(shown) {
        // Only a partner in the normal place gets assistance. For another kind of owner, or none,
        // the cast gives null, assist keeps no owner and its additions are 0.
        const auto* hero = dynamic_cast<const PartnerInfo*>(ability.mActorInfo.get());
        if (hero && hero->Place() == PartnerPlace::normal) assist = {hero, ability.ConfigId()};
    }

    // The extended value, if there is one.
    int id(int AbilityRankData::*usual, int AbilityRankExData::*extended) const {
        // An extended id of 0 or less counts as unset: a usual 40 with an extended 0 gives 40,
        // with an extended 75 it gives 75.
        return ex && ex->*extended > 0 ? ex->*extended : shown.*usual;
    }
    // Has to be called after the value is summed up, because the additions are what set the flag.
    std::string_view tint() const { return assist.raised ? assistColor : std::string_view(color); }
    Text stats(const BuffData* buff) { return statList(StatsOf(buff), color, assist); }
    Text value(const BuffData* buff, std::string_view name) {
        if (!buff) return {};
        // Kept apart from the return so that the flag is settled before tint reads it.
        const auto found = valueIn(*buff, name, assist);
        return found ? colored(tint(), *found) : std::string(name);
    }

    Text dual(std::string_view rest) {
        const Dual dual(rest);
        if (dual.where == "probability" && dual.what != "Property") return "";
        const BuffData* buff = buffRow(dual.id(shown.protectSet));
        // The extended row replaces the buff only if its own parameter holds a positive id;
        // otherwise the buff of the described level stays.
        if (const int extended = ex ? dual.id(ex->protectSet) : 0; extended > 0) buff = buffRow(extended);
        if (dual.what == "Property") return stats(buff).value_or(std::string(rest));
        const int type = FindParamType(dual.what);
        if (!buff || type < 0) return std::string(rest);
        const int value = param(buff->protectSet, dual.what) + assist.buffParam(ParamType(type));
        return colored(tint(), value);
    }

    Text ownParam(std::string_view name) {
        const auto type = ParamType(FindParamType(name));
        int value = param(shown.protectSet, name);
        // The raising ability adds a percentage of the level's own value, before the extended and
        // assisting parts: 40 with a rate of 25 becomes 40 + 40 * 25 / 100 = 50. The division
        // drops fractions. Of the two types, only rateParam takes the assisting colour from this.
        if (type == ParamType::probabilityParam || type == ParamType::rateParam)
            if (const AbilityPtr raising = ability.AddProAbility())
                if (const int rate = raising->GetParam(type)) {
                    value += value * rate / 100;
                    assist.raised |= type == ParamType::rateParam;
                }
        // Parameters of the extended row are added to the usual ones, unlike buff ids, which it
        // replaces.
        if (ex) value += param(ex->protectSet, name);
        value += assist.ownParam(type);
        // Only a probability is capped, so 80 with 30 added shows as 100; a rate may go above
        // that.
        return colored(tint(), type == ParamType::probabilityParam ? std::min(100, value) : value);
    }

    Text field(std::string_view name) {
        // These two prefer the extended ids. Fields that start with "int_buff_" read the described
        // level's intParam instead, whether or not the ability is extended.
        const BuffData* buff = buffRow(id(&AbilityRankData::buffParam, &AbilityRankExData::buffParam));
        const BuffData* intBuff = buffRow(id(&AbilityRankData::intParam, &AbilityRankExData::intParam));
        if (name == "buff_Property") return stats(buff);
        if (name == "int_buff_Property") return statList(StatsOf(buffRow(shown.intParam)), color);
        if (name == "buff2_Property") return statList(StatsOf(buffOf(buff)), color);
        if (name == "buff_round") {
            // Worked out before the call, since tint depends on the flag that it may set. A buff
            // of 2 rounds with 1 from assistance reads as 3 rounds in the assisting colour.
            const int more = buff ? assist.buffParam(ParamType::roundParam) : 0;
            return duration(buff, tint(), more);
        }
        // The buff of the extended row takes the place of the level's buffParamEx when its id is
        // positive.
        if (name == "buffEx_Property")
            return stats(ex && ex->buffParam > 0 ? buffRow(ex->buffParam) : buffRow(shown.buffParamEx));
        // Lists what the ability gives at present, even while another level is described.
        if (name == "Property") return statList(ability.mAttributeSet, color);
        if (name == "buff") return nameAndDescription(buff, color);
        if (name == "negative") return kindOf(buff);
        if (name == "abilityname") {
            // The full stop belongs to the filled text, so it disappears together with the name
            // when there is no such ability... the field's name then shows instead.
            const auto* other = row<AbilityData>(ability.AssistAbilityID());
            return other ? Text(colored(color, GetLanguage(other->nameLID)) + ".") : Text();
        }
        if (name == "int_Property") return buff ? stats(intBuff) : Text();
        if (name == "int_overlyingParam") {
            if (!buff || !intBuff) return {};
            // Joins two buffs in one number: a buffParam of 2, an overlyingParam of 3 and an
            // assisting 1 show as 6 in the assisting colour.
            const int value = buff->buffParam + intBuff->overlyingParam + assist.buffParam(ParamType::buffParam) +
                              assist.buffParam(ParamType::overlyingParam);
            return colored(tint(), value);
        }

        std::string_view rest = name;
        // Must come before "int_", which would also match and leave "buff_..." as the text.
        if (skip(rest, "int_buff_")) {
            const BuffData* other = buffRow(shown.intParam);
            const auto found = other ? valueIn(*other, rest, assist) : std::nullopt;
            // Three outcomes: the value, the rest of the name when the buff lacks it, or none when
            // there is no such buff.
            return found ? engine::join(tint(), *found, "[-]") : other ? Text(rest) : Text();
        }
        if (skip(rest, "buff_")) return value(buff, rest);
        // Other "int_" names have no value of their own: the rest of the name is shown if the main
        // buff exists, else the whole.
        if (skip(rest, "int_")) return buff ? Text(rest) : Text();
        if (skip(rest, "buffEx_")) return valueText(buffRow(shown.buffParamEx), rest, color);
        if (skip(rest, "buff2_")) return valueText(buffOf(buff), rest, {});
        if (skip(rest, "dual_")) return dual(rest);
        if (skip(rest, "label_")) {
            const Text text = label(rest);
            return text ? Text(engine::join(color, *text, "[-]")) : Text();
        }
        // Tried after the prefixes, as in skillField: plain names mean the ability's own
        // parameters, then its own stats.
        if (GameUtils::IsParamTypeString(name)) return ownParam(name);
        if (const int kind = FindPropertyType(name); kind >= 0 && ability.mAttributeSet.Count() > 0)
            return GameUtils::GetPropertyFormat(PropertyType(kind), ability.mAttributeSet.GetAttributeValue(kind));
        return {};
    }

    std::string operator()(std::string_view name, std::string_view fieldColor) {
        // Returns before the state is reset, so the sign takes the colour of the number before it:
        // behind a chance raised by assistance both are in the assisting colour.
        if (name == "%") return colored(tint(), "%");
        color = fieldColor;
        assist.raised = false;
        return field(name).value_or(std::string(name));
    }
};

// The fields keep their colour and flag from one call to the next. Passing them by reference makes
// sure that one object serves the whole text, even if the callable is copied on the way.
static std::string fillAbility(int textId, AbilityFields fields, std::string_view color,
                               std::string_view defaultColor) {
    return Utils::GetFormatStr(GetLanguage(textId), std::ref(fields), color, defaultColor);
}

// Stands in when the ability has no level row, so that its texts can still be filled without a
// null check in each field.
static const AbilityRankData noAbilityLevel{};

// Names may hold fields too, so they take the same way as descriptions, only without a colour.
std::string AbilityInfo::Name() const { return GetBuffLabel(mAbilityData->nameLID, {}); }
std::string AbilityInfo::Des(std::string_view color, std::string_view defaultColor) const {
    return GetBuffLabel(mAbilityData->desLID, color, defaultColor);
}
// Describes a level other than the present one, for example the next; owner, extended row and
// assistance remain those of this ability.
std::string AbilityInfo::GetDes(const AbilityRankData& level, std::string_view color,
                                std::string_view defaultColor) const {
    return fillAbility(mAbilityData->desLID, {*this, level}, color, defaultColor);
}
std::string AbilityInfo::GetBuffLabel(int textId, std::string_view color, std::string_view defaultColor) const {
    return fillAbility(textId, {*this, mRankData ? *mRankData : noAbilityLevel}, color, defaultColor);
}

}  // namespace game
