#pragma once
#include <string>

// The banner that says how much gold is missing, and for what. There is one at most, above the gold store or the lives window.
namespace TransactionWarning {

// `action` is "power", "continue", "friends", "hearts" or "hearts_1"; `label` names the power or the offer. It waits for one of the two
// windows.
void addGoldWarning(int cost, std::string_view action, const std::string& label = "");
// The same a moment later, for whoever has just asked for the gold.
void addGoldWarningSoon(int cost, std::string_view action, const std::string& label = "");
// Also one that still waits.
void destroyGoldWarning();

std::string getText(int missing, std::string_view action, const std::string& label);

}
