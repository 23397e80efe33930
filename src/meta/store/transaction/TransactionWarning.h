#pragma once
#include <string>

// The banner that says how much gold is missing, and for what. There is one at most, above all windows; it leaves by itself.
namespace TransactionWarning {

// `action` is "power", "continue", "friends" or "hearts"; `label` names the power or the offer.
void addGoldWarning(int cost, std::string_view action, const std::string& label = "");
void destroyGoldWarning();

std::string getText(int missing, std::string_view action, const std::string& label);

}
