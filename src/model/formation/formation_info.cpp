/*
 * Turns formations between wire messages and FormationInfo, and keeps lists of them by index.
 * Storing replaces the entry with the same index or appends a new one, so a list filled this way
 * holds each index once.
 */
#include "model/formation/formation_info.h"

#include "model/hero/partner_info.h"
#include "model/hero_store.h"
#include "schema/legend.wire.h"
#include "schema/vortal.wire.h"

namespace game {

// This one goes through SetPosData and is cut to ten places; the two below take their positions as
// they come.
FormationInfo::FormationInfo(const NFMsg::MsgFormation& msg) : index(msg.idx), name(msg.name) { SetPosData(msg.pos); }
FormationInfo::FormationInfo(const NFMsg::MsgVortalFormation& msg) : index(msg.idx), mListPos(msg.pos) {}
FormationInfo::FormationInfo(const NFMsg::MsgLegendWarPosFormation& msg) : index(msg.index), mListPos(msg.formation) {}

NFMsg::MsgFormation FormationInfo::GetMsg() const {
    NFMsg::MsgFormation msg;
    msg.idx = index;
    msg.name = name;
    msg.pos = mListPos;
    return msg;
}
void FormationInfo::SetPosData(const std::vector<NFMsg::MsgFormationPos>& positions) {
    mListPos = positions;
    // Of 12 positions the first ten stay; a shorter list isn't padded.
    if (mListPos.size() > maxPartners) mListPos.resize(maxPartners);
}

std::vector<PartnerPtr> FormationInfo::GetPartners() const {
    std::vector<PartnerPtr> all;
    for (const NFMsg::MsgFormationPos& one : mListPos)
        if (PartnerPtr hero = heroStore().GetPartner(one.partnerid)) {
            // Reading the list also changes the heroes: each one found is given its cell here. Ids
            // that the store doesn't find are skipped, so the result may be shorter than mListPos.
            hero->SetFormation(one.pos);
            all.push_back(std::move(hero));
        }
    return all;
}

// Gives a copy, so changes to it reach the list only through StoreFormation.
std::optional<FormationInfo> FindFormation(const std::vector<FormationInfo>& saved, int index) {
    const auto found = std::ranges::find(saved, index, &FormationInfo::index);
    return found == saved.end() ? std::nullopt : std::optional(*found);
}

void StoreFormation(std::vector<FormationInfo>& saved, const FormationInfo& formation) {
    const auto known = std::ranges::find(saved, formation.index, &FormationInfo::index);
    (known == saved.end() ? saved.emplace_back() : *known) = formation;
}

void StoreFormations(std::vector<FormationInfo>& saved, const std::vector<NFMsg::MsgFormation>& formations) {
    for (const NFMsg::MsgFormation& one : formations)
        if (one.idx >= 1) StoreFormation(saved, FormationInfo(one));
}

std::vector<NFMsg::MsgFormation> MessagesOf(const std::vector<FormationInfo>& saved) {
    std::vector<NFMsg::MsgFormation> all;
    for (const FormationInfo& one : saved) all.push_back(one.GetMsg());
    return all;
}

}  // namespace game
