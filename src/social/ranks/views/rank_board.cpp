#include "social/ranks/views/rank_board.h"

#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "player/player_services.h"
#include "player/team_manager.h"
#include "social/ranks/views/rank_partner_tip.h"
#include "ui/mode_widgets.h"
#include "ui/widget_helpers.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

void ShowPlace(ui::Sprite* medal, ui::Label* number, int place) {
    const bool hasMedal = place >= 1 && place <= 3;
    medal->setSprite(hasMedal ? engine::join("ybzl-ph", place) : "");
    number->setText(hasMedal ? "" : std::to_string(place));
}

// ---- RankCell

DEFINE_VIEW(RankCell)

void RankCell::OnShow(const RankRow& row) {
    ShowPlace(mSprRank, mLabRank, row.place);
    ShowHead(mSprIcon, mSprIconFrame, row.head);
    mLabName->setText(engine::literal(row.name));
    if (mLabScore) mLabScore->setText(row.score);
    if (mLabUpvote) mLabUpvote->setText(row.upvote);
    if (mSprUpvote) mSprUpvote->setGrey(TeamManager::Instance->services->HasUpvote(row.id));
    mSprBk->setSprite(Background(board && board->Chosen() == row.id, IsOwn(row)));
}

bool RankCell::IsOwn(const RankRow& row) const { return row.id == TeamManager::Instance->id; }

std::string RankCell::Background(bool chosen, bool own) const { return chosen ? "phb-d2" : own ? "phb-d3" : "phb-d1"; }

void RankCell::OnClickRank() {
    GameUtils::PlaySound("ui_toggle");
    if (board) board->Tap(RankRow(Data()));  // a copy: the tap may fill the list anew
}

void RankCell::OnClickUpvote() {
    GameUtils::PlaySound("click");
    TeamManager::Instance->services->UpvotePlayer(Data().id);
}

// ---- RankBoard

void RankBoard::Init(Widgets widgets, std::function<void(const RankRow&)> tapped) {
    widgets_ = std::move(widgets);
    tapped_ = std::move(tapped);
    widgets_.list->WireCells<RankCell>([this](RankCell& cell) { cell.board = this; });
    Clear();
}

void RankBoard::Show(std::vector<RankRow> rows, bool fromStart) {
    rows_ = std::move(rows);
    for (std::size_t i = 0; i < rows_.size(); ++i)
        if (rows_[i].place == 0) rows_[i].place = int(i) + 1;
    showLikesLeft();
    if (widgets_.podium) widgets_.podium->SetPartner(rows_);
    if (widgets_.nobody) widgets_.nobody->setActive(rows_.empty());
    widgets_.list->ShowList(rows_, fromStart && Chosen() == 0);
    markChosen();
}

void RankBoard::ShowMyRank(int place) {
    constexpr int myRank = 81, unranked = 410327;
    if (widgets_.myRank) widgets_.myRank->setText(place < 1 ? "" : std::to_string(place));
    if (widgets_.myRankCaption)
        widgets_.myRankCaption->setText(LanguageManager::GetLanguage(place < 1 ? unranked : myRank, ""));
}

void RankBoard::Clear() {
    rows_.clear();
    if (widgets_.nobody) widgets_.nobody->setActive(false);
    widgets_.list->ClearData();
    for (ui::Label* label : {widgets_.likesLeft.get(), widgets_.myRank.get(), widgets_.myRankCaption.get()})
        if (label) label->setText("");
    if (widgets_.podium) widgets_.podium->SetPartner(rows_);
    markChosen();
}

const RankRow* RankBoard::Find(std::int64_t player) const {
    const auto found = std::ranges::find(rows_, player, &RankRow::id);
    return found == rows_.end() ? nullptr : &*found;
}

void RankBoard::Choose(std::int64_t player) {
    chosen_ = player;
    widgets_.list->RefreshCurrent(true);
    markChosen();
}

void RankBoard::markChosen() {
    ui::setActive(ui::nodeOf(widgets_.podium), Chosen() == 0);
    MarkRow(widgets_.mark, *widgets_.list,
            [this](const ScrollItem& item) { return item.as<RankRow>()->id == Chosen(); });
}

engine::Subscription RankBoard::FollowUpvotes() {
    return TeamManager::Instance->services->actionPlayerUpvote.add(
        [this](std::int64_t player, int count) { OnUpvote(player, count); });
}

void RankBoard::OnUpvote(std::int64_t player, int count) {
    for (RankRow& row : rows_)
        if (row.id == player) row.upvote = count;
    showLikesLeft();
    if (widgets_.podium) widgets_.podium->Refresh(rows_);
    widgets_.list->ShowList(rows_, false);
    markChosen();
}

void RankBoard::showLikesLeft() {
    constexpr int likesADay = 3;
    if (!widgets_.likesLeft) return;
    const int left = std::max(0, likesADay - TeamManager::Instance->services->Upvote());
    widgets_.likesLeft->setText(
        engine::join("[d0baa0]", LanguageManager::GetLanguage(410771), "[-]", left, "/", likesADay));
}

void RankBoard::Recycle() {
    if (widgets_.podium) widgets_.podium->Recycle();
}

}  // namespace game
