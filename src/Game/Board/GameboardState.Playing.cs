/*
 * Turns what the player does in his turn into moves on the simulation. Most methods first ask
 * IsWaiting, then have Apply change the simulation and announce it, and only then hand the move to
 * the moves manager to commit; a refused move is logged and not committed. Where the move can
 * change the player's tiles, the rack is brought up to date at the end. Resigning goes its own
 * way, as a pending move doesn't hold it up.
 */
using System.Runtime.CompilerServices;
using Brisko.Core.QLogger;
using Lexaloo.Common.Events;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;

namespace Lexaloo.Game;

/// <summary>What the player plays. Nothing of it happens while an earlier move is still on its way.</summary>
public sealed partial class GameboardState
{
    private bool IsPractice => Simulation.Game is GameModel { IsPracticeMode: true };

    /// <summary>The player has played what lies there, and is still offered something for it.</summary>
    public bool IsWordConfirmed { get; set; }

    public void PlayStagedMove()
    {
        // Cleared before the check for a pending move, so the confirmation is gone even when
        // nothing gets played.
        IsWordConfirmed = false;
        if (IsWaiting())
            return;
        var player = Simulation.Game.LocalPlayer!.HqxId;
        var staged = GetStagedMove();
        // Tracked before Apply, while the simulation still stands as it did before the word; a
        // word that is then refused has been tracked too.
        VadevIdeveMoveTaxonomy.TrackChargedTiles(Simulation, staged.Select(static piece => piece.Tile));
        var move = new GameSimulation.NormalMove(staged, player, _extraMoveData);
        if (Apply(move, "Failed to apply normal move to simulation."))
        {
            // Cleared only on success: after a refusal the data stays for the next try.
            _extraMoveData.Clear();
            _movesManager.Commit(move, Simulation);
            if (IsPractice && Simulation.LastMoveHistory is { } played)
                PracticeModeTaxonomy.TrackPlayMove(
                    played.Score,
                    played.MainWordMade?.Length ?? 0,
                    Simulation.LocLanguage.LanguageCode.ToString()
                );
        }
        // Reached after a refusal too. Once the last word is laid, KeepRack empties the places of
        // the played tiles and recalls what else lies on the board, as no new letters are needed.
        if (HasLaidLastWord)
            KeepRack();
        else
            ReloadRack();
    }

    public void PlayPassMove()
    {
        if (IsWaiting())
            return;
        var move = new GameSimulation.PassMove();
        if (Apply(move, "Failed to apply pass move to simulation"))
        {
            VadevIdeveMoveTaxonomy.TrackTurnPassed(Simulation);
            _movesManager.Commit(move, Simulation);
            if (IsPractice)
                PracticeModeTaxonomy.TrackPassMove();
        }
        ReloadChangedRack();
    }

    /// <returns>Whether it was played.</returns>
    public bool PlaySwapMove(IReadOnlyList<GameboardTile> tilesToSwap)
    {
        if (IsWaiting())
            return false;
        var move = new GameSimulation.SwapMove(tilesToSwap);
        var isPlayed = Apply(move, "Failed to apply swap to simulation.");
        if (isPlayed)
        {
            _movesManager.Commit(move, Simulation);
            if (IsPractice)
                PracticeModeTaxonomy.TrackSwapMove();
        }
        // Stands outside the branch, so the rack is reloaded after a refusal as well. A refused
        // PlaySwapPlusMove returns before it gets that far.
        ReloadRack();
        return isPlayed;
    }

    /// <returns>The new tiles; none when it was refused.</returns>
    public IReadOnlyList<GameboardTile>? PlaySwapPlusMove(IReadOnlyList<GameboardTile> tilesToSwap)
    {
        if (IsWaiting())
            return null;
        var move = new GameSimulation.SwapPlusMove(tilesToSwap);
        if (!Apply(move, "Failed to apply swap plus to simulation."))
            return null;
        VadevIdeveMoveTaxonomy.TrackSwapPlusUsed(Simulation, tilesToSwap.Count);
        _movesManager.Commit(move, Simulation);
        ReloadRack();
        return move.TilesSwappedIn;
    }

    public void PlayTileBoostMove(IReadOnlyList<GameboardTile> tilesToBoost, BoostType boostType)
    {
        if (IsWaiting())
            return;
        var move = new GameSimulation.TileBoostMove(tilesToBoost, boostType);
        if (Apply(move, $"Failed to apply tile boost to simulation via boost type {boostType}"))
            _movesManager.Commit(move, Simulation);
    }

    /// <summary>Also behind a move that is still on its way.</summary>
    /// <returns>Whether the game is over. When it refuses, nothing has changed.</returns>
    public bool PlayResignMove()
    {
        var move = new GameSimulation.ResignMove(Simulation);
        if (!move.Apply(Simulation))
        {
            Log<GameboardState>.Error("Failed to apply resign move to simulation");
            return false;
        }
        _movesManager.Commit(move, Simulation);
        // The tiles are switched over before the event goes out, so its subscribers find them
        // resigned already. The shared Apply would send the event too early for that.
        foreach (var tile in Tiles)
            tile.Value = tile.Value.Resign();
        TriggerSimulationChangedEvent(SimulationUpdateReason.PlayerMadeMove);
        return true;
    }

    /// <summary>The one word that the board takes lies there.</summary>
    public bool IsDone =>
        GameMode.Of(GameType).TakesOneWord
        && Simulation.LastMoveHistory is { MoveType: MoveType.Play } last
        && last.PlayerIndex == Simulation.LocalPlayerIndex;

    /// <summary>Letters for another word would be of no use, unless the player is offered one more.</summary>
    private bool HasLaidLastWord => IsDone || Simulation.IsGameOver || Simulation.GetRemainingMoveCount() == 0;

    /// <summary>
    /// The compiler fills in the caller's name, so a call from PlayPassMove reports "PlayPassMove"
    /// as the source; call it without an argument to keep that. A game that isn't a GameModel never
    /// waits.
    /// </summary>
    private bool IsWaiting([CallerMemberName] string errorSource = "")
    {
        if (Simulation.Game is not GameModel { HasPendingMove: true } game)
            return false;
        GameEventBus.Instance.Dispatch(new GameHasMultiplePendingMovesEvent(errorSource, game.Id));
        return true;
    }

    /// <summary>
    /// On a refusal no event goes out, and the caller must not commit. On success subscribers hear
    /// of the change before the caller commits the move, so they can't count on the moves manager
    /// knowing it yet.
    /// </summary>
    private bool Apply(ISimulationMove move, string problem)
    {
        if (!move.Apply(Simulation))
        {
            Log<GameboardState>.Error(problem);
            return false;
        }
        TriggerSimulationChangedEvent(SimulationUpdateReason.PlayerMadeMove);
        VadevIdeveMoveTaxonomy.TrackFireTilesExtinguished(Simulation);
        return true;
    }
}
