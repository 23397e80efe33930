#pragma once
#include <string>

// What the settings say of the phone's store.
struct AndroidUtil {
    static inline std::string PUBLIC_KEY;        // empty: nothing is sold
    static inline bool IS_TEST_BILLING = false;  // the store's test product is bought in place of any other
};
