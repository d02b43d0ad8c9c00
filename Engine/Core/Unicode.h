#pragma once
#include <string>
#include <string_view>

namespace Engine {

/// A UTF-8 text character by character, and back. What is damaged becomes U+FFFD.
std::u32string ToCharacters(std::string_view text);
std::string ToUtf8(std::u32string_view characters);

/// Whether no character is damaged.
bool IsUtf8(std::string_view text);

/// The mark that some writers put before a UTF-8 text.
inline constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
/// The text without such a mark.
std::string_view SkipByteOrderMark(std::string_view text);

}  // namespace Engine
