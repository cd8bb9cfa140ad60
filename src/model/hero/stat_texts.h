// How stats are named and written.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "model/hero/attribute_sets.h"
#include "model/hero/stat_kinds.h"

namespace game {

struct PropertyNameData;

namespace GameUtils {

const PropertyNameData* GetPropertyNameData(PropertyType kind);  // how it is shown, or none
std::vector<PropertyType> GetShowPropertyList();                 // the stats that windows list
std::string GetPropertyName(PropertyType kind);                  // empty: it isn't shown
int GetProperty(PropertyType kind, int value);                   // in shown units
std::string GetPropertyFormat(PropertyType kind, int value);

// The stats of a row, or none. To change them, make an AttributeProtectSet of them.
AttributeView GetPropertyAttributeSet(int propertyId);
// "Attack+12，Critical+5%". `write` gives a stat's part of the line, of its value in shown units. Ends at a stat that
// isn't shown.
using StatWriter = std::function<std::string(const PropertyNameData& stat, int shown)>;
std::string GetPropertyDes(AttributeView stats, const StatWriter& write);
std::string GetPropertyDes(AttributeView stats, std::string_view color = {});  // of the sign and the number
std::string GetSignedValue(const PropertyNameData& stat, int shown);           // "+5%"
std::string GetPropertyDes(int propertyId);
std::string GetPropertyDesLow(int propertyId);                               // a blank before each sign
std::vector<std::pair<std::string, int>> GetPropertyDesDic(int propertyId);  // names and values in shown units

bool IsParamTypeString(std::string_view name);
std::vector<engine::Color> GetPropertyNameColor(bool isUp);  // of a stat that rises or falls: three, from light to dark
std::string GetPropertyNameJianTou(bool isUp);               // the arrow beside it (jiantou), a sprite

}  // namespace GameUtils

}  // namespace game
