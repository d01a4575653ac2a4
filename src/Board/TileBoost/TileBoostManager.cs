using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Board;

/// <summary>Makes tiles of the rack count more. Which ones is left to chance.</summary>
public sealed class TileBoostManager : HelperUIManager
{
    private readonly PowerupManager _powerups;
    private readonly GameboardManager _gameboard;
    private readonly Random _chance;

    public TileBoostManager(PowerupManager powerups, GameboardManager gameboard, Random chance)
        : base(
            PowerupType.Tileboost,
            "TileBoostPowerupFtue",
            powerups,
            () => IsUsableOn(gameboard.GameboardState),
            static _ => null
        ) => (_powerups, _gameboard, _chance) = (powerups, gameboard, chance);

    public bool IsUsable => IsUsableOn(_gameboard.GameboardState);

    /// <summary>The player has boosted tiles in this turn. The next one comes with the next turn.</summary>
    public bool IsUsed => _gameboard.GameSimulation is { IsTileBoostUsedThisTurn: true };

    /// <summary>For each tile, in the game on the board.</summary>
    public int Points => Rules(_gameboard.GameSimulation)?.TileBoostPowerupBonusAmount ?? 0;

    public int TileCount => Rules(_gameboard.GameSimulation)?.TileBoostPowerupNumTiles ?? 0;

    /// <summary>Uses up one, which is bought first when the player has none.</summary>
    public Task<PowerupUse> UseOrBuy() =>
        _gameboard.GameboardState is { } board && IsUsableOn(board)
            ? _powerups.UseOrBuy(PowerupType.Tileboost, () => Use(board))
            : Task.FromResult(PowerupUse.NotNow);

    /// <summary>So many tiles, or all if there are fewer.</summary>
    public void Boost(GameboardState board, int count, BoostType type)
    {
        // Tiles on the board can be among the boosted ones.
        board.RecallTiles(isLocalPlayerAction: true);
        var rack = board.Simulation.GetLocalPlayerTileRack().Tiles;
        var chosen = Enumerable.Range(0, rack.Count).ToArray();
        _chance.Shuffle(chosen);
        board.PlayTileBoostMove([.. chosen.Take(count).Order().Select(index => rack[index])], type);
        board.BoostTiles(type == BoostType.Streaks ? MoveType.TileBoostStreaks : MoveType.TileBoostPowerup);
        if (type == BoostType.Streaks)
            GameEventBus.Instance.Dispatch(StreakBoostedEvent.Instance);
    }

    private static PowerupData? Rules(GameSimulation? simulation) =>
        (simulation?.Game as GameModel)?.GameData.PowerupData is { TileBoostPowerupEnabled: true } rules ? rules : null;

    private static bool IsUsableOn(GameboardState? board) =>
        board
            is {
                Simulation: { IsLocalPlayersTurn: true, IsGameOver: false, IsTileBoostUsedThisTurn: false } simulation
            }
        && Rules(simulation) is { TileBoostPowerupBonusAmount: > 0, TileBoostPowerupNumTiles: > 0 }
        && simulation.Game is GameModel { HasPendingMove: false };

    private bool Use(GameboardState board)
    {
        // While he paid, the turn may have ended.
        if (_gameboard.GameboardState != board || !IsUsableOn(board))
            return false;
        Boost(board, TileCount, BoostType.Powerup);
        if (board.Simulation.Game is GameModel game)
            TileBoostTaxonomy.TrackUsed(game, _powerups.GetRemainingUses(PowerupType.Tileboost));
        return true;
    }
}
