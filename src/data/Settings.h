#pragma once
#include "config/Settings.h"
