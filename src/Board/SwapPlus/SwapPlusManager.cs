using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Board;

/// <summary>Exchanges tiles of the rack when the rules allow it.</summary>
public sealed class SwapPlusManager : InjectableBase
{
    public SwapPlusManager() => Init();

    /// <summary>Exchanges the chosen tiles, and the opponent goes on.</summary>
    public SwapPlusErrorCodes AttemptPlaySwapAndPass(GameboardState state)
    {
        var tiles = state.GetTilesOnSwapRack();
        if (tiles.Count == 0)
            return SwapPlusErrorCodes.NoTilesSelected;
        if (!state.HasEnoughTilesInBagToSwap(0))
            return SwapPlusErrorCodes.NotEnoughTilesInBag;
        state.PlaySwapMove(tiles);
        return SwapPlusErrorCodes.Success;
    }
}
