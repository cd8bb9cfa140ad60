#include "battle/play/control/history/battle_debug_recorder.h"

#include <nlohmann/json.hpp>

#include "content/cells.h"
#include "engine/base/log.h"

namespace game {

namespace {

constexpr std::string_view recordedMessages[] = {"sKorCombat",      "sKorCombatSync",  "sKorCombatStart",
                                                 "sKorTurnRound",   "sKorUseSkill",    "sKorSkillRound",
                                                 "sKorCombatRound", "sKorCombatResult"};

bool readRecord(const wire::Type& type, void* record, const nlohmann::json& object);

template <class T> void* oneMore(void* list) { return &static_cast<std::vector<T>*>(list)->emplace_back(); }

// The value of a member, or one more entry of a list.
bool readValue(wire::Member member, void* record, const nlohmann::json& value) {
    void* place = static_cast<char*>(record) + member.offset;
    if (member.kind == wire::Kind::Record) return readRecord(*member.nested->type, member.nested->add(place), value);
    if (member.list) {  // battle messages have these two kinds of plain lists
        if (member.kind != wire::Kind::Int && member.kind != wire::Kind::Text) return false;
        place = member.kind == wire::Kind::Int ? oneMore<std::int32_t>(place) : oneMore<std::string>(place);
    }
    member.list = false;
    member.offset = 0;
    if (value.is_boolean()) return wire::assign(member, place, value.get<bool>() ? "1" : "0");
    return wire::assign(member, place, value.is_string() ? value.get<std::string>() : value.dump());
}

bool readRecord(const wire::Type& type, void* record, const nlohmann::json& object) {
    if (!object.is_object()) return false;
    for (const auto& [name, value] : object.items()) {
        const wire::Member* member = wire::findMember(type, name);
        if (!member || value.is_null()) continue;
        for (const nlohmann::json& one : value.is_array() ? value : nlohmann::json::array({value}))
            if (!readValue(*member, record, one)) return false;
    }
    return true;
}

}  // namespace

BattleDebugRecorder& BattleDebugRecorder::Inst() {
    static BattleDebugRecorder recorder;
    return recorder;
}

void BattleDebugRecorder::DebugPrint(std::string_view reason) const { engine::error(reason, logs); }

std::string BattleDebugRecorder::Json2Msg(std::string_view text) {
    std::string replay;
    for (const std::string_view record : split(text, '#')) {
        const std::vector<std::string_view> fields = split(record, ' ');
        if (fields.size() < 2 || std::ranges::count(recordedMessages, fields[0]) == 0) continue;
        const wire::Type& type = *wire::findType(fields[0]);
        const std::unique_ptr<void, void (*)(void*)> message(type.make(), type.destroy);
        if (readRecord(type, message.get(), nlohmann::json::parse(fields[1], nullptr, false)))
            replay += wire::Serialize(type, message.get()) + '#';
        else
            engine::error("can't read the JSON of ", fields[0]);
    }
    return replay;
}

}  // namespace game
