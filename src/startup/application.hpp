// What the game asks of the application as a whole.
#pragma once

#include <string>

namespace Dorrik {

class DorrikApplication {
public:
    // Opens the address in the browser or the store; on iOS nothing happens.
    static void OpenURL(const std::string& url);
    static void Quit();
};

}  // namespace Dorrik
