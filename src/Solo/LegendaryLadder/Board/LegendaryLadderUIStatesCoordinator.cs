using Brisko.Plenk.Services.Common;
using Lexaloo.Common.States;
using static Lexaloo.Board.GameboardUIState;

namespace Lexaloo.Solo;

/// <summary>The board of a game on the ladder. Behind it comes the next level, or what the run has brought.</summary>
public sealed class LegendaryLadderUIStatesCoordinator(
    GameboardContext context,
    BotBoardTools tools,
    LegendaryLadderManager ladder,
    LegendaryLadderUIManager screens,
    LegendaryLadderOpponent opponent,
    EconomyManager economy
) : BotUIStatesCoordinator(context, tools)
{
    private static readonly BotPace OwnPace = new(
        LeastSeconds: 2,
        MostSeconds: 4,
        ResultSeconds: 1,
        LooksBeforeFetch: 3
    );

    protected override GameboardUIState FinishingState => LegendaryLadderGameFinishing;

    protected override BotPace Pace => OwnPace;

    protected override bool OffersMove => LegendaryLadderManager.ShouldShowDesperateBuy(Simulation);

    /// <summary>Pays for another move, and the opponent passes. If it can't be had, the player is told and asked again.</summary>
    public async Task BuyMove(int cost)
    {
        var game = Game;
        var price = LegendaryLadderManager.PriceOf(cost);
        if (await AcceptOffer(economy, price, () => ladder.DesperateBuy(game, cost)) == Verdict.Taken)
            await Task.WhenAll(economy.FetchCurrentUserInventory(), ladder.FetchChallengeForUpdate());
    }

    /// <summary>Ends the game as it stands.</summary>
    public Task RefuseMove()
    {
        var game = Game;
        return AnswerOffer(() => ladder.RejectDesperateBuy(game));
    }

    protected override Task PlayOpponentsTurn() => opponent.PlayTurn(Game);

    protected override bool IsResultCounted() => ladder.IsGameOverOnHqx(Game);

    protected override Task FetchResult() =>
        Task.WhenAll(
            Game.IsGameOver ? Task.CompletedTask : GamesManager!.ResyncGame(Game.Id!.Value),
            ladder.FetchChallengeForUpdate()
        );

    protected override async Task<GameboardUIState> FindStateAfterResult()
    {
        // The event has ended meanwhile, and there is nothing to go on with.
        if (Game.GameData.ChallengeId != ladder.ChallengeId)
        {
            MarkGameOverAsSeen();
            return Idle;
        }
        if (!ladder.IsRunComplete)
            return ladder.GetBonusAbility((Game.GameData.GoalIndex ?? 0) + 1) is null ? EndOfGame : BonusAbility;
        await ladder.CompleteRunAsync();
        return ladder.GetUnclaimedMysteryBoxes().Any() ? Rewards : EndOfRunStats;
    }

    protected override DialogController? OpenOffer() =>
        Tools.Dialogs.SpawnDialogWithData<LegendaryLadderDesperateBuyViewModel>(Game, this);

    protected override StateMachine<GameboardUIState> CreateStateMachine()
    {
        var machine = base.CreateStateMachine();
        machine.RegisterStateHandler(LeftWithTheBoard(new BoardStepState(BonusAbility, ShowBonusAbility)));
        machine.RegisterStateHandler(LeftWithTheBoard(new BoardStepState(Rewards, OpenBoxes)));
        machine.RegisterStateHandler(LeftWithTheBoard(new BoardStepState(EndOfRunStats, ShowRun)));
        return machine;
    }

    private async Task<GameboardUIState> ShowBonusAbility()
    {
        await Tools.Dialogs.SpawnDialogWithData<LegendaryLadderSelectAbilityViewModel>(Game, null).UntilClosed();
        return EndOfGame;
    }

    private async Task<GameboardUIState> OpenBoxes()
    {
        await screens.OpenWaitingBoxes();
        return EndOfRunStats;
    }

    private async Task<GameboardUIState> ShowRun()
    {
        MarkGameOverAsSeen();
        await Tools.Dialogs.SpawnDialogWithData<LegendaryLadderEndOfRunStatsViewModel>(Simulation).UntilClosed();
        return Idle;
    }
}
