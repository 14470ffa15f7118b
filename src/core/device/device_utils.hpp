// The installation on this device: its screen, its description, its paths, and the reset of all it has stored.
#pragma once

#include <string>

namespace Dorrik {

class ScreenUtils {
public:
    // Dots per inch; 96 where the device doesn't know.
    static float GetScreenDpi();
};

class SystemInfoUtils {
public:
    // A JSON object, made at first use.
    static const std::string& AllSystemInfo();
};

class PathUtils {
public:
    // "Assets/Res/a.png" for a file of the installed application.
    static std::string GetRelativeAssetsPath(const std::string& path);
};

class Utility {
public:
    // Deletes downloaded content, preferences, and the folders for data and caches. What can't be deleted stays, without a word.
    // The game goes on; for a fresh start the caller ends or restarts it.
    static void ResetAllData();
    static void Quit();
};

}  // namespace Dorrik
