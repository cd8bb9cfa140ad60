#include "start/login/login_retrieve_panel.h"

#include <cmath>

#include "account/phone_bind.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/game_time.h"
#include "start/login/login_window_ex.h"
#include "ui/notice/game_notice.h"

namespace game {

DEFINE_VIEW(LoginRetrievePanel)

namespace {
constexpr float pause = 120;  // seconds between two codes
constexpr int getCode = 205;  // text
}  // namespace

void LoginRetrievePanel::PanelIn(bool back) {
    LoginMovePanel::PanelIn(back);
    enableCode(mLastSendTime == 0);
}

void LoginRetrievePanel::enableCode(bool enabled) {
    codeButton->setEnabled(enabled);
    btnLabel->setColor(enabled ? engine::rgb(0x6db6cf) : engine::rgb(0xb0aeae));
    btnLabel->setText(LanguageManager::GetLanguage(getCode));
}

void LoginRetrievePanel::onUpdate() {
    if (mLastSendTime == 0) return;
    const float left = mLastSendTime + pause - GameTime::Time();
    if (left < 0) {
        mLastSendTime = 0;
        return enableCode(true);
    }
    btnLabel->setText(GameUtils::WithNote(LanguageManager::GetLanguage(getCode), int(std::nearbyint(left))));
}

void LoginRetrievePanel::OnClickCode() {
    click();
    PhoneBind::RequestCode(typed(*mPhone), AccountManager::DEFAULT_PHONE_COUNTRY_CODE);
    mLastSendTime = GameTime::Time();
    enableCode(false);
}

void LoginRetrievePanel::OnClickConfirm() {
    click();
    const auto changed = weak([this] {
        constexpr int passwordChanged = 70;
        GameNotice::ShowNotcie(passwordChanged);
        open(LoginPanelType::Main);
    });
    accounts().RequireRetrieveAccount(typed(*mPhone), AccountManager::DEFAULT_PHONE_COUNTRY_CODE, typed(*mCode),
                                      typed(*mPsw), typed(*mCheckPsw), changed, AccountErrorHandle::ShowError);
}

}  // namespace game
