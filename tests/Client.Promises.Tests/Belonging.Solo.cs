using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Solo;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

internal sealed partial record Belonging
{
    /// <summary>The first one of a ladder begins by itself.</summary>
    public static readonly Belonging FurtherSoloGames = new(
        "further solo games",
        static root =>
            root.GamesManager.AllGames.Count(static game => game is { IsSoloSeries: true, GameData.GoalIndex: > 0 }),
        static (call, player) =>
            call.Data.Number($"select count(*) from solo_games where player = {player.Value} and goal > 0") ?? 0
    );

    /// <summary>In solo games.</summary>
    public static readonly Belonging FurtherMoves = new(
        "further moves",
        static root => root.GamesManager.AllGames.Sum(static game => game.GameData.NumOfDesperateBuyUses ?? 0),
        CountPayments
    );

    /// <summary>For stars. What was opened counts too.</summary>
    public static readonly Belonging SoloPrizes = new(
        "solo prizes",
        static root => root.MysteryBoxManager.GetUnclaimedMysteryBoxes(ClaimType.SoloSeriesSequenceChallenge).Count(),
        static (call, player) =>
            call.Data.Number(
                $"select count(*) from claimables where player = {player.Value} and source like 'solo % stars %'"
            ) ?? 0
    );

    /// <summary>On the ladder of every second week.</summary>
    public static readonly Belonging Runs = new(
        "runs",
        static root => root.LegendaryLadderManager is { HasBegun: true, IsRunComplete: false } ? 1 : 0,
        static (call, player) =>
            call.Data.Number($"select count(*) from ladder_runs where player = {player.Value} and not is_over") ?? 0
    );

    /// <summary>In the game on that ladder, where alone they help.</summary>
    public static readonly Belonging Powers = new(
        "powers",
        static root => CountPowers(root.LegendaryLadderManager.GetActiveGame()?.GameData),
        static (call, player) =>
            call.Data.Number(
                $"select max(game) from ladder_levels join ladder_runs on id = run where player = {player.Value}"
            )
                is { } game
            && call.Feature<GameStore>().Find(call, game) is { IsOver: false } running
                ? CountPowers(running.Data)
                : 0
    );

    /// <summary>What was opened counts too.</summary>
    public static readonly Belonging LadderPrizes = new(
        "prizes of the ladder",
        static root => root.LegendaryLadderManager.UserGoalData?.MysteryBoxesGranted.Count ?? 0,
        static (call, player) =>
            call.Data.Number(
                $"select count(*) from claimables where player = {player.Value} and source like 'ladder %'"
            ) ?? 0
    );

    private static int CountPowers(GameDataModel? game) => game?.ExtraRules?.Count(LadderRuns.IsAbility) ?? 0;
}
