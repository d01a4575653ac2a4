using Brisko.Plenk.Services.Common;
using Lexaloo.Common.States;
using Lexaloo.Common.Time;

namespace Lexaloo.Solo;

/// <summary>The board of a solo game: five moves against an opponent of a ladder.</summary>
public sealed class SoloChallengeUIStatesCoordinator(
    GameboardContext context,
    BotBoardTools tools,
    SoloChallengeManager solo,
    SoloChallengeOpponent opponent,
    ChallengesManager challenges,
    EconomyManager economy,
    StreakBoost streak
) : BotUIStatesCoordinator(context, tools)
{
    private const int LooksBeforeFetch = 3;
    private const int CountedTries = 2;

    private static readonly ChallengeType[] OwnChallenges =
    [
        ChallengeType.SoloSeriesSequence,
        ChallengeType.SoloSeries,
    ];

    private bool _hasHadStreak;
    private long _thinkingSince;
    private int _tries;

    protected override GameboardUIState FinishingState => GameboardUIState.SoloSeriesGameFinishing;

    protected override BotPace Pace =>
        new(solo.MinBotThinkingTime, solo.MaxBotThinkingTime, ResultSeconds: null, LooksBeforeFetch);

    protected override bool OffersMove => solo.ShouldShowDesperateBuy(Simulation);

    protected override async Task PlayOpponentsTurn()
    {
        var game = Game;
        if (++_tries <= CountedTries)
            SoloChallengeTaxonomy.TrackRetryBotMoveView(game, TimerSeconds, _tries);
        if (await opponent.PlayTurn(game))
            SoloChallengeTaxonomy.TrackCascBotMoveFromThinkingRetry(game);
    }

    protected override bool IsResultCounted() => solo.IsGameOverOnHqx(Game);

    protected override async Task FetchResult()
    {
        // The result leads to what was won, and comes with the ladders.
        await Task.WhenAll(
            Game.IsGameOver ? Task.CompletedTask : GamesManager!.ResyncGame(Game.Id!.Value),
            economy.FetchCurrentUserInventory()
        );
        await FetchLadders();
    }

    protected override void OnResultMissing(int looks) =>
        SoloChallengeTaxonomy.TrackRetryProcessingView(Game, TimerSeconds, looks);

    /// <summary>Whoever hasn't won has no stars.</summary>
    protected override Task<GameboardUIState> FindStateAfterResult()
    {
        if (solo.GetSoloChallengeSequenceForGame(Game)?.SequenceChallengeModel is { } model)
            model.IsStreakNewlyBroken =
                model is { StreakRevampCurrentStreakLevel: 0, StreakLevelBeforeCurrentGame: > 0 };
        return Task.FromResult(
            Game.IsLocalPlayerWinner ? GameboardUIState.EndOfGame : GameboardUIState.AnimatingMasteryBar
        );
    }

    protected override DialogController? OpenOffer() =>
        Tools.Dialogs.SpawnDialogByNameWithData(
            solo.DesperateBuyDialogExperimentModel?.DialogsV2Enabled == true
                ? "SoloChallengeDesperateBuyVariable"
                : "SoloChallengeDesperateBuy",
            bypassShowAnimation: false,
            Game,
            this
        );

    protected override GameboardUIState? FindNextState() =>
        !_hasHadStreak && StreakBoost.IsDue(Simulation)
            ? GameboardUIState.AnimatingSoloSeriesStreak
            : base.FindNextState();

    /// <summary>Once, whatever becomes of it: without a connection there may be none.</summary>
    public void GiveStreakBoost()
    {
        _hasHadStreak = true;
        if (!Game.HasPendingMove)
            streak.Give(GameboardState);
    }

    /// <summary>Pays for another move, and the opponent passes. If it can't be had, the player is told and asked again.</summary>
    public async Task<Verdict> BuyMove(int cost, DesperateBuyUseType type = DesperateBuyUseType.Regular)
    {
        var game = Game;
        var price = new Price(cost, "desperate_buy");
        var verdict = await AcceptOffer(economy, price, () => solo.AcceptDesperateBuy(game, type, cost));
        // The ladder knows when a scene pays for the next one.
        if (verdict == Verdict.Taken)
            await Task.WhenAll(economy.FetchCurrentUserInventory(), FetchLadders());
        return verdict;
    }

    /// <summary>Ends the game as it stands.</summary>
    public Task RefuseMove()
    {
        var game = Game;
        return AnswerOffer(() => solo.RejectDesperateBuy(game));
    }

    protected override void OnStateChanged(StateChangedEventArgs<GameboardUIState> change)
    {
        // Whoever leaves doesn't see how long it takes.
        if (change is { FromState: GameboardUIState.Thinking, ToState: not GameboardUIState.Inactive })
            SoloChallengeTaxonomy.TrackThinkingStateTime(Game, TimeUtils.ServerUnix() - _thinkingSince);
        if (change.ToState == GameboardUIState.Thinking)
        {
            _tries = 0;
            SoloChallengeTaxonomy.TrackThinkingStateTime(Game, _thinkingSince = TimeUtils.ServerUnix());
        }
        if (change.ToState != GameboardUIState.EndOfGame)
            return;
        SoloChallengeTaxonomy.TrackGameCompletion(Simulation);
        if (solo.IsStreakEnabled)
            SoloChallengeTaxonomy.TrackStreaksGameCompletion(Simulation, StreakBoost.CountPlayed(Simulation));
    }

    private Task FetchLadders() =>
        challenges.FetchClassicChallengesByType(
            ChallengePollType.SoloChallengeHubletDisconnectUpdate,
            OwnChallenges,
            shouldPrune: false,
            force: true
        );

    protected override StateMachine<GameboardUIState> CreateStateMachine()
    {
        var machine = base.CreateStateMachine();
        machine.RegisterStateHandler(LeftWithTheBoard(new AnimatingMasteryBarState(Tools.Delays)));
        machine.RegisterStateHandler(LeftWithTheBoard(new AnimatingSoloSeriesStreakState(this)));
        return machine;
    }
}
