// The token by which a reply proves that it comes from the web service. Single DES, despite the name.
#pragma once
#include <string>

namespace game::Crypto3DES {

std::string Key();                                 // a build setting, shared with the service
std::string Encrypt3DES(const std::string& text);  // gives Base64
std::string Decrypt3DES(const std::string& text);  // empty when it is damaged; zeros of the padding stay at its end

}  // namespace game::Crypto3DES
