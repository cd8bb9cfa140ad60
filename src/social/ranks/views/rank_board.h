// A ranking on the screen: its list, the chosen player, the likes that are left, the player's own place and the podium.
// A member of its page or window; rank_page.h has the usual pages.
#pragma once
#include "ui/view_base.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

class BetterScrollView;
class RankBoard;
class RankPartnerTip;

struct RankRow {
    std::int64_t id = 0;
    int head = 0;
    std::string name{};
    int place = 0;  // 0: its place in the list
    std::string score{};
    int upvote = 0;
    ScrollItem source{};  // for a cell with columns of its own
};

// Places 1 to 3 get a medal, all others their number.
void ShowPlace(engine::ui::Sprite* medal, engine::ui::Label* number, int place);

// An heir adds columns in OnShow; in its layout, which is "like" RankCell, score and likes may be left out.
class RankCell : public ScrollCell<RankRow> {
public:
    DECLARE_VIEW(RankCell)
    UI(Label, mLabRank)
    UI(Sprite, mSprRank)
    UI(Label, mLabName)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabScore)
    UI(Sprite, mSprBk)
    UI(Label, mLabUpvote)
    UI(Sprite, mSprUpvote)
    UI_ON(OnClickRank)
    UI_ON(OnClickUpvote)

    RankBoard* board = nullptr;
    void OnShow(const RankRow& row) override;

protected:
    virtual bool IsOwn(const RankRow& row) const;
    virtual std::string Background(bool chosen, bool own) const;
};

class RankBoard {
public:
    explicit RankBoard(Keeper* keeper) : chosen_(keeper) {}
    // All but the list may be none.
    struct Widgets {
        Handle<BetterScrollView> list;
        Handle<engine::ui::Node> mark{};
        Handle<engine::ui::Label> likesLeft{}, myRank{}, myRankCaption{};
        Handle<RankPartnerTip> podium{};
        Handle<engine::ui::Node> nobody{};  // shown when the board came without a row
    };
    void Init(Widgets widgets, std::function<void(const RankRow&)> tapped);

    void Show(std::vector<RankRow> rows, bool fromStart);  // the list stays where it is while somebody is chosen
    void ShowMyRank(int place);                            // below 1: unranked
    void Clear();                                          // until the next board comes
    const std::vector<RankRow>& Rows() const { return rows_; }
    const RankRow* Find(std::int64_t player) const;

    void Choose(std::int64_t player);  // 0: nobody, and the podium shows
    std::int64_t Chosen() const { return chosen_.id(); }
    bool Undecided() const { return chosen_.Undecided(); }
    void Tap(const RankRow& row) const { tapped_(row); }

    engine::Subscription FollowUpvotes();  // while it is open
    void Recycle();                        // the podium's figures, when it closes

private:
    void OnUpvote(std::int64_t player, int count);
    void showLikesLeft();
    void markChosen();

    Widgets widgets_;
    std::function<void(const RankRow&)> tapped_;
    std::vector<RankRow> rows_;
    KeptEntry<std::int64_t> chosen_;
};

}  // namespace game
