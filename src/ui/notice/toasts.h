// Short messages about what was gained. They wait in queues of at most 25, which their windows empty one by one.
#pragma once
#include <deque>
#include <functional>

#include "core/attribute_name.h"
#include "model/item/icon_info.h"
#include "ui/notice/holds.h"

namespace game {

struct AchieveInfoNode {
    std::string icon, name;
    int count = 0;
    QualityType qtype = QualityType::Green;
    ItemSubType itemtype = ItemSubType::None;
    int value = 0;  // of a hero card: its stars
};
struct ShowItemNode {
    ItemPtr item;
    int count = 0;
};
struct AttributeNoticeNode {
    std::string text, sound;
};

namespace GameNotice {

inline constexpr std::size_t maxQueueWaitCount = 25;
extern std::deque<AchieveInfoNode> achieveInfoQueue;          // ResourcesAchieveWindow
extern std::deque<ShowItemNode> quickShowInfoQueue;           // QuickUseWindow
extern std::deque<AttributeNoticeNode> attributeNoticeQueue;  // shown by the hero windows
inline std::function<void()> showAttributeNotices;            // they set this
inline bool isPartnerMode = true;                             // they rise where heroes stand; or from the middle

void ShowAchieve(AchieveInfoNode gain);
void ShowQuick(const ItemPtr& item, int count);  // offers to open it at once
void ShowAttributeNotice(const std::string& name, const std::string& sound);
void ClearAttrbuteNotice();
void ClearToasts();  // but for those about attributes

void ShowHeldToasts();  // nobody holds them any more

// ---- what the player's store tells; it subscribes these to its changes
void OnItemChange(const ItemPtr& item, int added, AttributeName attribute);  // the one the item stands for
void OnRuneUpdate(const AchieveInfoNode& rune, bool added);
inline bool SettedSilentGold = false;  // the silent tower knows how much of its gold there was
void OnTeamPropertyChange(AttributeName attribute, int old, int now);
// A stat of a hero, by the name of its kind.
void OnPartnerPropertyChange(const std::string& property, int old, int now);

}  // namespace GameNotice

}  // namespace game
