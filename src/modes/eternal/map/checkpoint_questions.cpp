#include "modes/eternal/map/checkpoint_questions.h"

#include "content/language_manager.h"
#include "model/item/item_info.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/eternal_terms.h"
#include "schema/tables/eternal_rows.wire.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"

namespace game {
namespace {

using LanguageManager::GetLanguage;

std::string checkpointName(CheckpointType type) {
    const auto fightName = [](std::size_t which) {
        const std::vector<std::string> names = LanguageManager::GetLanguageBuf(410067);
        return which < names.size() ? names[which] : "";
    };
    switch (type) {
        case CheckpointType::combatNormal: return fightName(0);
        case CheckpointType::combatElite: return fightName(1);
        case CheckpointType::combatBoss: return fightName(2);
        case CheckpointType::addhp: return GetLanguage(410039);
        case CheckpointType::box: return GetLanguage(410068);
        case CheckpointType::rebirth: return GetLanguage(410037);
        case CheckpointType::ram: return GetLanguage(410069);
        case CheckpointType::start: break;
    }
    return {};
}

CheckpointQuestion whichTeam(CheckpointType type, const std::vector<int>& reaching) {
    CheckpointQuestion question{GetLanguage(410005, checkpointName(type))};
    for (int team = 1; team <= EternalManager::maxTeam; ++team) {
        const bool walks = std::ranges::find(reaching, team) != reaching.end();
        question.options.push_back({Eternal::TeamName(team), walks ? 0 : Eternal::transferItem, walks ? 0 : 1});
    }
    return question;
}

}  // namespace

CheckpointQuestion QuestionOf(ECitySelect kind, const GirdInfo& checkpoint, const std::vector<int>& reaching) {
    using namespace Eternal;
    constexpr int textSkip = 410003, textLeave = 410013;
    const EcityCommonData& terms = EcityCommonData::Instance;
    const CheckpointType type = checkpoint.checkpointType;
    const int fightKind = type == CheckpointType::combatNormal ? 22 : type == CheckpointType::combatElite ? 77 : 0;
    const auto offer = [](int title, int text, int item, int count) {
        return CheckpointQuestion{GetLanguage(title), {{GetLanguage(text), item, count}, {GetLanguage(textLeave)}}};
    };
    switch (kind) {
        case ECitySelect::XIAODUI: return whichTeam(type, reaching);
        case ECitySelect::FANGSHI:
            return {GetLanguage(410000, GetLanguage(fightKind)),
                    {{GetLanguage(410001)},
                     {GetLanguage(textSkip, terms.fightSkipRate), stoneItem, terms.fightneedStone},
                     {GetLanguage(textSkip, 100), skipItem, 1}}};
        case ECitySelect::RANDOMONE:
            return {GetLanguage(410010),
                    {{GetLanguage(410008, terms.bloodKey)}, {GetLanguage(410009), keyItem, terms.needKeyNumber, 1}}};
        case ECitySelect::RANDOMTWO: return offer(410011, 410012, tradeItem, terms.buyEternalNumber);
        case ECitySelect::RANDOMTHREE: return offer(410014, 140, stoneItem, terms.needStone);
        case ECitySelect::RANDOMFOUR:
            return {GetLanguage(410016), {{GetLanguage(410017, terms.blood)}, {GetLanguage(410047)}}};
        case ECitySelect::RANDOMFIVE: return offer(410045, 410035, healingItem, 1);
        case ECitySelect::RANDOMSIX: return offer(410051, 410050, stoneItem, terms.water);
    }
    return {};
}

bool CheckpointOption::CheckPayable() const {
    constexpr int noticeMissing = 49;
    const EternalManager& eternal = *EternalManager::Instance;
    const bool inStone = item == Eternal::stoneItem;
    if ((inStone ? eternal.SourceStone() : eternal.GetItemCountByConfigID(item)) >= count) return true;
    if (inStone)
        GameUtils::OnCurrencyNotEnough(AttributeName::sourceStone);
    else if (const ItemInfoPtr missing = ItemInfo::NewItemInfo(item, 1))
        GameNotice::ShowNotcie(noticeMissing, missing->Name());
    return false;
}

}  // namespace game
