/*
 * Takes moves and power-up steps from the game and decides how they travel. SendMove checks,
 * copies and stamps a move, then keeps it on the device, queues it or sends it directly.
 * AddAndSendPartialMove always queues its step first. Whatever stays in a queue is tried again by
 * FlushPendingActions, which runs after start, after a fetch, before polls and refreshes, and when
 * the network returns. Both entry points wait for initialization.
 */
using System.Globalization;
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Game;

/// <summary>
/// Takes the player's moves to the back end: each one once, in order, and one at a time for all games. A move waits in its
/// game until the back end has judged it.
/// </summary>
public sealed partial class MovesManager
    : InjectableBaseWithModel<MoveCreationManagerModel>,
        IMovesManager,
        IWaitingToSend,
        IEventSubscriber<WillPullToRefreshGamesEvent>,
        IEventSubscriber<WillPollGamesEvent>,
        IEventSubscriber<NetStatusChangedEvent>
{
    private readonly IGamesManager _games;
    private readonly IMoveService _service;
    /// <summary>
    /// If null, steps stay in their queue, since SendPartialMove stops before doing anything.
    /// </summary>
    private readonly IEconomyManager? _economy;
    private readonly IProtoDatabase _rows;
    private readonly Random _chance;
    private readonly SequentialTaskCoordinator _line = new(nameof(MovesManager));
    /// <summary>
    /// Starts out completed, so the first flush isn't held back. A flush that failed counts as
    /// completed too and doesn't block the next.
    /// </summary>
    private Task _flush = Task.CompletedTask;

    /// <param name="economy">None while nothing can be used in games.</param>
    public MovesManager(
        GamesManager games,
        IMoveService service,
        IEconomyManager? economy,
        IProtoDatabase rows,
        Random chance
    )
    {
        (_games, _service, _economy, _rows, _chance) = (games, service, economy, rows, chance);
        // Comes last, since InitializeAfterHydrate works with the fields set above.
        Init(games);
    }

    public bool HasSomethingToSend => GamesWithPendingActions.Any();

    private IEnumerable<GameModel> GamesWithPendingActions => _games.AllGames.Where(game => game.HasPendingActions());

    /// <param name="sendGameOverMove">Whether the move ends the game.</param>
    /// <returns>Whether it counts: at the back end, or in a game that is on this device alone.</returns>
    public async Task<bool> SendMove(GameModel game, MoveData move, bool sendGameOverMove)
    {
        await WhenInitialized;
        // Up to here nothing has changed, so a rejected move leaves no trace in the game.
        if (!MayAdd(move, game))
            return false;
        // The time, the Id and the flag below are set on the copy, not on the caller's move.
        move = move.Copy();
        // The invariant culture keeps the colons and the calendar the same whatever the player's
        // language.
        move.CreatedAt = TimeUtils.ServerDateTime().ToString("yyyy-MM-ddTHH:mm:ssZ", CultureInfo.InvariantCulture);
        game.MoveIntermediateStatePartialMoves(move);
        if (game.IsLocalGame())
        {
            move.Id = UseNextClientMoveId();
            game.AddMove(move);
            _games.SaveAndNotifyGame(game);
        }
        else
        {
            // Both the caller and the game's data must ask for it; a missing value in the data
            // counts as no.
            move.ServerCreateGameOverMove = sendGameOverMove && game.GameData.ServerCreateGameOverMove == true;
            // False needn't mean that the move is lost: after a passing failure it still waits in
            // the queue and may be taken by a later flush, though MoveMade isn't raised then.
            if (!await (game.ShouldUsePendingActions() ? SendPendingMove(game, move) : SendDirectly(game, move)))
                return false;
        }
        GameEventBus.Instance.Dispatch(new MoveMade(game));
        return true;
    }

    /// <summary>Sends a power-up step, which keeps the turn.</summary>
    /// <returns>Whether it counts.</returns>
    public async Task<bool> AddAndSendPartialMove(
        GameModel game,
        PartialMoveData step,
        int moveIndex,
        int partialMoveIndex
    )
    {
        await WhenInitialized;
        // With the unique number 48151, move 6 and step 1 the Id becomes "48151_6_1".
        step.Id = string.Create(
            CultureInfo.InvariantCulture,
            $"{IdUtils.UniqueNumericId(_chance)}_{moveIndex}_{partialMoveIndex}"
        );
        game.AddPendingPartialMove(
            new()
            {
                MoveIndex = moveIndex,
                PartialMoveIndex = partialMoveIndex,
                PartialMoveData = step,
            }
        );
        await _games.SaveNowAndNotifyGame(game);
        // Answers for the whole queue: the result is also false if this step was taken but
        // something else waiting in the game failed.
        return await SendPendingActions(game);
    }

    /// <summary>
    /// Games start side by side, but their requests still pass one by one through the line, where
    /// actions of different games may alternate.
    /// </summary>
    public Task SendNow() => Task.WhenAll(GamesWithPendingActions.Select(SendPendingActions));

    public void OnEvent(WillPullToRefreshGamesEvent eventData) => FlushPendingActions();

    public void OnEvent(WillPollGamesEvent eventData) => FlushPendingActions();

    public void OnEvent(NetStatusChangedEvent eventData)
    {
        if (eventData.IsOnline)
            FlushPendingActions();
    }

    protected override void InitializeAfterHydrate()
    {
        Events.Add<WillPullToRefreshGamesEvent>(this);
        Events.Add<WillPollGamesEvent>(this);
        Events.Add<NetStatusChangedEvent>(this);
        _games.HasFetchedGamesSinceColdLaunch.Changed += OnFetched;
        // Covers the case that the games were fetched before the subscription. Otherwise it
        // returns at once, and OnFetched does the work.
        FlushPendingActions();
    }

    /// <summary>
    /// Without this, initializing again would leave the handler attached twice.
    /// </summary>
    protected override void DeInitializeBeforeModelReset() =>
        _games.HasFetchedGamesSinceColdLaunch.Changed -= OnFetched;

    protected override void DoLogout() => _lastFailures.Clear();

    private void OnFetched(object? sender, EventArgs? e) => FlushPendingActions();

    /// <summary>Sends what still waits, once it is known how the games stand.</summary>
    private void FlushPendingActions()
    {
        // A call that comes too early or during a flush is dropped, not remembered; the next
        // trigger tries again.
        if (!_flush.IsCompleted || !_games.HasFetchedGamesSinceColdLaunch.Value || !HasSomethingToSend)
            return;
        Log<MovesManager>.Info("Flushing pending actions");
        _flush = SendNow();
        _flush.DoNotAwait(Log<MovesManager>.Instance);
    }

    /// <summary>Nobody moves twice in a row.</summary>
    private static bool MayAdd(MoveData move, GameModel game)
    {
        if (game.IsLocalGame() || !game.ShouldUsePendingActions())
            return true;
        // A move that ends the game is held back only by another such move, so it can join a word
        // that still waits. Other moves are held back by whichever move is next in the queue.
        var waiting = move.IsGameEndingMove() ? game.GetPendingGameOverMove() : game.GetNextPendingMove();
        if (waiting is not null)
            Log<MovesManager>.Error(
                "Attempting to add additional pending move to game {0}, exisitng type {1}",
                game.Id,
                waiting.GetMoveType()
            );
        return waiting is null;
    }

    private int UseNextClientMoveId()
    {
        // Hands out the stored number and keeps one less: if it is -5, the move gets -5 and -6 is
        // stored. Saving at once keeps a restart from giving the same Id again.
        var id = Model.NextClientMoveId--;
        Save();
        return id;
    }
}
