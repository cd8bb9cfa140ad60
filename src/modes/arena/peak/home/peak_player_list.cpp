#include "modes/arena/peak/home/peak_player_list.h"

#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "modes/arena/peak/peak_manager.h"
#include "player/team_manager.h"
#include "social/ranks/views/rank_board.h"
#include "ui/mode_widgets.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PeakSupportUI)
DEFINE_VIEW(PeakPlayerList)

// ---- PeakSupportUI

void PeakSupportUI::OnShow(const NFMsg::MsgPeakPlayer& info) {
    const PeakManager& peak = *PeakManager::Instance;
    ShowPlace(mSprRank, mLabRank, CurIndex() + 1);
    ShowHead(mSprIcon, mSprIconFrame, info.icon);
    mLabName->setText(engine::literal(info.name));
    mLabName->setColor(engine::rgb(info.playerId == TeamManager::Instance->id ? 0x00ff00 : 0xdbdbdb));
    mLabSupport->object().setActive(!peak.ShowsResults());
    mLabSupport->setText(info.support);
    mSprFlag->object().setActive(info.playerId == peak.SupportID && peak.NowPeakType() != PeakType::End);
    mSprBk->setSprite(list && list->Chosen() == info.playerId ? "ybzl-phd2" : "ybzl-phd1");
}

void PeakSupportUI::OnClickRank() {
    GameUtils::PlaySound("ui_toggle");
    if (list && list->actionClickPlayer) list->actionClickPlayer(Data().playerId);
}

// ---- PeakPlayerList

void PeakPlayerList::onCreated() {
    mScrollRank->WireCells<PeakSupportUI>([this](PeakSupportUI& cell) { cell.list = this; });
}

void PeakPlayerList::ShowFinalists(std::vector<NFMsg::MsgPeakPlayer> players) {
    supportPlayerList = std::move(players);
    showSupports(true);
}

void PeakPlayerList::ShowRanking(std::vector<NFMsg::MsgPeakPlayer> players, bool fromStart) {
    supportPlayerList = std::move(players);
    mLabSupport->setText("");
    mScrollRank->ShowList(supportPlayerList, fromStart);
}

void PeakPlayerList::CountOwnSupport() {
    if (NFMsg::MsgPeakPlayer* player = supported()) ++player->support;
    showSupports(false);
}

NFMsg::MsgPeakPlayer* PeakPlayerList::supported() {
    const auto found =
        std::ranges::find(supportPlayerList, PeakManager::Instance->SupportID, &NFMsg::MsgPeakPlayer::playerId);
    return found == supportPlayerList.end() ? nullptr : &*found;
}

void PeakPlayerList::showSupports(bool fromStart) {
    using LanguageManager::GetLanguage;
    constexpr int nobodyYet = 209, youSupport = 210;
    const NFMsg::MsgPeakPlayer* player = supported();
    mLabSupport->setText(player ? "[dbdbdb]" + GetLanguage(youSupport) + "[-][14ff46]" + engine::literal(player->name) +
                                      "[-]"
                                : "[dbdbdb]" + GetLanguage(nobodyYet) + "[-]");
    std::ranges::stable_sort(supportPlayerList, std::greater(), &NFMsg::MsgPeakPlayer::support);
    mScrollRank->ShowList(supportPlayerList, fromStart);
}

void PeakPlayerList::Choose(std::int64_t player) {
    playerId = player;
    mScrollRank->RefreshCurrent(true);
}

}  // namespace game
