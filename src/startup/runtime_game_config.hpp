// Finds the channel through which this installation came, and from it the platform flavour.
#pragma once

namespace Dorrik {

class RuntimeGameConfigMgr {
public:
    static void UpdateGameConfig();

private:
    static void SetUpChannelId();
    static void SetUpPlatform();
};

}  // namespace Dorrik
