/*
 * Keeps two pools of floating names, one for buildings and one for dragons. ShowCityUI and
 * OnBossUpdate bind labels to the current lists by position and hide the surplus; Update then
 * keeps them over their models. Building names also keep clear of the events column, whose right
 * edge is measured afresh at each placing. Init must come before these calls, as they use its
 * window and nodes.
 */
#include "city/hud/city_labels.h"

#include "city/scene/city_actor_ctrl.h"
#include "city/scene/city_ui_ctr.h"
#include "content/language_manager.h"
#include "core/session.h"
#include "doors/dragons.h"
#include "schema/tables/battle_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/over_scene.h"

namespace game {

DEFINE_VIEW(CityNameUI)
DEFINE_VIEW(WorldBossNameUI)

// ---- a building's

static const char* buildingName(CityUIType type) {
    // Indexed by the value of CityUIType, so the order must follow that enum. Values past 13, and
    // negative ones, which turn huge as std::size_t, give "None".
    static constexpr const char* names[] = {"adventure", "mercenary", "arena",  "market",   "pub",
                                            "mail",      "board",     "king",   "yongheng", "explore",
                                            "jialan",    "teamcopy",  "qiyuan", "goddess"};
    return std::size_t(type) < std::size(names) ? names[std::size_t(type)] : "None";
}

CityUIType CityNameUI::Type() const { return mNode ? mNode->uiType() : CityUIType::None; }

void CityNameUI::SetCityNode(CityUINode* node) {
    mNode = node;
    object().setName(buildingName(Type()));
    RefreshUI();
}

void CityNameUI::RefreshUI() {
    constexpr int atLevel = 46;
    if (!mNode) return;
    const bool open = FunManager::IsOpen(Type());
    std::string name = LanguageManager::GetCityUITypeName(int(Type()));
    // A closed building shows the level that opens it behind its name.
    if (!open) name += "  " + LanguageManager::GetLanguage(atLevel, FunManager::GetOpenLevel(Type()));
    mLabName->setText(name);
    mSprBk->setGrey(!open);
    // Two letters are spread by 8 to fill the plate better. This comes before the width is read,
    // as it changes it.
    mLabName->setSpacing({mLabName->letterCount() == 2 ? 8 : 0, 0});
    // The plate is 20 wider than the text but at least 97: a text of 60 gives 97, one of 100 gives
    // 120.
    mSprBk->setWidth(std::max(mLabName->width() + 20, 97));
    // The dot follows the right edge: a plate of 97 puts it at 48.5 - 3.5 = 45.
    mTraHaveMsg->setLocalPosition({float(mSprBk->width()) / 2 - 3.5f, mTraHaveMsg->localPosition().y, 0});
}

void CityNameUI::UpdatePosition(float leftEdge) {
    if (!mNode || !mNode->uiHead || !PlaceOverScene(object(), mNode->uiHead->position())) return;
    const float half = float(mSprBk->width()) / 2, x = object().localPosition().x;
    // With the edge at 100 and half a plate of 48.5, a name at 120 moves to 148.5 and one at 160
    // stays. A name whose middle is at or left of the edge is left alone.
    if (x > leftEdge) PlaceX(&object(), std::max(x, leftEdge + half));
}

// ---- a dragon's

void WorldBossNameUI::SetActor(Node* model, std::int64_t id, const std::string& name) {
    mActor = model;
    actorID = id;
    mLabName->setText(name);
    UpdatePosition();
}

void WorldBossNameUI::UpdatePosition() {
    if (mActor) PlaceOverScene(object(), mActor->position(), 90);
}

void WorldBossNameUI::OnClickBoss() {
    // Without a dragon's id a click does nothing.
    if (actorID > 0) Door::OpenDragon(actorID);
}

// ---- all of them

// So many are shown, made as they are needed.
template <class Label> static std::size_t showLabels(std::vector<Handle<Label>>& labels, std::size_t count,
                                                     ViewBase& window, ui::Node* parent, const char* view) {
    // The pool only grows. If a label can't be made, the loop ends and the smaller number is
    // returned, so callers don't index past the labels there are.
    while (labels.size() < count) {
        Label* label = GetNewUI<Label>(window, parent, view);
        if (!label) break;
        labels.emplace_back(label);
    }
    for (std::size_t i = 0; i < labels.size(); ++i) labels[i]->object().setActive(i < count);
    return std::min(count, labels.size());
}

void CityLabels::Init(ViewBase& window, ui::Node* parent, ui::Node* events) {
    window_ = &window;
    parent_ = parent;
    events_ = events;
    parent->add<ui::Panel>().setDepth(overSceneDepth);  // not in the layout, where the window would number it
}

void CityLabels::ShowCityUI() {
    if (!CityUICtr::Instance) return;
    const auto& buildings = CityUICtr::Instance->UiList();
    const std::size_t shown = showLabels(mListCityNameUI, buildings.size(), *window_, parent_, CityNameUI::kind);
    // A label may pass to another building here; SetCityNode renews its name and look.
    for (std::size_t i = 0; i < shown; ++i) mListCityNameUI[i]->SetCityNode(buildings[i]);
    placeNames();
}

void CityLabels::placeNames() {
    constexpr float gap = 4;
    const ui::Box events = ui::boundsOf(events_, parent_);
    // With no events the edge is minus infinity, which moves no name.
    for (const auto& label : mListCityNameUI) label->UpdatePosition(events.empty ? -INFINITY : events.max.x + gap);
}

void CityLabels::HideCityUI() {
    // Dragons' names are left as they are.
    for (const auto& label : mListCityNameUI) ui::setActive(ui::nodeOf(label), false);
}

void CityLabels::RefreshNames() {
    for (const auto& label : mListCityNameUI) label->RefreshUI();
}

void CityLabels::RefreshDots(bool (*hasDot)(CityUIType)) {
    for (const auto& label : mListCityNameUI) label->SetTraHaveMsg(hasDot(label->Type()));
}

void CityLabels::OnBossUpdate() {
    if (!CityActorCtrl::Instance) return;
    const auto& dragons = CityActorCtrl::Instance->dragons.All();
    const std::size_t shown = showLabels(mBossNameUIList, dragons.size(), *window_, parent_, WorldBossNameUI::kind);
    // Bound by position, so when the list changes a label may pass to another dragon, with its id
    // and name.
    for (std::size_t i = 0; i < shown; ++i)
        mBossNameUIList[i]->SetActor(ui::nodeOf(dragons[i].mActor), dragons[i].bossid,
                                     LanguageManager::GetLanguage(dragons[i].mModelData->nameLid));
}

void CityLabels::Update() {
    for (const auto& label : mBossNameUIList) label->UpdatePosition();
    // Dragons' names follow on every update, the building names only on update frames.
    if (Session::isUpdateFrame) placeNames();
}

}  // namespace game
