#include "modes/kingdom/society/kingdom_techs.h"

#include "content/language_manager.h"
#include "core/text_format.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/rows.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/kingdom.wire.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "schema/tables/lineup_rows.wire.h"

namespace game {

int KingdomTechInfo::ConfigID() const { return mData->id; }
bool KingdomTechInfo::IsMaxLevel() const { return level >= mData->maxLevel; }
const std::string& KingdomTechInfo::Icon() const { return mData->icon; }
std::string KingdomTechInfo::Name() const { return filled(mData->nameLid); }
std::string KingdomTechInfo::GetDes() const { return filled(mData->desLid); }

std::string KingdomTechInfo::filled(int text) const {
    const auto field = [this](std::string_view name) -> std::string {
        if (name == "property") return {};
        const LineupData* career = name == "career1"   ? row<LineupData>(mData->id / perCareer)
                                   : name == "career2" ? row<LineupData>(mData->against)
                                                       : nullptr;
        return career ? LanguageManager::GetLanguage(career->nameLid) : std::string(name);
    };
    return Utils::GetFormatStr(LanguageManager::GetLanguage(text), field, "");
}

const KingdomTechRankData& KingdomTechInfo::Rank(int atLevel) const {
    static const KingdomTechRankData nothing;
    const auto* rank = atLevel > 0 ? row<KingdomTechRankData>(mData->id * 100 + atLevel) : nullptr;
    return rank ? *rank : nothing;
}

int KingdomTechInfo::GetProperty(int atLevel) const {
    if (const int stats = Rank(atLevel).property)
        for (const auto& [kind, value] : GameUtils::GetPropertyAttributeSet(stats))
            if (value != 0) return std::abs(GameUtils::GetProperty(PropertyType(kind), value));
    return 0;
}

// ---- KingdomTechs

void KingdomTechs::Init() {
    messages_.Register(this, &KingdomTechs::OnLoadKingdomTechAck, &KingdomTechs::OnKingdomTechAck,
                       &KingdomTechs::OnKingdomTechResetAck);
}

void KingdomTechs::Clear() {
    levels_.clear();
    messages_.UnRegisterAll();
}

int KingdomTechs::LevelOf(int id) const {
    const auto found = levels_.find(id);
    return found == levels_.end() ? 0 : found->second;
}

std::optional<KingdomTechInfo> KingdomTechs::GetTechInfo(int id) const {
    const auto* data = row<KingdomTechData>(id);
    if (!data) return std::nullopt;
    return KingdomTechInfo(*data, LevelOf(id));
}

std::vector<KingdomTechInfo> KingdomTechs::GetTechList(int career) const {
    std::vector<KingdomTechInfo> all;
    for (int number = 0; number < KingdomTechInfo::perCareer; ++number)
        if (const auto tech = GetTechInfo(career * KingdomTechInfo::perCareer + number)) all.push_back(*tech);
    return all;
}

void KingdomTechs::KingdomTechLevelUp(int id) { Send(NFMsg::KingdomTechReq{.config = id}); }
void KingdomTechs::KingdomTechReset(int id) { Send(NFMsg::KingdomTechResetReq{.config = id}); }

bool KingdomTechs::store(const NFMsg::MsgKingdomTech& tech) {
    const bool known = row<KingdomTechData>(tech.config);
    if (known)
        levels_[tech.config] = tech.level;
    else
        engine::error("Can not find the KingdomTechData = ", tech.config);
    return known;
}

bool KingdomTechs::change(const NFMsg::MsgKingdomTech& tech) {
    if (!store(tech)) return false;
    for (const PartnerPtr& hero : TeamManager::Instance->GetPartnerList())
        if (hero->Career() == tech.config / KingdomTechInfo::perCareer) hero->UpdatePropertyChange();
    return true;
}

void KingdomTechs::OnLoadKingdomTechAck(const NFMsg::LoadKingdomTechAck& ack) {
    levels_.clear();
    for (const NFMsg::MsgKingdomTech& tech : ack.techs) store(tech);
    for (const PartnerPtr& hero : TeamManager::Instance->GetPartnerList()) hero->UpdatePropertyChange();
    actionTechChange(0);
}

void KingdomTechs::OnKingdomTechAck(const NFMsg::KingdomTechAck& ack) {
    if (change(*ack.tech)) actionTechChange(ack.tech->config);
}

void KingdomTechs::OnKingdomTechResetAck(const NFMsg::KingdomTechResetAck& ack) {
    if (change(*ack.tech)) actionTechReset(ack);
}

}  // namespace game
