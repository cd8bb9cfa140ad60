#include "modes/kingdom/society/activities/kingdom_skill_window.h"

#include <algorithm>

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "content/time_texts.h"
#include "doors/items.h"
#include "kit/currency/currency_window.h"
#include "kit/items/offer_packs.h"
#include "model/item/item_info.h"
#include "model/item/pack_sharing.h"
#include "model/rows.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/merged_items.h"
#include "modes/kingdom/society/kingdom_widgets.h"
#include "player/partner_returns.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/mode_widgets.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/help.h"
#include "ui/notice/toasts.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

KingdomTechs& kingdomTechs() { return *KingdomManager::Instance->techs; }

const char* frameOf(const KingdomTechInfo& tech) {
    constexpr int firstOfSecondKind = 9;
    return tech.ConfigID() % KingdomTechInfo::perCareer < firstOfSecondKind ? "wgkj-kzd" : "wgkj-dzd";
}

std::string redIfShort(int shown, bool enough, std::string_view red = "[ff8070]") {
    return enough ? std::to_string(shown) : engine::join(red, shown, "[-]");
}

std::vector<ItemPtr> materialsOf(const KingdomTechRankData& rank) {
    std::vector<ItemPtr> materials;
    for (const auto& [item, count] : rank.costList)
        if (ItemPtr material = ItemInfo::NewItemInfo(item, count)) materials.push_back(std::move(material));
    return materials;
}

// False: some are missing, and the player has been shown where to get them or offered his packs.
bool checkMaterials(const KingdomTechRankData& rank) {
    constexpr int needMaterials = 3022;
    PackSharing packs;
    ItemPtr missing;
    for (const ItemPtr& material : materialsOf(rank)) {
        const int lack = material->Count() - TeamManager::Instance->GetItemCountByConfigID(material->ConfigId());
        if (packs.Cover(*material, lack) || lack <= 0) continue;
        Door::OpenItem(missing = material);
        break;
    }
    if (!packs.Taken().empty())
        GameUtils::OfferPacks(packs.Taken());
    else if (missing)
        GameNotice::ShowNotcie(needMaterials);
    return packs.Taken().empty() && !missing;
}

std::vector<IconPtr> refundOf(const NFMsg::KingdomTechResetAck& ack) {
    std::vector<NFMsg::MsgRewardItem> refund = ack.rewarditem;
    if (ack.kingdom_gold > 0) refund.push_back({.config = kingdomGoldItem, .num = ack.kingdom_gold});
    const std::vector<ItemPtr> stacks = MergedItems(refund);
    return {stacks.begin(), stacks.end()};
}

}  // namespace

DEFINE_VIEW(KingdomTechUI)
DEFINE_VIEW(KingdomSkillWindow)

void KingdomTechUI::OnShow(const KingdomTechInfo& tech) {
    labName->setText(tech.Name());
    labLevel->setText(tech.Level());
    sprIcon->setSprite(tech.Icon());
    mSprIconFrame->setSprite(frameOf(tech));
    if (const auto* look = row<CombatSkillCardData>(TeamManager::Instance->SkillCard()))
        mSprBK->setSprite(look->uiIcon);
}

void KingdomTechUI::OnClickSkill() {
    GameUtils::PlaySound("ui_toggle");
    object().getInParents<KingdomSkillWindow>()->OnClickSkill(Data().ConfigID());
}

// ---- the window

void KingdomSkillWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    const auto careers = std::span(GameUtils::openCareer).subspan(1);
    for (std::size_t i = 0; i < std::min(mListCareerUI.size(), careers.size()); ++i) {
        mListCareerUI[i]->SetInfo("", 0, careers[i]);
        mListCareerUI[i]->object().setActive(!kingdomTechs().GetTechList(careers[i]).empty());
        mListCareerUI[i]->actionClickChoose = [this](int career) { OnChooseCareer(career); };
    }
}

void KingdomSkillWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::KingdomMarket); }

void KingdomSkillWindow::OnRegisterEvent() {
    whileOpen += kingdomTechs().actionTechChange.add([this](int tech) { OnTechChange(tech); });
    whileOpen += kingdomTechs().actionTechReset.add([this](const auto& ack) { OnTechReset(ack); });
    whileOpen += TeamManager::Instance->actionItemUpdate.add([this](const ItemInfoPtr& item, int) {
        if (item && TeamManager::Instance->returns->GetOptionalItemByMat(item->ConfigId(), true)) RefreshSkill();
    });
}

void KingdomSkillWindow::OnOpenWindow() {
    PlaceHelpAfter(tipTrans, *nameLabel);
    RefreshUI(!IsRecovery());
}

std::optional<KingdomTechInfo> KingdomSkillWindow::Chosen() const { return kingdomTechs().GetTechInfo(chosen_.id()); }

void KingdomSkillWindow::OnChooseCareer(int career) {
    GameUtils::PlaySound("page");
    if (std::exchange(*nowCareer, career) != career) chosen_.BeginAnew();
    RefreshUI(true);
}

void KingdomSkillWindow::OnClickSkill(int tech) {
    chosen_ = tech;
    RefreshSkill();
}

void KingdomSkillWindow::RefreshUI(bool fromStart) {
    for (const auto& tab : mListCareerUI) tab->RefreshSelect(nowCareer);
    const std::vector<KingdomTechInfo> list = kingdomTechs().GetTechList(nowCareer);
    chosen_.In(list, &KingdomTechInfo::ConfigID);
    mScroll->ShowList(list, fromStart);
    RefreshSkill();
}

void KingdomSkillWindow::RefreshSkill() {
    MarkRow(mTrSelect, *mScroll,
            [this](const ScrollItem& one) { return one.as<KingdomTechInfo>()->ConfigID() == chosen_.id(); });
    const auto tech = Chosen();
    mTrDetail->setActive(tech.has_value());
    if (!tech) return;
    mSprIcon->setSprite(tech->Icon());
    mSprIconFrame->setSprite(frameOf(*tech));
    mLabName->setText(tech->Name());
    mLabLevel->setText(tech->Level());
    mLabDes->setText(tech->GetDes());
    mLabProPerty1->setText(engine::join(tech->GetProperty(tech->Level()), "%"));
    const int fee = KingdomParamData::Instance.kingdomTechResetCost;
    mLabCostMoney->object().setActive(tech->Level() > 0);
    mLabCostMoney->setText(redIfShort(fee, TeamManager::Instance->Money() >= fee));
    showNextLevel(*tech);
}

void KingdomSkillWindow::showNextLevel(const KingdomTechInfo& tech) {
    mTrMat->setActive(!tech.IsMaxLevel());
    if (tech.IsMaxLevel()) {
        mLabProPerty2->setText("");
        mLabKingdomLevel->setText("--");
        mLabTaxes->setText("[434343]--[-]");
        return;
    }
    const KingdomTechRankData& next = tech.Rank(tech.Level() + 1);
    const int taxes = KingdomManager::Instance->Kingdom().total_taxes;
    mLabProPerty2->setText(engine::join(tech.GetProperty(tech.Level() + 1), "%"));
    mLabKingdomLevel->setText(GameUtils::GetLevelString(next.kingdomLevel));
    mLabTaxes->setText(engine::join("[434343]", redIfShort(taxes, taxes >= next.kingdomTaxes, "[d8402f]"), "/",
                                    next.kingdomTaxes, "[-]"));
    mLabKingdomGold->setText(redIfShort(next.kingdomGold, TeamManager::Instance->KingdomGold() >= next.kingdomGold));
    GameUtils::RefreshFinalItemUIOnCost(*this, mGrid, materialsOf(next), mFinalItemUIList, 0.85f);
}

// ---- raising and resetting

void KingdomSkillWindow::OnClickLevelUp() {
    using LanguageManager::GetLanguage;
    constexpr int needMore = 3035, highestLevel = 3205, needKingdomLevel = 3211;
    constexpr int levelWord = 103, kingdomWord = 410206, totalWord = 410218, taxesWord = 410220;
    GameUtils::PlaySound("click");
    const auto tech = Chosen();
    if (!tech) return;
    KingdomManager& kingdom = *KingdomManager::Instance;
    const KingdomTechRankData& next = tech->Rank(tech->Level() + 1);
    if (tech->IsMaxLevel()) return GameNotice::ShowNotcie(highestLevel);
    if (tech->Level() >= kingdom.Limits().techLevel) return GameNotice::ShowNotcie(needKingdomLevel, next.kingdomLevel);
    if (TeamManager::Instance->KingdomGold() < next.kingdomGold)
        return GameUtils::OnCurrencyNotEnough(AttributeName::kingdom_gold);
    if (kingdom.Level() < next.kingdomLevel)
        return GameNotice::ShowNotcie(needMore, GetLanguage(kingdomWord) + GetLanguage(levelWord));
    if (kingdom.Kingdom().total_taxes < next.kingdomTaxes)
        return GameNotice::ShowNotcie(needMore, GetLanguage(totalWord) + GetLanguage(taxesWord));
    if (checkMaterials(next)) kingdomTechs().KingdomTechLevelUp(chosen_.id());
}

void KingdomSkillWindow::OnClickReset() {
    constexpr int reallyReset = 130;
    GameUtils::PlaySound("click");
    const auto tech = Chosen();
    const int fee = KingdomParamData::Instance.kingdomTechResetCost;
    if (!tech) return;
    if (TeamManager::Instance->Money() < fee) return GameUtils::OnCurrencyNotEnough(AttributeName::money);
    if (tech->Level() <= 0) return;
    const auto reset = [id = chosen_.id()] {
        kingdomTechs().KingdomTechReset(id);
        GameNotice::HoldToastsForAnswer();
    };
    GameNotice::ShowConfrimWindow(reallyReset, reset, {}, {std::to_string(fee), tech->Name()});
}

void KingdomSkillWindow::OnTechChange(int tech) {
    RefreshUI(false);
    if (tech == 0 || tech != chosen_.id()) return;
    GameUtils::ShowUIEffect(nullptr, GameUtils::GetUIEffect(&mSprIcon->object(), 100), "Prefabs/Effect/Ui/eff_UIGrow");
    GameUtils::PlaySound("growsuccess");
}

void KingdomSkillWindow::OnTechReset(const NFMsg::KingdomTechResetAck& ack) {
    ShowPrize(Prizes{.items = refundOf(ack)});
    OnTechChange(ack.tech->config);
}

void KingdomSkillWindow::OnClickTip() { ShowHelp(45064, 45061); }
void KingdomSkillWindow::OnClickClose() { CloseAndGoBack(*this); }

}  // namespace game
