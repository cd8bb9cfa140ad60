// Walks are written in English. To take their pictures in Chinese, their words are looked up in the sample's texts.
#pragma once
#include <string>
#include <vector>

namespace sample {

// What the screen may show in place of these words: they themselves, and while walks play in Chinese the Chinese of
// every text that is, or only holds, them.
enum class Match { Whole, Part };
std::vector<std::string> wordings(std::string_view english, Match match);

}  // namespace sample
