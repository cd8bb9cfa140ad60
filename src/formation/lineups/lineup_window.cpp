#include "formation/lineups/lineup_window.h"

#include "content/language_manager.h"
#include "doors/campaign.h"
#include "doors/formation.h"
#include "doors/items.h"
#include "doors/seasonal.h"
#include "formation/lineups/lineup_level_up.h"
#include "kit/currency/currency_window.h"
#include "kit/entrances.h"
#include "kit/items/offer_packs.h"
#include "model/formation/lineup_info.h"
#include "model/item/item_info.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/cells.wire.h"
#include "ui/change_colors.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(LineupWindow)

using LanguageManager::GetLanguage;

static constexpr float detailsShown = -400, detailsHidden = 400;

void Door::OpenLineup() { UIManager::Instance()->OpenWindow<LineupWindow>(true); }
static const Entrance lineupEntrance{LinkType::Lineup, Door::OpenLineup, FunType::lineup};

void LineupWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    mScroll->WireCells<LineupUI>([this](LineupUI& cell) {
        cell.actionClickItem = [this](const LineupPtr& lineup) { select(lineup == mLineupInfo ? nullptr : lineup); };
        cell.actionRefreshSelect = [this](const LineupInfo& lineup) {
            return mLineupInfo && mLineupInfo->ConfigID() == lineup.ConfigID();
        };
        mScroll->RefreshCurrent(true);
    });
    for (int page = 0; const auto& button : mBtns) {
        button->SetInfo("mx-bz-an1", "mx-bz-an2", {}, {});
        TouchListener::of(button->object()).click = [this, tapped = page++](Node&) {
            GameUtils::PlaySound("page");
            if (tapped == type) return;
            select(nullptr);
            lineup_.BeginAnew();
            showPage(tapped, true);
        };
    }
    for (const auto& cell : items)
        cell->actionClickInfo = [](const IconPtr& icon) {
            GameUtils::PlaySound("click");
            const ItemPtr item = std::dynamic_pointer_cast<const IItemInfo>(icon);
            if (!Door::CheckRoamMap(true) && Door::CanQuitChristmas() && item) Door::OpenItem(item);
        };
    originalBgHeight = sprDesListBg->height();
    originalSize = mScrollDes->object().get<Panel>()->size();
}

void LineupWindow::OnRegisterEvent() {
    TeamManager& team = *TeamManager::Instance;
    whileOpen += team.actionItemUpdate.add([this](const ItemInfoPtr&, int) { ShowTip(); });
    whileOpen += team.actionLineupInfoUpdate.add([this](const LineupPtr& lineup) { OnLineupInfoUpdate(lineup); });
}

void LineupWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::GoldAndMoney); }

void LineupWindow::OnOpenWindow() {
    if (!IsRecovery()) PlaceX(trItemTip, detailsHidden);
    showPage(type, !IsRecovery());
}

// ---- the list

std::vector<LineupPtr> LineupWindow::pageLineups() const {
    constexpr int withoutCareer = 20;
    return TeamManager::Instance->GetAllLineupInfo([this](const LineupInfo& lineup) {
        return lineup.IsShow() && (type == 0 ? lineup.ConfigID() < withoutCareer : lineup.ConfigID() > withoutCareer);
    });
}

void LineupWindow::showPage(int page, bool fromStart) {
    type = page;
    for (int i = 0; const auto& button : mBtns) button->RefreshSelect(i++ == page);
    const std::vector<LineupPtr> lineups = pageLineups();
    mScroll->ShowList(lineups, fromStart);
    mLineupInfo = lineup_.In(lineups, &LineupInfo::ConfigID);
    ShowTip();
}

void LineupWindow::select(const LineupPtr& lineup) {
    mLineupInfo = lineup;
    lineup_ = lineup ? lineup->ConfigID() : 0;
    previews_ = false;
    curSelectCount = 0;
    ShowTip();
}

void LineupWindow::OnLineupInfoUpdate(const LineupPtr& lineup) {
    if (!lineup) return;
    mScroll->ShowList(pageLineups(), false);
    if (!mLineupInfo || mLineupInfo->ConfigID() != lineup->ConfigID()) return;
    mLineupInfo = lineup;
    previews_ = false;
    ShowTip();
    mUIEffect = GameUtils::ShowUIEffect(mUIEffect, GameUtils::GetUIEffect(&mSprIcon->object(), 100),
                                        "Prefabs/Effect/Ui/eff_UIGrow");
    GameUtils::PlaySound("growsuccess");
}

// ---- the details

int LineupWindow::nowLevel() const { return mLineupInfo->Level() + *previews_; }

void LineupWindow::ShowTip() {
    mScroll->RefreshCurrent(true);
    SlideX(trItemTip, mLineupInfo ? detailsShown : detailsHidden);
    if (!mLineupInfo) return;
    mTrShowLevel->setActive(!mLineupInfo->IsMaxLevel());
    labNextLv->object().setActive(previews_);
    labNextLv->setText(nowLevel());
    mLabLevel->setText(previews_ ? engine::join("[39e12f]", nowLevel(), "[-]") : std::to_string(nowLevel()));
    sprNextLv->setSprite(previews_ ? "jbjm-yulan2" : "jbjm-yulan1");
    mSprIcon->setSprite(mLineupInfo->Icon());
    mLabDes->setText(LineupHeading(*mLineupInfo));
    fitDescriptions(RefreshLineupDes());
    showCosts();
}

int LineupWindow::RefreshLineupDes() {
    const LineupPtr shown = LineupInfo::NewLineupInfo(mLineupInfo->ConfigID(), nowLevel());
    const bool upLevels = HasUpLevels(*shown);
    trProperty->setActive(!upLevels);
    trProgressedProperty->setActive(upLevels);
    labBtnLvUp->setText(GetLanguage(mLineupInfo->Level() >= 5 && mLineupInfo->MaxLevel() > 5 ? 349 : 28));
    if (upLevels) return WriteUpLevels(*shown) + 5;
    return WriteGrades(labInfos, *shown, [&](int grade) {
        return "[dfccaf]" + shown->GetPropertyDes(grade, false, "[39e12f]", "") + "[-]";
    });
}

// At the highest level there are no costs below, and the text may take their place.
void LineupWindow::fitDescriptions(int height) {
    const int more = std::max(height - 90, 0);
    const bool highest = mLineupInfo->IsMaxLevel();
    sprDesListBg->setHeight(highest                     ? originalBgHeight + more
                            : originalBgHeight < height ? std::min(height + 3, 146)
                                                        : originalBgHeight);
    const float visible = highest ? originalSize.y + float(more) : 133;
    for (ScrollView* area : {mScrollDes.get(), scrollProgressed.get()}) {
        area->object().get<Panel>()->setBaseClipRegion({0, (originalSize.y - visible) / 2, originalSize.x, visible});
        area->reset();
    }
}

void LineupWindow::showCosts() {
    const LineupInfo& lineup = *mLineupInfo;
    const LineupLevelUp next(lineup);
    const bool open = !next.lacksLevel && !lineup.IsMaxLevel();
    for (const auto& group : trListUpGroup) group->setActive(!next.lacksLevel);
    labBlockLvUp->object().setActive(next.lacksLevel);
    labBlockLvUp->setText(GetLanguage(252, lineup.NeedPlayerLevel()));

    trMat->setActive(!lineup.IsMaxLevel());
    for (std::size_t i = 0; i < items.size(); ++i) {
        items[i]->object().setActive(i < lineup.NeedItem().size());
        if (i >= lineup.NeedItem().size()) continue;
        const IntPair& cost = lineup.NeedItem()[i];
        items[i]->SetFinalItemUI(ItemInfo::NewItemInfo(cost.first, 1),
                                 TeamManager::Instance->GetItemCountByConfigID(cost.first), cost.second);
    }
    mLabGold->object().setActive(open && lineup.NeedGold() >= 1);
    mLabGold->setText(lineup.NeedGold());
    mLabGold->setColor(next.lacksGold ? lossColor : Color());

    const int needed = lineup.NeedTotalLevel();
    const std::string levels = engine::join(std::min(LineupLevelUp::FamilyLevel(lineup), needed), "/", needed);
    mLabCondition->object().setActive(open && needed >= 1);
    mLabCondition->setText(GetLanguage(LineupLevelUp::IsCareer(lineup) ? 298 : 299) +
                           (next.lacksFamilyLevels ? "[ff8070]" + levels + "[-]" : levels));
}

void LineupWindow::OnClickShowNextLevel() {
    GameUtils::PlaySound("click");
    if (!mLineupInfo) return;
    previews_ = !previews_;
    ShowTip();
}

void LineupWindow::OnClickLevelUp() {
    constexpr int highestLevel = 3021, notYet = 3029, materialsShort = 3022;
    GameUtils::PlaySound("click");
    if (!mLineupInfo) return;
    const LineupLevelUp next(*mLineupInfo);
    if (mLineupInfo->IsMaxLevel()) return GameNotice::ShowNotcie(highestLevel);
    if (next.lacksLevel) return GameNotice::ShowNotcie(notYet);
    if (!next.missing.empty()) Door::OpenItem(next.missing.back());
    if (!next.fromPacks.empty()) GameUtils::OfferPacks(next.fromPacks);
    if (next.LacksMaterials()) return GameNotice::ShowNotcie(materialsShort);
    if (next.lacksGold) return GameUtils::OnCurrencyNotEnough(AttributeName::gold);
    if (next.lacksFamilyLevels) return GameNotice::ShowNotcie(notYet);
    TeamManager::Instance->requests->SendLineupLevelUp(mLineupInfo->ConfigID());
}

void LineupWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
