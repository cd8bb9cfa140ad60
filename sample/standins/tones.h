#pragma once
#include <string>

namespace sample {

// A WAV file for any sound's name: a tune for music, a short tone for the rest.
std::string makeTone(const std::string& name);

}  // namespace sample
