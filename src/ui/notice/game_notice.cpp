#include "ui/notice/game_notice.h"

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/notice/binding.h"
#include "ui/notice/boss_text_window.h"
#include "ui/notice/confirm_friend_window.h"
#include "ui/notice/confirm_window.h"
#include "ui/notice/display_item_confirm_window.h"
#include "ui/notice/notice_window.h"
#include "ui/notice/scroll_text_window.h"
#include "ui/notice/sell_confirm_window.h"
#include "ui/notice/system_chat_notice_window.h"
#include "ui/notice/weekly_confirm_window.h"
#include "ui/ui_manager.h"

namespace game::GameNotice {

namespace {

const GameNoticeData* rowOf(int id) { return LoaderManager::Instance->GetConfigData<GameNoticeData>(id); }

void showFloating(const GameNoticeData& row, const std::string& text) {
    UIManager* ui = UIManager::Instance();
    if (auto* window = ui ? ui->OpenWindow<NoticeWindow>() : nullptr) window->ShowNotcie(row.type, text);
}

MyWindow* ask(const GameNoticeData& row, const std::string& text, Answer ok, Answer cancel) {
    UIManager* ui = UIManager::Instance();
    auto* window = ui && Bind(text, ok) ? ui->OpenWindow<ConfirmWindow>() : nullptr;
    if (window) window->ShowConfirm(row, text, std::move(ok), std::move(cancel));
    return window;
}

std::string filled(const std::string& text, const std::vector<std::string>& args) {
    return args.empty() ? text : LanguageManager::Format(text, args);
}

}  // namespace

void ShowNotcieFormatted(int id, const std::vector<std::string>& args) {
    const GameNoticeData* row = rowOf(id);
    if (!row) return engine::warn("no row for notice ", id);
    const std::string text = filled(row->info, args);
    if (GameNoticeType(row->type) == GameNoticeType::comfirm)
        ask(*row, text, {}, {});
    else
        showFloating(*row, text);
}

MyWindow* ShowConfrimWindow(int noticeId, Answer confirmAC, Answer cancelAC,
                            const std::vector<std::string>& formatParams, const WndParam& shown) {
    const GameNoticeData* row = rowOf(noticeId);
    if (!row) {
        engine::error("ConfirmNotice Can not find Language ID: ", noticeId);
        return nullptr;
    }
    switch (GameNoticeType(row->type)) {
        case GameNoticeType::notice:
        case GameNoticeType::popnotice: showFloating(*row, filled(row->info, formatParams)); return nullptr;
        case GameNoticeType::sellItem: {
            const auto& runes = shown.as<std::vector<std::int64_t>>();
            std::string seen = row->info;
            for (const std::int64_t rune : runes) seen += engine::join(' ', rune);
            if (!Bind(seen, confirmAC)) return nullptr;
            auto* window = UIManager::Instance()->OpenWindow<SellConfirmWindow>();
            if (window) window->ShowConfirm(*row, runes, std::move(confirmAC), std::move(cancelAC));
            return window;
        }
        case GameNoticeType::showItem: {
            const IconPtr icon = shown.holds<ItemPtr>() ? shown.as<ItemPtr>() : shown.as<IconPtr>();
            if (!icon || !Bind(filled(row->info, formatParams) + icon->Name(), confirmAC)) return nullptr;
            auto* window = UIManager::Instance()->OpenWindow<DisplayItemConfirmWindow>();
            if (window) window->ShowConfirm(*row, icon, formatParams, std::move(confirmAC), std::move(cancelAC));
            return window;
        }
        default: return ask(*row, filled(row->info, formatParams), std::move(confirmAC), std::move(cancelAC));
    }
}

MyWindow* ShowStringConfirmWindow(GameNoticeType noticeType, const std::string& info, Answer confirmAC, Answer cancelAC,
                                  const std::vector<std::string>& formatParams) {
    GameNoticeData row;
    row.type = int(noticeType);
    row.info = info;
    const std::string text = filled(info, formatParams);
    if (noticeType != GameNoticeType::notice && noticeType != GameNoticeType::popnotice)
        return ask(row, text, std::move(confirmAC), std::move(cancelAC));
    showFloating(row, text);
    return nullptr;
}

MyWindow* ShowWeeklyConfirmWindow(WeeklyQuestion question) {
    std::string seen = question.content;
    for (const ItemPtr& item : question.reward) seen += engine::join(' ', item->ConfigId(), ' ', item->Count());
    if (!Bind(seen, question.onOK)) return nullptr;
    return UIManager::Instance()->OpenWindowByParam<WeeklyConfirmWindow>(std::move(question));
}
MyWindow* ShowWeeklyConfirmWindow(int noticeId, const std::vector<std::string>& formatParams, WeeklyQuestion question) {
    const GameNoticeData* row = rowOf(noticeId);
    if (!row) {
        engine::error("ConfirmNotice Can not find Language ID: ", noticeId);
        return nullptr;
    }
    question.content = filled(row->info, formatParams);
    return ShowWeeklyConfirmWindow(std::move(question));
}

void ShowConfrimFriendWindow(const std::vector<std::string>& listinfo, Answer okcall, Answer cancelcall,
                             Answer helpcall) {
    std::string seen;
    for (const std::string& text : listinfo) seen += text + '\n';
    if (!Bind(seen, okcall)) return;
    if (auto* window = UIManager::Instance()->OpenWindow<ConfirmFriendWindow>())
        window->ShowConfirm(listinfo, std::move(okcall), std::move(cancelcall), std::move(helpcall));
}

void ShowSystemNotcie(const std::string& text) {
    if (auto* window = UIManager::Instance()->OpenWindow<SystemChatNoticeWindow>()) window->ShowNotice(text);
}
void ShowScrollText(const std::string& info, int count) {
    UIManager::Instance()->OpenWindowByParam<ScrollTextWindow>({info, count});
}
void ShowBossText(const std::string& info, int count) {
    UIManager::Instance()->OpenWindowByParam<BossTextWindow>({info, count});
}

}  // namespace game::GameNotice
