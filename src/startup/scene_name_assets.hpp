// The names of the game's scenes.
#pragma once

namespace Dorrik {

// Holds scene names as compile-time constants; use the constants, as their texts can differ from
// their names: Main is "main", MainBare is "main-bare".
struct SceneNameAssets {
    static constexpr const char* Level1 = "Level1";
    static constexpr const char* Level2 = "Level2";
    static constexpr const char* Level3 = "Level3";
    static constexpr const char* Main = "main";
    static constexpr const char* HomeBase = "主基地";
    static constexpr const char* MainBare = "main-bare";
    static constexpr const char* MiniGameBattle = "MiniGameBattle";
};

}  // namespace Dorrik
