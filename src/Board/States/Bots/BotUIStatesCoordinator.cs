using Brisko.Plenk.Services.Common;
using Lexaloo.Common.States;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using static Lexaloo.Board.GameboardUIState;

namespace Lexaloo.Board;

/// <summary>
/// A board on which the opponent's moves are found on this device. He takes his time, the back end has to count the result,
/// and whoever has no moves left may get another one. Each such mode says what differs.
/// </summary>
public abstract class BotUIStatesCoordinator(GameboardContext context, BotBoardTools tools)
    : GameboardUIStateCoordinator(context),
        IBotUIStatesCoordinator
{
    private readonly Observable<bool> _isWaitingForAnswer = new(false);
    private DialogController? _verdict;
    private double _timerBegin;

    public int TimerSeconds { get; private set; }

    public float TimerProgress => Math.Clamp((float)(Clock.Now - _timerBegin) / TimerSeconds, 0, 1);

    protected GameModel Game => (GameModel)Simulation.Game;

    /// <summary>While the back end counts the result.</summary>
    protected abstract GameboardUIState FinishingState { get; }

    protected abstract BotPace Pace { get; }

    /// <summary>The player has no moves left, and can have another one.</summary>
    protected abstract bool OffersMove { get; }

    public BotBoardTools Tools => tools;

    /// <summary>The player has accepted or refused another move, and the back end doesn't know yet.</summary>
    internal IReadOnlyObservable<bool> IsWaitingForAnswer => _isWaitingForAnswer;

    internal int LooksBeforeFetch => Pace.LooksBeforeFetch;

    private bool IsOpponentsTurn => Simulation.SimulationState == SimulationState.OpponentsTurn;

    /// <summary>The opponent hasn't moved yet. What he has played may wait until the player sees the board.</summary>
    internal bool IsAnswerDue => IsOpponentsTurn && !Game.IsLocalPlayersTurn;

    /// <summary>The opponent has moved, but the back end hasn't heard of it: the game can't go on before that.</summary>
    private bool HasUnsentAnswer => Game.GetNextPendingMove() is { UserId: var mover } && mover == Game.Opponent?.HqxId;

    /// <summary>Everything that was played is at the back end.</summary>
    internal bool IsOpponentsMoveReceived => Simulation.IsLocalPlayersTurn && !Game.HasPendingActions();

    /// <summary>After every so many turns of the player, and where it is wanted after the one that wins.</summary>
    protected internal override bool IsAdDue
    {
        get
        {
            var rules = tools.Experiments.GetOptimization(ExvoOptimizations.SoloSeriesAds);
            var turns = rules?.GetOrDefaultVariable("ad_after_x_user_moves", 1) ?? 1;
            return turns == 0
                || MoveUtils.GetLocalPlayerTurnCount(Simulation) % turns == 0
                || Simulation is { IsGameOver: true }
                    && Simulation.WinningPlayerIndex == Simulation.LocalPlayerIndex
                    && rules.IsOn("show_ad_on_win_turn");
        }
    }

    /// <summary>The player looks at something else. On a wide tablet there is room for both.</summary>
    internal bool IsCovered =>
        SidePane.Exists ? tools.Dialogs.IsShowingOverlayDialog.Value : tools.Dialogs.DialogStack.OpenDialogs().Any();

    /// <summary>Has the player's answer sent. Unless it is taken, the player is told, and asked again.</summary>
    protected async Task<Verdict> AnswerOffer(Func<Task<Verdict>> send)
    {
        var verdict = Verdict.Refused;
        _isWaitingForAnswer.Value = true;
        try
        {
            // Without the last move the back end knows of no offer.
            if (await tools.Moves.SendPendingActions(Game))
                verdict = await send();
        }
        finally
        {
            _isWaitingForAnswer.Value = false;
        }
        // Without a connection the offer itself says so.
        if (tools.IsOnline.Value)
            _verdict = tools.Dialogs.SpawnVerdictDialog(verdict, refused: "SoloChallengeMoveErrorDialog");
        return verdict;
    }

    /// <summary>The same for another move that costs something.</summary>
    protected async Task<Verdict> AcceptOffer(EconomyManager economy, Price price, Func<Task<Verdict>> send)
    {
        // The offer comes again, and the store lies above it.
        var verdict = await AnswerOffer(() => economy.Pay(price with { ShowMore = static () => { } }, send));
        if (verdict == Verdict.Explained)
            economy.ShowMore(price);
        return verdict;
    }

    /// <summary>Finds a move for the opponent, and has it sent.</summary>
    protected internal abstract Task PlayOpponentsTurn();

    /// <summary>The back end has counted the game.</summary>
    protected internal abstract bool IsResultCounted();

    protected internal abstract Task FetchResult();

    /// <param name="looks">How often the result was looked for in vain.</param>
    protected internal virtual void OnResultMissing(int looks) { }

    /// <summary>What the player sees once the result is counted.</summary>
    protected internal abstract Task<GameboardUIState> FindStateAfterResult();

    protected internal abstract DialogController? OpenOffer();

    /// <returns>None while the player may act.</returns>
    protected internal virtual GameboardUIState? FindNextState() =>
        Simulation.ShouldShowEndOfGameDialog() ? FinishingState
        : !IsOpponentsTurn && !HasUnsentAnswer ? null
        : IsOpponentsTurn && OffersMove ? DesperateBuy
        : tools.IsOnline.Value ? Thinking
        : ThinkingOffline;

    internal void ChooseThinkingTime() => TimerSeconds = tools.Chance.Next(Pace.LeastSeconds, Pace.MostSeconds);

    internal Task WaitForTimer()
    {
        _timerBegin = Clock.Now;
        return tools.Delays.Delay(TimeSpan.FromSeconds(TimerSeconds));
    }

    internal Task WaitForResult() => tools.Delays.Delay(TimeSpan.FromSeconds(Pace.ResultSeconds ?? TimerSeconds));

    internal Task SendMoves() => tools.Moves.SendPendingActions(Game);

    /// <summary>Nothing can be played, and the only way leads to the games.</summary>
    internal DialogController? ShowOfflineDialog(string id)
    {
        // This dialog explains why there was no answer.
        _verdict?.Close();
        return tools.Dialogs.SpawnStandardDialog(id, () =>
        {
            tools.Dialogs.ForceCloseAllDialogs();
            tools.Navigation.NavigateTo(NavigationRoute.Games);
        });
    }

    protected override StateMachine<GameboardUIState> CreateStateMachine()
    {
        var machine = base.CreateStateMachine();
        foreach (
            var handler in (StateHandlerBase<GameboardUIState>[])
                [
                    new BotIdleState(this),
                    new BotThinkingState(this),
                    new BotOfflineState(this, ThinkingOffline, "SoloSeriesOfflineDialog"),
                    new BotGameFinishingState(this, FinishingState),
                    new BotOfflineState(this, GameFinishingOffline, "SoloSeriesOfflineDialog"),
                    new BotOfferState(this),
                    new BotAnswerState(this),
                ]
        )
            machine.RegisterStateHandler(LeftWithTheBoard(handler));
        machine.RegisterStateHandler(new BotShowingAdState(this));
        return machine;
    }
}
