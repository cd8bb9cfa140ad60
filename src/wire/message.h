// A message as text: its id, a blank and its payload. The payload is the record in Base64, or the text form of
// requests that have one.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "wire/wire.h"

namespace wire {

std::string Serialize(const Type& type, const void* message);
template <class T> std::string Serialize(const T& message) { return Serialize(T::wireType, &message); }

// False when the payload is malformed; `wrong` says where. A message without members takes any.
bool Deserialize(const Type& type, void* message, std::string_view payload, std::string* wrong = nullptr);
template <class T> bool Deserialize(T& message, std::string_view payload) {
    return Deserialize(T::wireType, &message, payload);
}

// Id and payload; blanks before each of them are dropped.
struct MessageText {
    explicit MessageText(std::string_view text);
    std::string_view id, payload;
};

// What a client puts behind each of its messages, after a blank.
std::int32_t checkValue(std::string_view text, std::int32_t messageCount, std::uint32_t constant);

}  // namespace wire
