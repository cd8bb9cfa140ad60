// What windows do with widgets again and again.
#pragma once
#include <string>
#include <string_view>

#include "engine/ui/widget.h"

namespace game {

class IUIResHolder;

namespace GameUtils {

using engine::ui::Node;
using engine::ui::ParticleHolder;
using engine::ui::setGrey;

void PlaySound(const std::string& name);           // "click" for buttons
void PlaySoundWithSpace(const std::string& name);  // at most twice a second

// The old one, or else the nearest window above.
IUIResHolder* GetUIHolder(const engine::Component* component, IUIResHolder* old = nullptr);

// The end of a path of names below a node, or none. Below a list view a name that ends in a digit is a cell's index.
Node* FindChildTrans(Node* from, std::string_view path);

// ---- effects among widgets; none is fine
ParticleHolder* GetUIEffect(Node* node, int depth);
// Plays the effect there is; without one, a new one of that path. Keep what it returns in a Handle, for the
// next time.
Node* ShowUIEffect(Node* effect, ParticleHolder* holder, const std::string& effectPath);

}  // namespace GameUtils

}  // namespace game
