#include "modes/eternal/entry/eternal_rank_page.h"

#include "engine/base/log.h"
#include "engine/text/literal.h"
#include "modes/eternal/entry/eternal_window.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/eternal_terms.h"
#include "social/friends/friend_manager.h"
#include "social/ranks/rank_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EternalRankUI)

void EternalRankUI::OnShow(const RankRow& row) {
    RankCell::OnShow(row);
    if (const int* maxLevel = row.source.as<int>()) mLabTotal->setText(*maxLevel % 1000);
}

bool EternalRankUI::IsOwn(const RankRow& row) const {
    return row.place == RankManager::Instance->Boards().eternal.myRank;
}

DEFINE_VIEW(EternalRankPage)

ServerRankType EternalRankPage::Type() const { return ServerRankType::eternal; }

std::vector<RankRow> EternalRankPage::Rows() const {
    std::vector<RankRow> rows;
    for (const NFMsg::MsgEternalRank& one : RankManager::Instance->Boards().eternal.rankInfo)
        rows.push_back(
            {.id = one.id,
             .head = one.icon,
             .name = one.name,
             .place = one.rank,
             .score = engine::join(Eternal::ChapterOf(one.maxLevel / 100000), "-", one.maxLevel % 100000 / 1000),
             .upvote = one.upvote,
             .source = one.maxLevel});
    return rows;
}

void EternalRankPage::OnSetPageParams(const WndParam& params) {
    const int running = EternalManager::Instance->EternalDiff;
    Level = running != 0 ? running : params.as<EternalPageParam>().level;
}

// It has no podium, and doesn't follow the likes.
void EternalRankPage::OnRegisterEvent() {
    RankManager& ranks = *RankManager::Instance;
    whileOpen += ranks.actionRankUpdate.add([this](ServerRankType type) {
        if (type == Type()) RefreshUI();
    });
    whileOpen += ranks.actionQueryEternalRankPartner.add(std::bind_front(&EternalRankPage::ShowPlayer, this));
}

void EternalRankPage::Query() {
    RankManager::Instance->ClearRankQueryData(Type());  // teams are kept by player, and may be of another difficulty
    RankManager::Instance->QueryRank(Type(), Level);
}

void EternalRankPage::AskDetails(const RankRow& row) { RankManager::Instance->QueryEternalRankPartner(row.id, Level); }

void EternalRankPage::ShowPlayer(std::int64_t id, const std::string& name,
                                 const std::vector<NFMsg::MsgFormationPartner>& heroes) {
    const RankRow* row = board.Find(id);
    if (!name.empty() || row) mLabName->setText(engine::literal(name.empty() ? row->name : name));
    for (std::size_t i = 0; i < mLabTeam.size(); ++i) mLabTeam[i]->setText(Eternal::TeamName(int(i) + 1));
    ShowTeam(mListFormationUI, heroes, id);
    Choose(id);
}

void EternalRankPage::OnClickAddFriend() {
    GameUtils::PlaySound("click");
    FriendManager::Instance->SendFriendInviteReq(board.Chosen());
}

}  // namespace game
