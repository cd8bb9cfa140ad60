// A pop-up that shows what others change. After a lost connection it asks for it again, as the big windows do.
#pragma once

namespace game {

struct AsksAnew {};

}  // namespace game
