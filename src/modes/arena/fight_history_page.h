// The player's last fights, newest first, and beside them the other side's heroes in the chosen one.
#pragma once
#include <optional>

#include "kit/arena/versus_cell.h"
#include "kit/heroes/team_view.h"
#include "schema/battle.wire.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

struct PastFight {
    std::string id;  // by which the web service knows it
    Versus versus;   // the challenger first
    bool ownChallenge = false;
    std::string video;        // empty: none
    std::int64_t avenge = 0;  // the player on whom revenge can be taken
};

class FightHistoryPage : public MyPage {
public:
    using Self = FightHistoryPage;
    UI(BetterScrollView, mScrollHistory, ui::cell<VersusCell>())
    UI(Node, mTrLeft)
    UI(Node, trTip)
    UI(Label, mLabName)
    UI(TeamView, mTeam)
    UI(Node, mTrSettlement)
    UI(Node, mTrNoFights)
    UI_ON(OnClickVideo)
    UI_ON(OnClickSettlement)

    void OnInitPage() override;
    void OnOpenPage() override;
    void OnClosePage() override;

protected:
    virtual std::vector<PastFight> Fights() const = 0;  // as they are stored
    virtual bool IsStale() const = 0;
    virtual void Query() = 0;                           // the heir calls RefreshUI when they have changed
    virtual void AskHeroes(const std::string& id) = 0;  // and hands the answer to ShowHeroes
    virtual void Play(const std::string& video) const = 0;

    void RefreshUI();
    void ShowHeroes(const std::string& id, const std::vector<NFMsg::MsgFormationPartner>& heroes,
                    const NFMsg::KorSettlementAck* statistics);

private:
    std::optional<PastFight> chosen() const;

    KeptEntry<std::string> fight_{this};
    std::optional<NFMsg::KorSettlementAck> msg;
};

}  // namespace game
