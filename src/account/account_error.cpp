#include "account/account_error.h"

#include "ui/notice/game_notice.h"

namespace game {

void AccountErrorHandle::ShowError(AccountError error) {
    constexpr int otherNotice = 32;
    constexpr int notices[] = {21, 22, 23,          24, 25,  26,  141, 27,  28,  126, 29,
                               30, 31, otherNotice, 91, 102, 114, 115, 116, 140, 139};
    const int code = int(error);
    GameNotice::ShowNotcie(code >= 0 && code < int(std::size(notices)) ? notices[code] : otherNotice);
}

}  // namespace game
