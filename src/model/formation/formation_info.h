// Up to ten heroes and their cells: a saved formation of the player, or one of a mode.
#pragma once
#include <optional>

#include "model/fwd.h"
#include "schema/common.wire.h"

namespace NFMsg {
struct MsgLegendWarPosFormation;
struct MsgVortalFormation;
}  // namespace NFMsg

namespace game {

// What the player chooses a saved formation for.
enum class FormationType {
    arena_atk_formation = 0,
    arena_def_formation = 1,
    adventure = 2,
    friend_ = 3,
    peak = 4,
    christmas = 5,
    competition = 6,
    silent = 7,
    origin = 8,
    fate_battle = 9,
    legend_atk_contest = 10,
    legend_def_contest = 11,
    endless_journey_formation = 12,
};

struct FormationInfo {
    static constexpr int rows = 5, columns = 4, maxPartners = 10;
    // A cell by row and column, column 0 in front.
    static constexpr int cell(int row, int column) { return row + rows * column; }

    FormationInfo() = default;
    explicit FormationInfo(const NFMsg::MsgFormation& msg);
    explicit FormationInfo(const NFMsg::MsgVortalFormation& msg);
    explicit FormationInfo(const NFMsg::MsgLegendWarPosFormation& msg);
    explicit FormationInfo(std::vector<NFMsg::MsgFormationPos> positions) : mListPos(std::move(positions)) {}

    int index = 0;     // number among the saved ones, from 1
    std::string name;  // empty: "formation" and the index
    std::vector<NFMsg::MsgFormationPos> mListPos;

    NFMsg::MsgFormation GetMsg() const;
    void SetPosData(const std::vector<NFMsg::MsgFormationPos>& positions);  // the first ten
    std::vector<PartnerPtr> GetPartners() const;  // the player's heroes, each sent to its cell
};

// Of a list of saved ones: that with the number, if any; and one takes the place of that with its number.
std::optional<FormationInfo> FindFormation(const std::vector<FormationInfo>& saved, int index);
void StoreFormation(std::vector<FormationInfo>& saved, const FormationInfo& formation);
// The same, as messages. Those without a number are left out.
void StoreFormations(std::vector<FormationInfo>& saved, const std::vector<NFMsg::MsgFormation>& formations);
std::vector<NFMsg::MsgFormation> MessagesOf(const std::vector<FormationInfo>& saved);

}  // namespace game
