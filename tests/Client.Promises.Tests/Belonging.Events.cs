using Lexaloo.Events;
using Lexaloo.Game;

namespace Lexaloo.Tests;

internal sealed partial record Belonging
{
    /// <summary>In the tower. Who was caught there is in none until he is rescued.</summary>
    public static readonly Belonging Climbs = new(
        "climbs",
        static root => root.DedidAdozavManager is { IsClimbing: true, UserGoalData.IsBust: false } ? 1 : 0,
        static (call, player) =>
            call.Data.Number($"select count(*) from climbs where player = {player.Value} and state = 0") ?? 0
    );

    public static readonly Belonging TowerFloors = new(
        "floors of the tower",
        static root => Math.Max(0, (root.DedidAdozavManager.UserGoalData?.CurrentLevel ?? 0) - 1),
        static (call, player) =>
            call.Data.Number($"select sum(level - 1) from climbs where player = {player.Value} and state < 2") ?? 0
    );

    public static readonly Belonging Races = new(
        "races",
        static root => root.DoziRodoManager.CurrentRaceStatus == RaceStatus.InProgress ? 1 : 0,
        static (call, player) => call.Data.Number($"select count(*) from racers where player = {player.Value}") ?? 0
    );

    /// <summary>There is one a day.</summary>
    public static readonly Belonging MatchesToday = new(
        "matches today",
        static root => root.MOTDManager.IsAvailable ? 0 : 1,
        static (call, player) =>
            call.Data.Number(
                $"""
                select count(*) from day_matches
                where player = {player.Value} and day = {call.Unix / 86400} and game is not null
                """
            ) ?? 0
    );
}
