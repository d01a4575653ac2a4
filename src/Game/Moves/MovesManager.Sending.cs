/*
 * Sends moves and power-up steps to the back end and settles what comes back. SendPendingActions
 * empties a game's queue by taking one turn of the shared line per action, and SendNext picks the
 * action within that turn. A game without a queue goes through SendDirectly instead. What is taken
 * is written into the game and saved. A refusal, or one counted failure too many, ends in GiveUp
 * and TakeOver, which mark the game as out of sync and fetch it anew, while lesser failures leave
 * the action waiting for a later flush.
 */
using Brisko.Core.QLogger;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// The line of requests, and what becomes of those that fail.
public sealed partial class MovesManager
{
    private const int DefaultMaxRetries = 3;
    private const int SecondsBetweenCountedFailures = 30;
    private const string TimedPowerup = "timed_powerup";

    /// <summary>When a move of the game last failed so that it counted, in seconds of Unix time.</summary>
    private readonly Dictionary<GameModel, long> _lastFailures = [];

    /// <summary>
    /// A setting of 0 or less means that failures alone never make the game give up; see
    /// IsLastAttempt.
    /// </summary>
    private int MaxRetries =>
        _rows.GetSetting("MaxFailedNewStackMoveResendTries") is { } most ? most : DefaultMaxRetries;

    /// <summary>Sends what waits in the game: power-up steps first, since the words after them build on them.</summary>
    /// <returns>Whether nothing is left.</returns>
    public async Task<bool> SendPendingActions(GameModel game)
    {
        // Stops at the first action that fails, so what was added after it stays behind it. The
        // line is left between two actions, which lets other games get their turn.
        while (game.HasPendingActions() || game.GetNextPendingPartialMove() is not null)
            if (!await TakeTurn(game, () => SendNext(game)))
                return false;
        return true;
    }

    private async Task<bool> SendPendingMove(GameModel game, MoveData move)
    {
        // An Id of 0 marks the move as unconfirmed: the check at the end accepts only an Id above
        // 0.
        move.Id = 0;
        game.AddMove(move);
        // The player may end the app before an answer comes.
        var saving = _games.SaveNowAndNotifyGame(game);
        // Listeners hear of the move while the save is still running, but the request waits for
        // the save to finish.
        GameEventBus.Instance.Dispatch(new PendingMoveAddedEvent(game, move, WasPending: true));
        await saving;
        await SendPendingActions(game);
        // The result of SendPendingActions speaks for the whole queue, so this looks at the move
        // itself. With MoveIndex 7, the move now at position 7 must have an Id above 0 and match
        // by MoveAnswer.Counts. If the list is shorter by now, the lookup gives null and the
        // result is false.
        return game.Moves.ElementAtOrDefault(move.MoveIndex) is { Id: > 0 } taken && MoveAnswer.Counts(move, taken);
    }

    private async Task<bool> SendDirectly(GameModel game, MoveData move)
    {
        var answer = default(MoveAnswer);
        var isTaken = await TakeTurn(game, async () => (answer = await SendMoveToHqx(game, move)).IsTaken);
        // There is no second try here, since the move isn't in the queue: one failure has the game
        // fetched anew.
        if (!isTaken && IsStillPlayed(game))
            GiveUp(game, "MovesManager.SendMove", $"Move send failure. {Describe(answer, move.MoveIndex)}");
        return isTaken;
    }

    /// <summary>Whoever stands in the line when the player logs out leaves it.</summary>
    private async Task<bool> TakeTurn(GameModel game, Func<Task<bool>> send)
    {
        // The slot is given back on leaving, even by an exception, so a failed send doesn't block
        // the line. The send passed in must not await another TakeTurn, as that turn would stand
        // behind its own.
        using var turn = _line.GetTaskSlot();
        await turn.WhenReady();
        return IsStillPlayed(game) && await send();
    }

    private bool IsStillPlayed(GameModel game) => _games.AllGames.Contains(game);

    /// <summary>
    /// Finding nothing to send counts as success, so that the loop in SendPendingActions asks its
    /// condition again and ends.
    /// </summary>
    private async Task<bool> SendNext(GameModel game)
    {
        if (game.GetNextPendingPartialMove() is { } step)
            return await SendPartialMove(game, step);
        // A fetch may have brought it meanwhile.
        if (game.GetNextPendingMove() is not { } move)
            return true;
        Log<MovesManager>.Info("Sending pending action {1} on game {0}", game.Id, move.GetMoveType());
        var answer = await SendMoveToHqx(game, move);
        if (!answer.IsTaken)
            HandlePendingMoveSendFailure(game, move, answer);
        return answer.IsTaken;
    }

    private async Task<MoveAnswer> SendMoveToHqx(GameModel game, MoveData move)
    {
        var result = await _service.SendMove(move);
        // The player may have logged out during the request. Nothing is then written to the game
        // or dispatched.
        if (!IsStillPlayed(game))
            return default;
        var answer = MoveAnswer.Of(result, move);
        if (result.ResponseValue is { Move: { } taken } response)
        {
            GameEventBus.Instance.Dispatch(new PostHqxMovesEvent(response));
            if (answer.IsTaken)
            {
                // Forgetting the time makes the next failure count at once, even if it comes
                // within 30 seconds of the last counted one.
                _lastFailures.Remove(game);
                game.AddMove(taken);
                game.CountServerMoves(game.ServerMovesCount);
                _games.SaveAndNotifyGame(game);
                GameEventBus.Instance.Dispatch(
                    new MoveSendSuccessfulEvent(game, taken, game.ShouldUsePendingActions())
                );
                return answer;
            }
        }
        Log<MovesManager>.Error("Error received while sending a move {0}: {1}", answer.Status, answer.Text);
        // Raised before the caller decides whether the move goes on waiting or is given up.
        GameEventBus.Instance.Dispatch(new MoveSendFailedEvent(game, move, game.ShouldUsePendingActions()));
        return answer;
    }

    private async Task<bool> SendPartialMove(GameModel game, PendingPartialMoveData pending)
    {
        var step = pending.PartialMoveData;
        Log<MovesManager>.Info("Sending pending action {1} on game {0}", game.Id, step.Type);
        // The step stays in the queue, and the move after it has to wait too.
        if (_economy is null)
            return false;
        // A SwapPlus with the subtype "timed_powerup" is reported as SwapPlusTimedPowerup and
        // leaves the inventory alone. Other steps go under their own type and take one item off
        // once confirmed.
        var isTimed = IsFree(step);
        var product = isTimed ? PartialMoveType.SwapPlusTimedPowerup : step.Type!;
        if (game.IsOfflineGame() || game.IsLocalGame())
        {
            game.ConfirmPartialMove(pending, null);
        }
        else
        {
            // Nothing is taken off locally yet, because a refused step must not cost an item.
            var result = await _economy.UseInventoryItem(locallyDecrement: false, UseOf(game, pending, product));
            if (!IsStillPlayed(game))
                return false;
            if (!result.IsSuccessful)
            {
                HandlePendingPartialMoveSendFailure(game, pending, product, MoveAnswer.Of(result));
                return false;
            }
            var told = result.ResponseValue?.GameData;
            // If the answer carries no game data, the step is still confirmed, and the game keeps
            // its version.
            game.ConfirmPartialMove(pending, told?.IntermediateState);
            game.GameData.GameVersion = told?.GameVersion ?? game.GameData.GameVersion;
            if (game.GameType == GameType.VadevIdeve)
                game.GameData.VadevIdeveData = told?.VadevIdeveData ?? game.GameData.VadevIdeveData;
        }
        // As long as the step waited, it counted by itself.
        if (!isTimed)
            _economy.LocallyDecrementInventoryItem(product, dispatchInventoryUpdatedEvent: true);
        // Awaited, so that the confirmed step is stored before listeners hear of it and before the
        // next request goes out.
        await _games.SaveNowAndNotifyGame(game);
        GameEventBus.Instance.Dispatch(
            new PendingPartialMoveSendSuccessEvent(product, game, pending.MoveIndex, pending.PartialMoveIndex)
        );
        return true;
    }

    /// <summary>After a prize the first swap of a turn uses up nothing.</summary>
    internal static bool IsFree(PartialMoveData step) =>
        step is { Type: PartialMoveType.SwapPlus, SubType: TimedPowerup };

    private void HandlePendingMoveSendFailure(GameModel game, MoveData move, MoveAnswer answer)
    {
        GameTaxonomy.TrackMoveSendFailure(game.Id ?? 0, answer.Status, move.MoveIndex);
        // Another move has taken its place meanwhile, which the player knows.
        if (!game.Moves.Contains(move))
            return;
        // The order of the cases matters. IsLastAttempt also counts the failure, and it is reached
        // only by a failure that is no refusal. If neither case applies, the save keeps the new
        // count with the move.
        if (answer.WasOver && move.IsResign)
            // The game is over, as the player wants. Its result says who gave up first.
            TakeOver(game, $"Gave up too late. {Describe(answer, move.MoveIndex)}")
                .DoNotAwait(Log<MovesManager>.Instance);
        else if (answer.IsRefused || answer.IsFailure && IsLastAttempt(game, move))
            GiveUp(
                game,
                "MovesManager.HandleSendToHqxFailed",
                $"Move send failure. {Describe(answer, move.MoveIndex)}, RetryAttempts: {move.SendAttemptsFailed}",
                answer.WasOver
            );
        else
            _games.SaveAndNotifyGame(game);
    }

    /// <summary>A back end that is down for a minute costs no move, however often it is asked.</summary>
    private bool IsLastAttempt(GameModel game, MoveData move)
    {
        // With three tries allowed, failures at seconds 1000, 1010, 1030 and 1060 count as 1, not
        // at all, 2 and 3, so the last one gives up. A game without an entry has the time 0, which
        // lets its first failure count.
        var now = TimeUtils.ServerUnix();
        if (now - _lastFailures.GetValueOrDefault(game) < SecondsBetweenCountedFailures)
            return false;
        _lastFailures[game] = now;
        move.SendAttemptsFailed++;
        return MaxRetries > 0 && move.SendAttemptsFailed >= MaxRetries;
    }

    private void HandlePendingPartialMoveSendFailure(
        GameModel game,
        PendingPartialMoveData pending,
        string product,
        MoveAnswer answer
    )
    {
        // The step goes on waiting, and unlike a move's failures this one isn't counted.
        if (!answer.IsRefused)
            return;
        // The news of the end was faster, and the player has seen it.
        if (answer.WasOver && game.IsGameOver)
        {
            game.PendingPartialMoves.Remove(pending);
            _games.SaveAndNotifyGame(game);
        }
        else
            GiveUp(
                game,
                "MovesManager.SendPendingPartialMoves",
                $"PartialMove send failure. Type: {product}, {Describe(answer, pending.MoveIndex)}",
                answer.WasOver,
                answer.LacksHelper
            );
        GameEventBus.Instance.Dispatch(new PendingPartialMoveSendFailEvent(product, game, pending));
    }

    /// <summary>The back end's moves take the place of the player's.</summary>
    private void GiveUp(
        GameModel game,
        string errorSource,
        string reason,
        bool wasOver = false,
        bool lacksHelper = false
    )
    {
        // Read before TakeOver, since the fetch it starts may change what is pending. Listeners
        // are left uninformed only if the game was over and nothing of the player's was waiting.
        var isMissed = game.HasPendingActionsOfPlayer();
        game.HasPlayerSeenGameOver = false;
        var sync = TakeOver(game, reason);
        // Not awaited, so the turn of the line doesn't last as long as the fetch. The event
        // carries the task for those who want to wait.
        sync.DoNotAwait(Log<MovesManager>.Instance);
        if (isMissed || !wasOver)
            GameEventBus.Instance.Dispatch(
                new GameBecameOutOfSyncEvent(errorSource, game.Id!.Value, wasOver)
                {
                    LacksHelper = lacksHelper,
                    Sync = sync,
                }
            );
    }

    /// <summary>
    /// Needs a game with an Id, and throws without one.
    /// </summary>
    private Task TakeOver(GameModel game, string reason)
    {
        _lastFailures.Remove(game);
        _games.MarkGameOutOfSync(game, GameOOSStatus.SendAttemptsFailed, reason);
        return _games.ResyncGame(game.Id!.Value);
    }

    private static UseInventoryItemParams UseOf(GameModel game, PendingPartialMoveData pending, string product)
    {
        var step = pending.PartialMoveData;
        return new()
        {
            ProductIdentifier = product,
            GameId = game.Id!.Value,
            GameType = game.GameType,
            Data = new()
            {
                TileIds = step.Metadata?.TileIds,
                NewTileIds = game.GameType == GameType.VadevIdeve ? step.Metadata?.NewTileIds : null,
                MoveIndex = pending.MoveIndex,
                PartialMoveIndex = pending.PartialMoveIndex,
                BoardChecksum = step.BoardChecksum,
            },
        };
    }

    private static string Describe(MoveAnswer answer, int moveIndex) =>
        $"statusCode: {answer.Status}, MoveIndex: {moveIndex} ResponseText: {answer.Text ?? "--"}";
}
