// A buff as it is named and explained outside of battle.
#pragma once
#include <string>

#include "model/fwd.h"
#include "model/hero/attribute_sets.h"

namespace game {

struct BuffData;

class BuffInfo {
public:
    static BuffPtr NewBuffInfo(int buffId);  // none: there is no such buff
    explicit BuffInfo(const BuffData& data) : mBuffData(&data) {}

    const BuffData& Data() const { return *mBuffData; }
    int Negative() const, BuffParam() const;
    std::string Name() const;
    std::string GetDes(std::string_view color, std::string_view defaultColor = {}) const;
    std::string GetBuffLabel(int textId, std::string_view color, std::string_view defaultColor = {}) const;

private:
    const BuffData* mBuffData;
};

AttributeView StatsOf(const BuffData* buff);  // that it changes; none for no buff

// "1 round", "3 rounds", with the number as it is shown.
std::string RoundsText(int rounds, const std::string& shown);

}  // namespace game
