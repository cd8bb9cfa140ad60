#include "hero/growth/partner_awake_page.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "engine/base/log.h"
#include "kit/heroes/ability_rows.h"
#include "kit/heroes/skill_detail_panel.h"
#include "model/hero/awakening.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "net/network_manager.h"
#include "schema/hero.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/motion/curve.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerAwakeUI)
DEFINE_VIEW(PartnerAwakePage)

static constexpr const char* valueColor = "[82e12d]";

// ---- what a slot gives

AwakeGift::AwakeGift(const PartnerAwakeData& awake) : type(awake.type) {
    if (type == skill) {
        const SkillPtr given = SkillInfo::NewSkillInfo(awake.configID, 1);
        if (!given) return;
        atlas = given->Atlas().empty() ? heroSkills : given->Atlas();
        icon = given->Icon();
        name = given->Name();
        content = given->GetDes(valueColor);
    } else if (type == ability) {
        atlas = "buffAtlas";
        const AbilityPtr given = awake.configID ? AbilityInfo::NewAbilityInfo(awake.configID, 1) : nullptr;
        if (!given) return;
        icon = given->Icon();
        name = given->Name();
        content = given->Des(valueColor);
    } else {
        atlas = "NewCommonAtlas2";
        const AwakeStat stat = GetAwakeStat(awake);
        icon = stat.Icon();
        const PropertyNameData* shown = GameUtils::GetPropertyNameData(stat.kind);
        if (!shown) return;
        name = LanguageManager::GetLanguage(shown->nameLid);
        content = GameUtils::JoinWords(name, GameUtils::GetSignedValue(*shown, stat.value));
    }
}

void AwakeGift::ShowIcon(engine::ui::Sprite& to, engine::ui::Sprite& background) const {
    background.setSprite(type == stats ? "ybjx-d01" : "ybjx-d02");
    to.setAtlas(atlas);
    to.setSprite(icon);
    to.setNaturalSize();
    if (type != skill) return;
    const int side = int(0.56f * float(to.height()));  // skills have large pictures
    to.setSize(side, side);
}

// ---- a slot

int PartnerAwakeUI::Config() const { return data ? data->id : 0; }

void PartnerAwakeUI::SetInfo(const PartnerAwakeData* row, const PartnerInfo& hero, std::function<void(int)> action) {
    data = row;
    object().setActive(row);
    actionClick = row ? std::move(action) : nullptr;
    if (!row) return;
    const int slot = row->id % 100;
    constexpr int columns = 3, lastRow = PartnerInfo::awakeSlots - columns;
    const bool open = hero.IsAwaken(slot);
    const AwakeGift gift(*row);
    gift.ShowIcon(*sprIcon, *sprBk);
    sprIcon->setGrey(!open);
    sprAbilityBk->object().setActive(gift.type == AwakeGift::ability && !gift.icon.empty());
    sprLink->object().setActive(slot < lastRow);
    sprInLink->object().setActive(open && gift.type == AwakeGift::stats);
}

void PartnerAwakeUI::OnClickUI() {
    GameUtils::PlaySound("click");
    if (actionClick) actionClick(data->id);
}

// ---- the page

void PartnerAwakePage::OnInitPage() {
    curveLeft = Curve::GenerInstanceID();
    uis.assign(1, Handle<PartnerAwakeUI>(ui));
    ui->object().setActive(false);
}
void PartnerAwakePage::onDestroyed() {
    MyPage::onDestroyed();
    Curve::RemoverCurve(curveLeft);
}

void PartnerAwakePage::OnSetPageParams(const WndParam& param) {
    if (param.holds<PartnerPtr>()) curPartner = param.as<PartnerPtr>();
}

void PartnerAwakePage::OnOpenPage() {
    const Vec3 at = object().localPosition();
    object().setLocalPosition({at.x, 0, at.z});
    mWdRight->setActive(true);
    if (curPartner) Refresh(nullptr);
}

void PartnerAwakePage::Refresh(const PartnerPtr& hero) {
    if (hero) {
        preSelect = CurSelect;
        curPartner = hero;
        CurSelect = 0;
    }
    RefreshRight();
    RefreshLeft();
}
void PartnerAwakePage::ShowHero(const PartnerPtr& hero) {
    const bool another = !curPartner || curPartner->id != hero->id;
    curPartner = hero;
    Refresh(another ? hero : nullptr);
}
void PartnerAwakePage::RefreshRight() {
    if (!curPartner) return;
    RefreshAwakeGrid();
    RefreshSelect();
}

void PartnerAwakePage::RefreshAwakeGrid() {
    while (uis.size() < PartnerInfo::awakeSlots)
        uis.emplace_back(engine::copy(ui->object(), &mGrid->object()).get<PartnerAwakeUI>());
    for (int slot = 0; slot < int(uis.size()); ++slot)
        uis[std::size_t(slot)]->SetInfo(row<PartnerAwakeData>(curPartner->ConfigID() * 100 + slot), *curPartner,
                                        [this](int config) { OnClickAwakeUI(config); });
    mGrid->layout();
}

PartnerAwakeUI* PartnerAwakePage::cellOf(int config) const {
    const auto found = std::ranges::find_if(
        uis, [config](const auto& cell) { return config > 0 && cell && cell->Config() == config; });
    return found == uis.end() ? nullptr : found->get();
}

void PartnerAwakePage::RefreshSelect() {
    const PartnerAwakeUI* cell = cellOf(CurSelect);
    sprSelect->object().setActive(cell);
    if (!cell) return;
    sprSelect->object().setPosition(cell->object().position());
    sprSelect->setNaturalSize();
    const auto* awake = row<PartnerAwakeData>(CurSelect);
    if (awake && awake->type == AwakeGift::stats) sprSelect->setSize(80, 80);
}

void PartnerAwakePage::OnClickAwakeUI(int config) {
    CurSelect = CurSelect == config ? 0 : config;
    RefreshLeft();
    RefreshSelect();
}

// ---- the selected slot

void PartnerAwakePage::RefreshLeft() {
    const auto* awake = CurSelect > 0 ? row<PartnerAwakeData>(CurSelect) : nullptr;
    ShowPartnerAwakeLeft(awake);
    if (!awake) return;
    trPve->setActive(awake->isPve == 1);
    const AwakeGift gift(*awake);
    gift.ShowIcon(*sprEffect, *sprEffectBk);
    sprEffectAbilityBk->object().setActive(gift.type == AwakeGift::ability);
    if (gift.name.empty()) return;
    labName->setText(gift.name);
    labContent->setText(gift.content);

    const SkillPtr skill = gift.type == AwakeGift::skill ? SkillInfo::NewSkillInfo(awake->configID, 1) : nullptr;
    gridLabels->object().setActive(bool(skill));
    for (std::size_t i = 0; skill && i < labSkillLabels.size(); ++i) {
        const std::vector<int>& labels = skill->BuffLabelList();
        ShowBuffTag(labSkillLabels[i]->object(), *labSkillLabels[i], i < labels.size() ? labels[i] : 0, skill);
    }
    gridLabels->layout();
    ShowCost(*awake);
}

void PartnerAwakePage::ShowCost(const PartnerAwakeData& awake) {
    std::vector<ItemPtr> costs;
    for (const auto& [item, count] : awake.CostItems)
        if (ItemPtr cost = ItemInfo::NewItemInfo(item, count)) costs.push_back(std::move(cost));
    IUIResHolder* window = GameUtils::GetUIHolder(this);
    GameUtils::RefreshFinalItemUIOnCost(window ? *window : *this, gridCost, costs, costItems, 0.85f);
    labGold->setText(awake.needGold);

    const bool open = curPartner->IsAwaken(awake.id % 100), grown = curPartner->Level() >= awake.needLevel;
    trGold->setActive(!open && awake.needGold > 0);
    labNeedLevel->object().setActive(!grown);
    labNeedLevel->setText(LanguageManager::GetLanguage(65300, awake.needLevel));
    trCost->setActive(!open && grown && curPartner->PartnerProgress() > 2);
    trAwakeBtn->setActive(!open);
}

// ---- awakening

void PartnerAwakePage::OnClickAwakeBtn() {
    GameUtils::PlaySound("click");
    if (!curPartner) return;
    switch (CanAwake(*curPartner, CurSelect)) {
        case AwakeAnswer::yes: break;
        case AwakeAnswer::no: return;
        case AwakeAnswer::gold: return GameUtils::OnCurrencyNotEnough(AttributeName::gold);
        case AwakeAnswer::items: return GameNotice::ShowNotcie(3022);
        case AwakeAnswer::order: return GameNotice::ShowNotcie(3378);
    }
    const auto* awake = row<PartnerAwakeData>(CurSelect);
    const auto send = [hero = curPartner->id, config = *CurSelect] {
        NetworkManager::Instance().SendMsgToServer(NFMsg::PartnerAwakeReq{.partnerid = hero, .config = config});
    };
    if (awake->type == AwakeGift::stats) return send();
    const std::string name = AwakeGift(*awake).name;
    GameNotice::ShowConfrimWindow(3388, send, {}, {name.empty() ? "该天赋/技能" : name});
}

void PartnerAwakePage::ShowEffect() {
    const int opened = std::exchange(preSelect, -1);
    PartnerAwakeUI* cell = cellOf(opened);
    if (!cell) return;
    effect_ =
        GameUtils::ShowUIEffect(effect_, GameUtils::GetUIEffect(&cell->object(), 100), "Prefabs/Effect/Ui/eff_UIGrow");
    GameUtils::PlaySound("growsuccess");
}

// ---- motion

static constexpr float shownX = 205, hiddenX = -850, hiddenY = 100000;

static void setX(engine::Object& node, float x) {
    const engine::Vec3 at = node.localPosition();
    node.setLocalPosition({x, at.y, at.z});
}

void PartnerAwakePage::ShowPartnerAwakeLeft(bool show, std::function<void()> done) {
    if (!show) {
        sprSelect->object().setActive(false);
        CurSelect = 0;
    }
    Curve::StartCurve(
        curveLeft, Ease::Type::QuadIn, trLeft->localPosition().x, show ? shownX : hiddenX, GameUtils::slideTime,
        [panel = Handle<Node>(trLeft)](float x) {
            if (panel) setX(*panel, x);
        },
        [self = Handle(this), done = std::move(done)] {
            if (self && done) done();
        });
}

void PartnerAwakePage::OnClickCloseLeft() {
    GameUtils::PlaySound("click");
    ShowPartnerAwakeLeft(false);
}

void PartnerAwakePage::CloseAwakePage(bool move) {
    if (!move) {
        Curve::RemoverCurve(curveLeft);
        setX(*trLeft, hiddenX);
        return ClosePage();
    }
    mWdRight->setActive(false);
    ShowPartnerAwakeLeft(false, [this] {
        const Vec3 at = object().localPosition();
        object().setLocalPosition({at.x, hiddenY, at.z});
        mWdRight->setActive(true);
        ClosePage();
    });
}

}  // namespace game
