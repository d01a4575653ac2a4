using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Board;

public sealed class SwapPlusUIManager(PowerupManager powerups, SwapPlusManager swaps)
    : HelperUIManager(PowerupType.SwapPlus, "SwapPlusFtue", powerups, () => swaps.IsUsable);
