using Brisko.Plenk.Services.Common;
using Lexaloo.Simulation;

namespace Lexaloo.Solo;

// The games of a run, and one more move in them.
public sealed partial class LegendaryLadderManager
{
    /// <summary>In coins, for the next one in the game; none when there are no more.</summary>
    public int? GetDesperateBuyCost(GameModel game)
    {
        if (!IsDesperateBuyAvailable(game))
            return null;
        return UserGoalData is { FreeDesperateBuysRemaining: > 0 }
            ? 0
            : UserGoalData?.DesperateBuyCoinCosts.ElementAtOrDefault(
                game.GameData.LegendaryLadderChallengeExtraData!.PaidDesperateBuysUsed
            );
    }

    public static bool IsDesperateBuyAvailable(GameModel game) =>
        game.GameData.LegendaryLadderChallengeExtraData is { MaxDesperateBuysAllowed: var most }
        && (game.GameData.NumOfDesperateBuyUses ?? 0) < most;

    /// <summary>The player has no moves left, and hasn't reached the target.</summary>
    public static bool ShouldShowDesperateBuy(GameSimulation simulation) =>
        simulation is { Game: GameModel game, GameOverReason: GameOverReason.None }
        && IsDesperateBuyAvailable(game)
        && simulation.GetRemainingMoveCount() == 0
        && !IsTargetReached(simulation);

    public static bool IsTargetReached(GameSimulation simulation) =>
        simulation is { Game: GameModel { GameData.LegendaryLadderChallengeExtraData.TargetScore: var target } }
        && simulation.LocalPlayerScore >= target;

    /// <summary>
    /// Begins the game of a level, or goes on with the one that another device has begun. Board, opponent and rules are the
    /// back end's.
    /// </summary>
    /// <returns>None when there is none.</returns>
    public async Task<GameModel?> CreateGame(int index)
    {
        if (GetActiveGame() is { } running)
            return running;
        if (!IsChallengeActive || ChallengeModel?.GetChallengeConfigData()?.Config is not { BotId: var opponent })
            return null;
        try
        {
            return await _games.CreateGame(
                new()
                {
                    CreateType = GameUtils.GetHqxCreateType(GameCreateType.LegendaryLadder, GameType.LegendaryLadder),
                    OpponentId = new HqxId(opponent),
                    SwapCreator = true,
                    Game = new(
                        new()
                        {
                            GameLang = new(_games.StandardLanguage(null)),
                            ChallengeId = ChallengeId,
                            GoalIndex = index,
                        }
                    ),
                },
                WishFor(index)
            );
        }
        catch (Exception e)
        {
            Log<LegendaryLadderManager>.Error(e, "Failed to create game {0}", index);
            if (e is CreateGameException)
                await _games.FetchGames(GamePollSubType.PullToRefresh, forceRefresh: true);
            return GetActiveGame();
        }
    }

    /// <summary>There is no answer yet to the next game.</summary>
    public bool IsGameOnItsWay => _games.IsOnItsWay(WishFor(GetGoalIndex()));

    /// <summary>The last game may be over here, but not be counted yet. A run may have begun whose answer was lost.</summary>
    public async Task CatchUp()
    {
        if (_lacksRun || GetMostRecentGameOverGame() is { } last && !IsGameOverOnHqx(last))
            _lacksRun = !await FetchChallengeForUpdate();
    }

    public Task<Verdict> DesperateBuy(GameModel game, int cost) =>
        _games.AcceptMoveOffer(game, game.CreateGameDataForLegendaryLadderDesperateBuy(cost));

    public Task<Verdict> RejectDesperateBuy(GameModel game) => _games.RejectMoveOffer(game);

    private NewGame WishFor(int index) =>
        new(
            new HqxId(ChallengeModel?.GetChallengeConfigData()?.Config?.BotId ?? 0),
            GameType.LegendaryLadder,
            ChallengeId,
            index
        );

    private GameModel? GetMostRecentGameOverGame() =>
        _games
            .Games.Where(static game => game is { IsLegendaryLadder: true, IsGameOver: true })
            .MaxBy(static game => (game.CreatedAtTimestamp, game.Id));
}
