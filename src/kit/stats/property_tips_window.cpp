#include "kit/stats/property_tips_window.h"

#include "content/language_manager.h"
#include "doors/items.h"
#include "model/hero/stat_texts.h"
#include "model/rows.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PropertyScrollUI)
DEFINE_VIEW(PropertyTipsWindow)

void Door::OpenPropertyTips(std::function<void()> closed) {
    UIManager::Instance()->OpenWindowByParam<PropertyTipsWindow>({PropertyTipsType::sheding, std::move(closed)});
}

static std::vector<PropertyLabGroup> groupsOf(PropertyTipsType type) {
    constexpr int combatTerms = 6, firstTerm = 50000, firstTermDes = 50100, firstLabel = 201, lastLabel = 999;
    std::vector<PropertyLabGroup> groups;
    const auto add = [&](int name, int des) {
        groups.push_back({LanguageManager::GetLanguage(name), LanguageManager::GetLanguage(des)});
    };
    switch (type) {
        case PropertyTipsType::property:
            for (const PropertyType kind : GameUtils::GetShowPropertyList())
                if (const PropertyNameData* stat = GameUtils::GetPropertyNameData(kind))
                    add(stat->nameLid, stat->desLid);
            break;
        case PropertyTipsType::combat:
            for (int i = 0; i < combatTerms; ++i) add(firstTerm + i, firstTermDes + i);
            break;
        case PropertyTipsType::sheding:
            for (int id = firstLabel; id <= lastLabel; ++id) {
                const auto* label = row<BuffLabelData>(id);
                if (!label) break;
                add(label->nameLID, label->desLID);
            }
            break;
    }
    return groups;
}

float PropertyScrollUI::GetUIHeight(const PropertyLabGroup& group) {
    mLabName->setText(group.Name);
    mLabDes->setText(group.Des);
    mSprBk->setHeight(mLabDes->height() + 14);
    return float(mLabDes->height() + 15);
}

void PropertyTipsWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent);
    for (std::size_t i = 0; i < mBtns.size(); ++i) {
        mBtns[i]->SetInfo("grxx-js2", "grxx-js1", {}, {});
        TouchListener::of(mBtns[i]->object()).click = [this, i](Node&) { OnClickChangePage(PropertyTipsType(i)); };
    }
    mScroll->SetLength<PropertyLabGroup>(
        [this](const PropertyLabGroup& group) { return mPropertyScrollUI->GetUIHeight(group); });
}

void PropertyTipsWindow::RefreshUI() {
    for (std::size_t i = 0; i < mBtns.size(); ++i) mBtns[i]->RefreshSelect(PropertyTipsType(i) == param_.mType);
    mScroll->ShowList(groupsOf(param_.mType));
}

void PropertyTipsWindow::OnClickChangePage(PropertyTipsType type) {
    GameUtils::PlaySound("page");
    if (std::exchange(param_.mType, type) != type) RefreshUI();
}

void PropertyTipsWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

void PropertyTipsWindow::OnCloseWindow() {
    if (const auto closed = std::exchange(param_.callback, {})) closed();
}

}  // namespace game
