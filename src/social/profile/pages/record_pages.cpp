/*
 * Turns the records kept in PlayerLooks into lines of text and writes them to the labels of three
 * pages. A page subscribes to the events of PlayerLooks and redraws from the shared record when
 * one fires, so a request and its display are separate steps. The builders return lines in label
 * order, which means that moving a line moves it on the screen.
 */
#include "social/profile/pages/record_pages.h"

#include <cstdio>

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "doors/tower.h"
#include "model/formation/lineup_info.h"
#include "model/rows.h"
#include "player/player_looks.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "social/ranks/views/player_facts.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerHeadDianFengPage)
DEFINE_VIEW(PartnerHeadCountryPage)
DEFINE_VIEW(PartnerHeadMsgPage)

namespace {

using RecordLines = std::vector<std::string>;

// Labels that are left over are hidden.
void showRecord(const std::vector<Handle<engine::ui::Label>>& labels, const RecordLines& lines) {
    // The four kingdom lines on a page with six labels fill labels 0 to 3 and hide 4 and 5.
    for (std::size_t i = 0; i < labels.size(); ++i) {
        labels[i]->object().setActive(i < lines.size());
        if (i < lines.size()) labels[i]->setText(lines[i]);
    }
}

RecordLines peakRecord(const NFMsg::PartnerHeadRankAck& record) {
    using LanguageManager::GetLanguage;
    char winRate[64];
    // Two decimals in any case: a rate of 51.5 becomes "51.50".
    std::snprintf(winRate, sizeof winRate, "%.2f", double(record.shenglv));
    return {GetLanguage(320, record.count),   GetLanguage(321, record.rank),    GetLanguage(322, std::string(winRate)),
            GetLanguage(323, record.jjcount), GetLanguage(324, record.ttcount), GetLanguage(325, record.zccount)};
}

RecordLines kingdomRecord() {
    using LanguageManager::GetLanguage;
    const NFMsg::PartnerHeadKingdomRankAck& record = TeamManager::Instance->looks->kingdomRecord;
    // A post without a row gets the text for none in place of a name.
    const auto* post = row<KingdomPositionData>(record.post);
    return {GetLanguage(410690, post ? GetLanguage(post->nameID) : PlayerFacts::None()),
            GetLanguage(410691, record.money), GetLanguage(410693, record.wangguozhan),
            GetLanguage(410694, record.judianzhan)};
}

RecordLines modesRecord(const NFMsg::PartnerHeadRankAck& record) {
    using LanguageManager::GetLanguage;
    int lineupLevels = 0;
    // Lineups of levels 3 and 5 give 8, and no lineups give 0.
    for (const LineupPtr& lineup : TeamManager::Instance->GetAllLineupInfo()) lineupLevels += lineup->Level();
    // The last line splits one number in two: an eternal of 30007 shows 3 and 7 with a dash
    // between them.
    return {GetLanguage(410695, record.adventurestar),
            GetLanguage(410696, lineupLevels),
            GetLanguage(410697, record.endlesspoint),
            GameUtils::Fact(GetLanguage(410620), record.silent),
            GameUtils::Fact(GetLanguage(47007), Door::JiaLanLayerName(record.jialan)),
            GameUtils::Fact(GetLanguage(47010), record.eternal / 10000, "-", record.eternal % 100)};
}

}  // namespace

// ---- the peak tournament

void PartnerHeadDianFengPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->looks->actionPartnerHeadRank.add([this] { RefreshRankMsg(); });
}

void PartnerHeadDianFengPage::OnOpenPage() {
    ShowRightPage(true);
    // The labels keep their former texts until the event runs RefreshRankMsg.
    TeamManager::Instance->requests->SendPartnerHeadRankMsg();
}

void PartnerHeadDianFengPage::OnClosePage() {
    GameUtils::PlaySound("click");
    // The base call slides the panel out; without it the panel would stay in view.
    SidePage::OnClosePage();
}

void PartnerHeadDianFengPage::RefreshRankMsg() {
    const NFMsg::PartnerHeadRankAck& record = TeamManager::Instance->looks->record;
    mTraListRank->setActive(record.count != 0);
    mTraNoRank->setActive(record.count == 0);
    showRecord(mListLabRankMsg, peakRecord(record));
}

// ---- the kingdom

void PartnerHeadCountryPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->looks->actionPartnerHeadKingdomRank.add(
        [this] { showRecord(mLabList, kingdomRecord()); });
}

void PartnerHeadCountryPage::OnOpenPage() {
    TeamManager::Instance->requests->SendPartnerHeadKingdomRankMsg();
    ShowRightPage(true);
}

// ---- the other modes

void PartnerHeadMsgPage::OnRegisterEvent() {
    PlayerLooks& looks = *TeamManager::Instance->looks;
    whileOpen += looks.actionPartnerHeadRank.add([this] { RefreshRankMsg(); });
    // This redraws the same labels as the line above, so each event replaces what the other one
    // wrote.
    whileOpen += looks.actionPartnerHeadKingdomRank.add([this] { showRecord(mLabList, kingdomRecord()); });
}

void PartnerHeadMsgPage::OnOpenPage() {
    ShowRightPage(true);
    // No request goes out here: the page draws the stored record at once, and later events bring
    // it up to date.
    RefreshRankMsg();
}

void PartnerHeadMsgPage::RefreshRankMsg() {
    const PlayerLooks& looks = *TeamManager::Instance->looks;
    // Before the first record the labels stay untouched, rather than showing zeros as if they were
    // results.
    if (looks.hasRecord) showRecord(mLabList, modesRecord(looks.record));
}

}  // namespace game
