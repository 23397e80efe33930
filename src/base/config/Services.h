#pragma once

namespace Services {

// Gives the phone the outside services that the settings have accounts with. Here all of them are stand-ins.
void connect();

}
