// A row of the member page: a member, or an applicant.
#pragma once
#include <array>
#include <optional>

#include "ui/view_base.h"
#include "ui/widgets/scroll_cell.h"

namespace NFMsg {
struct MsgKingdomAccept;
struct MsgKingdomMember;
}  // namespace NFMsg

namespace game {

struct KingdomMemberRow {
    explicit KingdomMemberRow(const NFMsg::MsgKingdomMember& member);
    explicit KingdomMemberRow(const NFMsg::MsgKingdomAccept& applicant);

    std::int64_t id;
    std::string name;
    std::optional<int> post;  // none: an applicant
    std::array<std::string, 3> columns;
    std::int64_t online_time;

    bool IsOnline() const { return online_time == 0 || online_time == 1; }
    bool IsAbsentKing() const;    // for three days or more
    std::string GetTime() const;  // online, or since when he isn't
};

class KingdomMemberUI : public ScrollCell<KingdomMemberRow> {
public:
    DECLARE_VIEW(KingdomMemberUI)
    UI(Sprite, mSprBK)
    UI(Sprite, mSpr1)  // the badge of a member's post
    UI(Label, mLab1)
    UI(Label, mLab11)  // an applicant's name, in its place
    UI(Label, mLab2)
    UI(Label, mLab3)
    UI(Label, mLab4)
    UI(Label, mLab5)
    UI_ON(OnClickItem)
    void OnShow(const KingdomMemberRow& row) override;
};

}  // namespace game
