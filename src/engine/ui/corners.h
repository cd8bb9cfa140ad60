// Very wide screens have round corners, which nothing should lie under.
#pragma once

namespace engine::ui {

float cornerX();  // from the middle of the screen to what stands in a corner

}  // namespace engine::ui
