#include "engine/util/NumberUtil.h"

#include "runtime/device/Device.h"

std::string NumberUtil::round(std::string_view digits) {
    const std::string language = Device::languages.empty() ? "" : Device::languages.front().substr(0, 2);
    const char separator = language == "en" ? ',' : '.';
    const size_t size = language == "ja" ? 4 : 3;
    std::string grouped(digits);
    for (size_t at = grouped.size(); at > size;) grouped.insert(at -= size, 1, separator);
    return grouped;
}

std::string NumberUtil::getTextByNumber(int number, int max) {
    const std::string text = std::to_string(number);
    const size_t length = std::to_string(max).size();
    return text.size() < length ? std::string(length - text.size(), '0') + text : text;
}

bool NumberUtil::isCharNumber(std::string_view text) { return text.size() == 1 && text[0] >= '0' && text[0] <= '9'; }
