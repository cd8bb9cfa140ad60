#include "social/mail/mail_info.h"

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "core/logging.h"
#include "doors/kingdom_map.h"
#include "engine/text/literal.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "schema/mail.wire.h"
#include "schema/tables/contest_rows.wire.h"
#include "schema/tables/fungame_rows.wire.h"
#include "schema/tables/profile_rows.wire.h"
#include "schema/tables/social_rows.wire.h"
#include "schema/tables/team_dungeon_rows.wire.h"
#include "social/date_text.h"
#include "wire/number.h"

namespace game {
namespace {

// The templates whose first parameter stands for a name.
enum MailTemplate {
    vortalBand = 20,
    teamDungeon = 24,
    teamDungeon2 = 25,
    funGameBand = 39,
    title = 47,
    anyText = 48,
    kingdomMap = 49
};

template <class Row> std::optional<std::string> nameOfRow(const std::string& id, int Row::*name) {
    const auto number = wire::readNumber<int>(id);
    if (!number) return std::nullopt;
    const Row* found = row<Row>(*number);
    return found ? LanguageManager::GetLanguage(found->*name) : id;
}

// None: it is no number, and has to be one.
std::optional<std::string> firstParameter(int config, const std::string& given) {
    switch (config) {
        case vortalBand: return nameOfRow(given, &VortalWarRankData::name);
        case teamDungeon:
        case teamDungeon2: return nameOfRow(given, &TeamCopyData::nameLid);
        case funGameBand: return nameOfRow(given, &FunCompetitionRankData::name);
        case title: return nameOfRow(given, &TitleData::nameLid);
        case anyText: return LanguageManager::GetLanguage(wire::readNumber<int>(given).value_or(0));
        case kingdomMap: return Door::GetMapCopyName(wire::readNumber<int>(given).value_or(0));
        default: return engine::literal(given);
    }
}

bool needsParameter(int config) {
    return config == vortalBand || config == teamDungeon || config == teamDungeon2 || config == funGameBand ||
           (config >= title && config <= kingdomMap);
}

std::string inMailInk(const std::string& body) { return "[7a3f25]" + body + "[-]"; }

bool fillFromTemplate(MailInfo& mail, const MailData& data, std::vector<std::string> parameters) {
    if (parameters.empty() && needsParameter(data.id)) return false;
    mail.name = LanguageManager::GetLanguage(data.nameLid);
    mail.sender = LanguageManager::GetLanguage(data.senderLid);
    for (std::size_t i = 0; i < parameters.size(); ++i) {
        const auto shown = i == 0 ? firstParameter(data.id, parameters[i]) : engine::literal(parameters[i]);
        if (!shown) return false;
        if (i == 0 && data.id == kingdomMap) mail.name = LanguageManager::Format(mail.name, {*shown});
        parameters[i] = "[0d7c6e]" + *shown + "[-]";
    }
    mail.info = inMailInk(LanguageManager::GetLanguageFormatted(data.infoLid, parameters));
    return true;
}

}  // namespace

MailPtr MailInfo::Build(const NFMsg::MsgMail& msg) {
    const auto mail = std::make_shared<MailInfo>();
    if (msg.config < 1) {
        mail->name = msg.name;
        mail->sender = engine::literal(msg.send);
        mail->info = inMailInk(msg.info);
    } else if (const MailData* data = expectedRow<MailData>(msg.config);
               data && !fillFromTemplate(*mail, *data, msg.param)) {
        Debuger::LogError(engine::join("mail ", msg.id, " doesn't fit its template ", msg.config));
        return nullptr;
    }
    mail->id = msg.id;
    mail->creattime = msg.createtime;
    mail->time = DateText(GameTime::GetCurDataTime(msg.createtime));
    mail->status = MailStatus(msg.status);
    for (const NFMsg::MsgRewardItem& reward : msg.rewards)
        mail->rewards.push_back(ItemInfo::NewItemInfo(reward.config, reward.num));
    return mail;
}

std::vector<ItemInfoPtr> MailInfo::KnownRewards() const {
    std::vector<ItemInfoPtr> known = rewards;
    std::erase(known, nullptr);
    return known;
}

int MailInfo::GetDesDayCount() const {
    constexpr int keptDays = 30;
    return keptDays - int((GameTime::CurrentTime() - creattime) / GameTime::daySecond);
}

}  // namespace game
