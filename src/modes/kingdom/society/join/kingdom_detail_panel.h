// Another kingdom at a glance: its record, or its members. In layouts: {"bind": "mDetail", "copy":
// "KingdomDetailPanel"}.
#pragma once
#include "schema/kingdom.wire.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class KingdomRankMemberUI : public ScrollCell<NFMsg::MsgKingdomMember> {
public:
    DECLARE_VIEW(KingdomRankMemberUI)
    UI(Sprite, mSprIcon)
    UI(Label, mLabName)
    UI(Label, mLabPost)
    UI(Label, mLabLevel)
    void OnShow(const NFMsg::MsgKingdomMember& member) override;
};

class KingdomDetailPanel : public engine::ui::View {
public:
    DECLARE_VIEW(KingdomDetailPanel)
    enum class Tab { record = 0, members = 1 };
    UI(Label, mLabName)
    UI(Label, mLabKingName)
    UI_LIST(SimpleBtn, mBtns, {2})  // by Tab
    UI(Node, mTrMessage)
    UI(Label, mLabMoney)
    UI(Label, mLabPrestige)
    UI(Label, mLabDes)
    UI(Node, mTrMember)
    UI(BetterScrollView, mScrollMember, ui::cell<KingdomRankMemberUI>())

    void OfferTabs(const std::function<void(Tab)>& tapped);  // without this they stay hidden
    void ShowRecord(const std::string& name, const NFMsg::QueyKingdomJoinAck& record);
    void ShowMembers(const std::string& name, const std::string& king, std::vector<NFMsg::MsgKingdomMember> members);

private:
    void show(Tab tab, const std::string& name, const std::string& king);
};

}  // namespace game
