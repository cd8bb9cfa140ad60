/*
 * Turns what the player's store reports into short messages and keeps them in three queues until a
 * window shows them. The On... functions decide whether a change is worth a message; the Show...
 * functions queue it and open the window or call the hook. ShowHeldToasts starts the display again
 * for whatever is still waiting.
 */
#include "ui/notice/toasts.h"

#include "content/attribute_texts.h"
#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/change_colors.h"
#include "ui/items/quick_use_window.h"
#include "ui/items/resources_achieve_window.h"
#include "ui/notice/pop_queue.h"

namespace game::GameNotice {

std::deque<AchieveInfoNode> achieveInfoQueue;
std::deque<ShowItemNode> quickShowInfoQueue;
std::deque<AttributeNoticeNode> attributeNoticeQueue;

namespace {

// Makes room before it adds, so a queue never grows past maxQueueWaitCount and the oldest messages
// are the ones lost.
template <class Node> void enqueue(std::deque<Node>& queue, Node node) {
    while (queue.size() >= maxQueueWaitCount) queue.pop_front();
    queue.push_back(std::move(node));
}

void gained(AttributeName attribute, int count, QualityType quality) {
    ShowAchieve({GameUtils::GetAttributeIcon(attribute), GameUtils::GetAttributeName(attribute), count, quality,
                 ItemSubType::Reward});
}

}  // namespace

void ShowAchieve(AchieveInfoNode gain) {
    enqueue(achieveInfoQueue, std::move(gain));
    UIManager::Instance()->OpenWindow<ResourcesAchieveWindow>();
}
// Queued even when CanNotice says no; the window is then left to ShowHeldToasts or to a later
// call.
void ShowQuick(const ItemPtr& item, int count) {
    enqueue(quickShowInfoQueue, {item, count});
    if (CanNotice()) UIManager::Instance()->OpenWindow<QuickUseWindow>();
}
// Without a hook the message just waits in the queue until ShowHeldToasts or a later notice finds
// one.
void ShowAttributeNotice(const std::string& name, const std::string& sound) {
    enqueue(attributeNoticeQueue, {name, sound});
    if (showAttributeNotices) showAttributeNotices();
}
void ClearAttrbuteNotice() { attributeNoticeQueue.clear(); }
void ClearToasts() {
    achieveInfoQueue.clear();
    quickShowInfoQueue.clear();
}

void ShowHeldToasts() {
    if (!achieveInfoQueue.empty()) UIManager::Instance()->OpenWindow<ResourcesAchieveWindow>();
    if (!attributeNoticeQueue.empty() && showAttributeNotices) showAttributeNotices();
    if (!quickShowInfoQueue.empty() && CanNotice()) UIManager::Instance()->OpenWindow<QuickUseWindow>();
}

// ---- the player's store

void OnItemChange(const ItemPtr& item, int added, AttributeName attribute) {
    // StopNotice drops the gain altogether. CanNotice, asked further down, drops only the plain
    // message, while the offer of quick use has been queued by then.
    if (added < 1 || StopNotice()) return;
    const ItemSubType type = item->ItemType();
    if ((type == ItemSubType::Reward || type == ItemSubType::Gift) && attribute == AttributeName::gold)
        ShowQuick(item, added);
    if (CanNotice()) ShowAchieve({item->Icon(), item->Name(), added, item->Quality(), type, item->Value()});
}

// Runes that are removed give no message, and one that comes while CanNotice is false isn't kept
// for later.
void OnRuneUpdate(const AchieveInfoNode& rune, bool added) {
    if (added && !StopNotice() && CanNotice()) ShowAchieve(rune);
}

void OnTeamPropertyChange(AttributeName attribute, int old, int now) {
    // Only rises are told; spending and unchanged values end here.
    if (now <= old) return;
    const int gain = now - old;
    switch (attribute) {
        case AttributeName::gold:
        case AttributeName::money:
        case AttributeName::g_coin:
        case AttributeName::honor:
        case AttributeName::card_point:
        case AttributeName::soul_point:
        case AttributeName::kingdom_gold:
        case AttributeName::jialan_gold:
        case AttributeName::legend_coin:
        case AttributeName::ticket:
        case AttributeName::rune_point:
        case AttributeName::silent_gold:
            // Such gains are dropped, not queued, while messages are stopped or held.
            if (StopNotice() || !CanNotice()) return;
            // Until that flag is set, the old amount is no base to count a gain from.
            if (attribute == AttributeName::silent_gold && !SettedSilentGold) return;
            return gained(attribute, gain, attribute == AttributeName::money ? QualityType::Orange : QualityType::Blue);
        // A gain of 9 is passed over, one of 10 is shown, and only in the town or the pub.
        case AttributeName::vp:
            // Stamina comes back by itself, a little at a time.
            if (gain >= 10 && !StopNotice() && InStage<StageType::TownStage, StageType::PubStage>())
                gained(attribute, gain, QualityType::Blue);
            return;
        case AttributeName::kingdom_prestige:
            // The hold is taken before the message is queued and is kept in untilNextScene.
            // Neither StopNotice nor CanNotice is asked here, so the gain isn't lost in a fight.
            if (InStage<StageType::CombatStage>()) untilNextScene += HoldToasts();
            return gained(attribute, gain, QualityType::Blue);
        case AttributeName::will:
            if (!StopNotice() && InStage<StageType::SilentStage>()) gained(attribute, gain, QualityType::Blue);
            return;
        case AttributeName::level:
            // If a TeamUp is there already, a further rise adds none, and the old level passed
            // with the first one stands.
            if (!HasPopShow(PopShowType::TeamUp)) ShowPopShowWnd(PopShowType::TeamUp, old);
            return;
        default: return;
    }
}

void OnPartnerPropertyChange(const std::string& property, int old, int now) {
    const auto* row = LoaderManager::Instance->GetStringConfigData<PropertyNameData>(property);
    if (!row) return;
    // Values are compared in the units the player sees, each rounded down by itself. With a
    // perRate of 100, 1250 to 1290 stays at 12 and gives no message, while 1290 to 1310 goes from
    // 12 to 13 and shows +1. The lower bound of 1 keeps a rate of 0 from dividing by zero.
    const int rate = std::max(1, row->perRate), before = old / rate, after = now / rate;
    if (before == after) return;
    const bool rose = after > before;
    // The sign comes from the text before the number, hence the absolute difference. A loss has an
    // empty sound name.
    ShowAttributeNotice(
        engine::join(LanguageManager::GetLanguage(row->nameLid), "   ", rose ? "[00ff00]+" : lossTag, rose ? "" : "-",
                     std::abs(after - before), row->isRateProperty >= 1 ? "%[-]" : "[-]"),
        rose ? "growsuccess" : "");
}

}  // namespace game::GameNotice
