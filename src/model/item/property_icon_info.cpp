#include "model/item/property_icon_info.h"

#include "content/attribute_texts.h"
#include "engine/base/log.h"

namespace game {

std::string PropertyIconInfo::Icon() const { return GameUtils::GetAttributeIcon(pName); }
std::string PropertyIconInfo::Name() const { return GameUtils::GetAttributeName(pName); }
QualityType PropertyIconInfo::Quality() const { return GameUtils::GetAttributeQuality(pName); }
std::string PropertyIconInfo::QualityIcon() const { return engine::join("item", int(Quality())); }

}  // namespace game
