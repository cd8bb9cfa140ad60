#include "start/launch/confirm_protocol_window.h"

#include "account/account_manager.h"
#include "account/outside/event_handle.h"
#include "account/outside/messa_manager.h"
#include "content/audio_source_manager.h"
#include "content/language_manager.h"
#include "core/build_settings.h"
#include "core/generator_type.h"
#include "core/outside_links.h"
#include "engine/device/device_info.h"
#include "engine/ui/touch.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(ConfirmProtocolWindow)

using LanguageManager::GetLanguage;

namespace {
std::string brown(const std::string& text) { return "[623A2E]" + text + "[-]"; }
void click() { AudioSourceManager::Instance->PlaySound("click"); }
}  // namespace

void ConfirmProtocolWindow::OnOpenWindow() {
    readPrivacy_ = false;
    mLabList[0]->setText(GetLanguage(1000017));
    mLabOk->setText(GetLanguage(1000018));
    mLabCancel->setText(GetLanguage(1000019));
    MessaManager::Instance().QueryPrivacyPolicy();
}

void ConfirmProtocolWindow::OnRegisterEvent() {
    whileOpen += MessaManager::Instance().actionQueryPrivacyPolicy.add(
        [this](const std::vector<std::string>& texts) { OnQueryPrivacyPolicy(texts); });
}

// ---- the texts

void ConfirmProtocolWindow::OnQueryPrivacyPolicy(const std::vector<std::string>& texts) {
    if (texts.size() < 4) return;
    std::vector<std::string> blocks{texts[0], brown(texts[1]), texts[2], texts[3]};
    const GamePlatform store = GameSetting::ChannelType();  // GAME_PLATFORM is set by the version check, after this
    if (store == GamePlatform::OPPO) {
        protocolStr_ = {texts[2], texts[3]};
        blocks[2] = blocks[3] = "";
    } else if (store == GamePlatform::QIHOO) {
        blocks[1] = brown(texts[1] + "\n" + buildSettings().quickPrivacy);
    }
    show(blocks);
}

void ConfirmProtocolWindow::RefreshProtocolContent() {
    readPrivacy_ = true;
    show({protocolStr_[0], brown(protocolStr_[1]), "", ""});
    scrollContent->reset();
}

// One below the other, with a gap behind the first and before the last.
void ConfirmProtocolWindow::show(const std::vector<std::string>& blocks) {
    int y = 0;
    for (std::size_t i = 0; i < blocks.size() && i + 1 < mLabList.size(); ++i) {
        Label& label = *mLabList[i + 1];
        label.setText(blocks[i]);
        if ((i == 1 || i == 3) && !blocks[i].empty()) y -= 4;
        label.object().setLocalPosition({label.object().localPosition().x, y, 0});
        if (!blocks[i].empty()) y -= label.height();
    }
    mSpr->setHeight(-y);
    mBox->center = {320, y / 2};
    mBox->size = {640, -y};
}

void ConfirmProtocolWindow::OnClickProtocol() {
    click();
    const auto* touch = engine::ui::currentTouch();
    const std::string address = touch ? mLabList[2]->linkAt(touch->hit) : "";
    if (!address.empty()) GameUtils::OpenWebPage(address);
}

// ---- the answer

void ConfirmProtocolWindow::OnClickOK() {
    click();
    if (!readPrivacy_ && !protocolStr_.empty()) return RefreshProtocolContent();
    if (GameSetting::FirstOpenProtocol) {
        // The consent itself is asked for again at the next start, and stored then.
        GameNotice::ShowConfrimWindow(900007, [self = engine::Handle<ConfirmProtocolWindow>(this)] {
            GameSetting::FirstOpenProtocol = false;
            if (self) self->accept();
            EventHandle::Instance->checkContextCompat();
        });
        return;
    }
    GameSetting::KorvanePrivacyPolicy = true;
    AccountManager::GetInst().SaveProtocol();
    accept();
}

void ConfirmProtocolWindow::accept() {
    Close();
    EventGenerator::FireEvent(GeneratorType::ConfirmProtocol, true);
}

void ConfirmProtocolWindow::OnClickClose() {
    click();
    Close();
    EventGenerator::FireEvent(GeneratorType::ConfirmProtocol, false);
}

}  // namespace game
