#include "modes/kingdom/society/pages/kingdom_msg_page.h"

#include <algorithm>

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "kit/dates.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/society/kingdom_texts.h"
#include "modes/kingdom/society/pages/kingdom_level_up_window.h"
#include "modes/kingdom/society/pages/kingdom_text_dialogs.h"
#include "modes/kingdom/society/pages/kingdom_window.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "social/profile/names/name_rules.h"
#include "ui/mode_widgets.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/help.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomRecordUI)
DEFINE_VIEW(KingdomMsgPage)

using LanguageManager::GetLanguage;

static std::string toTheMinute(std::int64_t time) {
    const std::string text = DateTimeText(time);
    return text.substr(0, text.rfind(':'));
}

void KingdomRecordUI::OnShow(const NFMsg::MsgKingdomRecord& record) {
    const std::string time = toTheMinute(record.record_time);
    mLabTime->setText("[" + time.substr(time.find('/') + 1) + "]");  // without the year
    mLabDes->setText(KingdomRecordText(record));
}

float KingdomRecordUI::GetUIHeight(const NFMsg::MsgKingdomRecord& record) {
    constexpr int gap = 12;
    mLabDes->setText(KingdomRecordText(record));
    return float(mLabDes->height() + gap);
}

// ---- the page

void KingdomMsgPage::OnInitPage() {
    SplitPage::OnInitPage();
    for (const auto& tab : mBtns) tab->SetInfo("ybzl-ms1", "ybzl-ms2", {}, {});
    WireSubTabs(mBtns, [this](int card) {
        if (std::exchange(type, Card(card)) != Card(card)) RefreshUI();
    });
    mScroll->SetLength<NFMsg::MsgKingdomRecord>([this](const auto& one) { return mKingdomRecordUI->GetUIHeight(one); });
    mItemFrameAction.mianAction = [this] {
        if (IsOpen) RefreshUI();
    };
}

void KingdomMsgPage::OnRegisterEvent() {
    const auto refreshAt = [this](std::vector<AttributeName> shown) {
        return [this, shown](AttributeName name, int, int) {
            if (std::ranges::count(shown, name)) mItemFrameAction.FireAction();
        };
    };
    using enum AttributeName;
    KingdomManager& own = *KingdomManager::Instance;
    whileOpen += own.actionChangeNameOrNotice.add([this] { RefreshUI(); });
    whileOpen += own.actionKingdom.add([this] { mItemFrameAction.FireAction(); });
    whileOpen += own.actionAttributeChange.add(refreshAt({kingdom_glory, kingdom_money, level}));
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add(
        refreshAt({kingdom_gold, kingdom_prestige, kingdom_post, kingdom_taxes_gold_count, kingdom_taxes_money_count}));
}

void KingdomMsgPage::OnOpenPage() {
    SplitPage::OnOpenPage();
    ShowRightHalf(true);
    mScroll->ResetPosition();
    RefreshUI();
    KingdomManager::Instance->SendKingdom(true);
}

void KingdomMsgPage::RefreshUI() {
    MarkSubTab(mBtns, int(type));
    KingdomManager* kingdom = KingdomManager::Instance;
    if (!kingdom || !kingdom->HasKingdom() || kingdom->Level() == 0) return;
    mTrKingdomCard->setActive(type == Card::kingdom);
    mTrPlayerCard->setActive(type == Card::player);
    type == Card::kingdom ? showKingdomCard() : showPlayerCard();
    if (!kingdom->PostData()) return;
    std::vector<NFMsg::MsgKingdomRecord> records = kingdom->Kingdom().records;
    std::ranges::stable_sort(records, std::greater(), &NFMsg::MsgKingdomRecord::record_time);
    mScroll->ShowList(records, false);
}

template <class Value> static std::string factLine(const std::string& caption, const Value& value) {
    return engine::join(Trimmed(caption), ": ", value);
}

void KingdomMsgPage::showLines(const std::vector<std::string>& lines) {
    for (std::size_t i = 0; i < mLabList.size(); ++i) mLabList[i]->setText(i < lines.size() ? lines[i] : "");
}

void KingdomMsgPage::showKingdomCard() {
    enum Text { level = 103, named = 410203, king = 410210, funds = 410212, glory, members, income, status, upkeep };
    constexpr int editNotice = 410223, normal = 410281, unpaid = 410435;
    KingdomManager& kingdom = *KingdomManager::Instance;
    const NFMsg::KingdomAck& record = kingdom.Kingdom();
    const KingdomData limits = kingdom.Limits();
    const auto warning = [](const std::string& text) { return "[D23B53]" + text + "[-]"; };
    const std::string money = engine::join(kingdom.Money(), "/", limits.moneyLimit);

    mLabKingdomID->setText(GameUtils::Fact("ID", record.id));
    mLabKingdomName->setText(GetLanguage(named, engine::literal(record.name)));
    mLabDes->setText(engine::literal(WithPlainBlanks(record.des)));
    showLines({
        factLine(GetLanguage(king), engine::literal(record.king_name)),
        factLine(GetLanguage(funds), kingdom.IsShortOfUpkeep() ? warning(money) : money),
        factLine(GetLanguage(members), engine::join(record.member, "/", limits.numberLimit)),
        factLine(GetLanguage(status), record.maintain == 1 ? warning(GetLanguage(unpaid)) : GetLanguage(normal)),
        factLine(GetLanguage(level), kingdom.Level()),
        factLine(GetLanguage(glory), kingdom.Glory()),
        factLine(GetLanguage(income), record.yesterday_money),
        factLine(GetLanguage(upkeep), limits.moneyMaintain * (record.gold_day + 1)),
    });
    mLabBtn->setText(GetLanguage(editNotice));
    mTrDes->setActive(kingdom.HasRight(&KingdomPositionData::changeNotice));
    mTrReName->setActive(kingdom.HasRight(&KingdomPositionData::rename));
    mTrLevelUp->setActive(kingdom.HasRight(&KingdomPositionData::levelup) && !kingdom.IsMaxLevel());
}

void KingdomMsgPage::showPlayerCard() {
    enum Text { total = 410218, weekly, taxes, prestige, joined, leave = 410224, post, reserved = 410436 };
    constexpr int recall = 410474, recallStarted = 410475;
    KingdomManager& kingdom = *KingdomManager::Instance;
    const NFMsg::KingdomAck& record = kingdom.Kingdom();
    const TeamManager& team = *TeamManager::Instance;
    const auto line = [](Text span, Text what, int value) {
        return factLine(GameUtils::JoinWords(GetLanguage(span), GetLanguage(what)), value);
    };

    ShowHead(mSprIcon, mSprIconFrame, team.Head());
    mLabMyName->setText(engine::literal(team.name));
    mLabPost->setText(factLine(GetLanguage(post), LanguageManager::GetKingdonPostName(int(kingdom.Post()))));
    mLabTime->setText(factLine(GetLanguage(joined), toTheMinute(record.join_time)));
    const std::string reserve = record.reserve_taxes > 0 ? "(" + line(reserved, taxes, record.reserve_taxes) + ")" : "";
    showLines({GameUtils::JoinWords(line(total, taxes, record.total_taxes), reserve),
               line(weekly, taxes, record.week_taxes), line(total, prestige, record.total_prestige),
               line(weekly, prestige, team.KingdomPrestige())});
    mLabBtn->setText(GetLanguage(leave));
    mTrDes->setActive(true);
    mTrRecall->setActive(kingdom.PostData() && kingdom.Post() != KingdomPost::king);
    mLabRecall->setText(GetLanguage(kingdom.recall ? recallStarted : recall));
}

// ---- the buttons

void KingdomMsgPage::OnClickQuit() {
    GameUtils::PlaySound("click");
    if (KingdomManager::Instance->HasRight(&KingdomPositionData::rename))
        UIManager::Instance()->OpenRelatedWindow<KingdomNameWindow>(object().getInParents<MyWindow>());
}

void KingdomMsgPage::OnClickDes() {
    constexpr int reallyLeave = 3125, abdicateFirst = 3126;
    GameUtils::PlaySound("click");
    KingdomManager& kingdom = *KingdomManager::Instance;
    if (type == Card::kingdom) {
        if (kingdom.HasRight(&KingdomPositionData::changeNotice))
            UIManager::Instance()->OpenRelatedWindow<KingdomNoticeTip>(object().getInParents<MyWindow>());
    } else if (kingdom.Post() == KingdomPost::king && kingdom.Kingdom().member > 1) {
        GameNotice::ShowNotcie(abdicateFirst);
    } else {
        GameNotice::ShowConfrimWindow(reallyLeave, [] { KingdomManager::Instance->KingdomExit(); });
    }
}

void KingdomMsgPage::OnClickLevelUp() {
    GameUtils::PlaySound("click");
    if (KingdomLevelUpWindow::CheckMayRise()) UIManager::Instance()->OpenWindow<KingdomLevelUpWindow>();
}

void KingdomMsgPage::OnClickMainTainTip() { ShowHelp(45016, 45021); }

void KingdomMsgPage::OnClickRecall() {
    GameUtils::PlaySound("click");
    AskForRecall([page = Handle(this)] {
        if (page) page->RefreshUI();
    });
}

}  // namespace game
