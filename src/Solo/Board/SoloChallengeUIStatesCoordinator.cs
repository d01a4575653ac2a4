using Lexaloo.Common.Conditions;
using Lexaloo.Common.States;

namespace Lexaloo.Solo;

/// <summary>The board of a solo game: five moves against an opponent of a ladder.</summary>
public sealed class SoloChallengeUIStatesCoordinator(
    GameboardState gameboardState,
    MultiToggler<GameboardEntryDisabler> transitionDisabler,
    Func<DialogController?> openEndOfGame,
    IGamesManager gamesManager,
    IAdsManager? adsManager,
    ISoundSystem? sounds,
    BotBoardTools tools,
    SoloChallengeManager solo,
    SoloChallengeOpponent opponent,
    ChallengesManager challenges
) : BotUIStatesCoordinator(gameboardState, transitionDisabler, openEndOfGame, gamesManager, adsManager, sounds, tools)
{
    private const int LooksBeforeFetch = 3;

    private static readonly ChallengeType[] OwnChallenges =
    [
        ChallengeType.SoloSeriesSequence,
        ChallengeType.SoloSeries,
    ];

    protected override GameboardUIState FinishingState => GameboardUIState.SoloSeriesGameFinishing;

    protected override BotPace Pace =>
        new(solo.MinBotThinkingTime, solo.MaxBotThinkingTime, ResultSeconds: null, LooksBeforeFetch);

    protected override bool OffersMove => solo.ShouldShowDesperateBuy(Simulation);

    protected override Task PlayOpponentsTurn() => opponent.PlayTurn(Game);

    protected override bool IsResultCounted() => solo.IsGameOverOnHqx(Game);

    protected override async Task FetchResult()
    {
        if (!Game.IsGameOver)
            await GamesManager!.ResyncGame(Game.Id!.Value);
        await challenges.FetchClassicChallengesByType(
            ChallengePollType.SoloChallengeHubletDisconnectUpdate,
            OwnChallenges,
            shouldPrune: false,
            force: true
        );
    }

    /// <summary>Whoever hasn't won has no stars.</summary>
    protected override Task<GameboardUIState> FindStateAfterResult() =>
        Task.FromResult(Game.IsLocalPlayerWinner ? GameboardUIState.EndOfGame : GameboardUIState.AnimatingMasteryBar);

    protected override DialogController? OpenOffer() => null;

    protected override StateMachine<GameboardUIState> CreateStateMachine()
    {
        var machine = base.CreateStateMachine();
        machine.RegisterStateHandler(LeftWithTheBoard(new AnimatingMasteryBarState(Tools.Delays)));
        return machine;
    }
}
