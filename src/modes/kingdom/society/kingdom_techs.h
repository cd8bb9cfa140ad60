// Technologies make the player's heroes of one career stronger: KingdomManager::Instance->techs.
#pragma once
#include <map>
#include <optional>

#include "core/game_data.h"
#include "engine/base/signal.h"
#include "net/msg_listener.h"

namespace NFMsg {
struct KingdomTechAck;
struct KingdomTechResetAck;
struct LoadKingdomTechAck;
struct MsgKingdomTech;
}  // namespace NFMsg

namespace game {

struct KingdomTechData;
struct KingdomTechRankData;

// A technology as it stood when it was asked for.
class KingdomTechInfo {
public:
    static constexpr int perCareer = 100;  // an id is career * 100 + number
    KingdomTechInfo(const KingdomTechData& data, int level) : mData(&data), level(level) {}

    int ConfigID() const;
    int Level() const { return level; }
    bool IsMaxLevel() const;
    const std::string& Icon() const;
    std::string Name() const, GetDes() const;
    const KingdomTechRankData& Rank(int atLevel) const;  // what it takes and gives; without a row, nothing
    int GetProperty(int atLevel) const;                  // its effect, in per cent

private:
    std::string filled(int text) const;
    const KingdomTechData* mData;
    int level;
};

class KingdomTechs final : public IGameData {
public:
    void Init() override;
    void Clear() override;

    int LevelOf(int id) const;
    std::optional<KingdomTechInfo> GetTechInfo(int id) const;  // none: there is no such technology
    std::vector<KingdomTechInfo> GetTechList(int career) const;

    void KingdomTechLevelUp(int id);
    void KingdomTechReset(int id);
    engine::Action<int> actionTechChange;  // its id; 0: all of them
    engine::Action<const NFMsg::KingdomTechResetAck&> actionTechReset;

private:
    bool store(const NFMsg::MsgKingdomTech& tech);  // false: it has no row
    bool change(const NFMsg::MsgKingdomTech& tech);
    void OnLoadKingdomTechAck(const NFMsg::LoadKingdomTechAck& ack);
    void OnKingdomTechAck(const NFMsg::KingdomTechAck& ack);
    void OnKingdomTechResetAck(const NFMsg::KingdomTechResetAck& ack);

    std::map<int, int> levels_;
    MsgListener messages_;
};

}  // namespace game
