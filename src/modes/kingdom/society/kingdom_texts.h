// What a player may type for a kingdom, and the lines that several of its pages show.
#pragma once
#include <string>
#include <string_view>

namespace NFMsg {
struct MsgKingdomRecord;
}

namespace game {

// The fields of a text request are parted by blanks: these become ideographic ones.
std::string AsOneField(std::string_view text);
std::string WithPlainBlanks(std::string field);  // the way back, for the reader

struct CheckedText {
    int refusal = 0;     // a notice; 0: it may be sent
    std::string text{};  // as it is sent
};
struct CheckedFounding {
    int refusal = 0;
    std::string name{}, notice{};
};
CheckedFounding CheckFounding(std::string_view name, std::string_view notice);
CheckedText CheckKingdomName(std::string_view typed, std::string_view current);
CheckedText CheckKingdomNotice(std::string_view typed, std::string_view current);

enum class KingdomRecord {
    chuangjian = 0,  // founded
    shengji = 1,     // a level was reached
    jiaru = 2,       // joined
    tuichu = 3,      // left
    zhiwei = 4,      // appointed
    rename = 5,
    levelup = 6,
    maprefresh = 7,
    openExpedMap = 8,
};
std::string KingdomRecordText(const NFMsg::MsgKingdomRecord& record);  // empty: of an unknown kind

std::string ColouredPostName(int post);
std::string KingdomTitle(const std::string& name);  // "Oak Kingdom", for a label

}  // namespace game
