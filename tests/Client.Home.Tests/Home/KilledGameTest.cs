using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>The game ends without a warning while something stands there. Whatever was to come behind it isn't lost.</summary>
public sealed class KilledGameTest : IDisposable
{
    private const string AllYours = "All yours";

    private readonly TestGame _game = new(
        time: Seasons.StartOf(new(2026, 3, 2, 12, 0, 0, TimeSpan.Zero)).AddDays(4).AddHours(12)
    );

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    /// <param name="feature">That the player knows.</param>
    /// <param name="way">To the page.</param>
    /// <param name="page">A text on it.</param>
    /// <param name="wayBack">After the next start; nothing for what comes by itself.</param>
    [Theory]
    [InlineData(
        MilestoneFeatureNames.Leaderboards,
        new[] { "StandingsHomeTab", "FTUEDialog/Continue" },
        "You’ve won a box!",
        new[] { "StandingsHomeTab", "LeaderboardResult/Continue" }
    )]
    [InlineData(
        MilestoneFeatureNames.Leaderboards,
        new[] { "StandingsHomeTab", "FTUEDialog/Continue", "LeaderboardResult/Continue" },
        "For you!",
        new string[0]
    )]
    [InlineData(
        MilestoneFeatureNames.RewardsPass,
        new[] { "SeasonAlert", "PrizesTab", "ClaimAll" },
        AllYours,
        new string[0]
    )]
    [InlineData(MilestoneFeatureNames.DailyLoginCalendarV2, new[] { "Week/Claim" }, AllYours, new string[0])]
    public void What_the_player_has_won_shows_at_the_next_start(
        MilestoneFeatureNames feature,
        string[] way,
        string page,
        string[] wayBack
    )
    {
        Prepare(feature);
        foreach (var name in way)
            _game.Tap(name);
        _game.Until(() => _game.Stage.HasText(page));
        _game.Settle();
        _game.Stage.Run(1);
        _game.Kill(static _ => true);

        _game.Open();
        foreach (var name in wayBack)
            _game.Tap(name);
        _game.Until(() => _game.Stage.HasText(AllYours));
        _game.Stage.Run(1);
        _game.Kill(static _ => true);

        // Once he has seen it, it is over.
        _game.Open();
        _game.UntilHome();
        _game.Stage.Run(5);
        Assert.False(_game.Stage.HasText(AllYours));
    }

    /// <summary>
    /// A player has made a word last week, has keys for two levels of the season, and has taken the gifts of four days.
    /// </summary>
    private void Prepare(MilestoneFeatureNames feature)
    {
        _game.BeginFirstGame();
        _game.PlayWord((GameModel)BoardPlay.Board.Simulation.Game);
        var player = Root.UserManager.CurrentUserId;
        Root.SeasonNewsUIManager.MarkSeasonStarted();
        Root.FeatureProgressionManager.OverrideUnlockFeature(feature);
        _game.Until(() => Root.FeatureProgressionManager.IsFeatureUnlocked(feature));
        _game.Until(static () => !Root.RemoteStorageManager.HasSomethingToSend);
        _game.Close();
        _game.Clock.Jump(TimeSpan.FromDays(7));
        _game
            .Backend.Do(call =>
            {
                call.Feature<Wallet>().Give(call, player, "goal_keys_80", "gift");
                var today = GameDay.Of(call.Now);
                call.Data.Run(
                    $"insert into login_weeks values ({player.Value}, {today.AddDays(-4).ToUnixTimeSeconds()})"
                );
                for (var day = 1; day <= 4; day++)
                    call.Data.Run(
                        $"insert into login_gifts values ({player.Value}, {today.AddDays(-day).ToUnixTimeSeconds()}, {new byte[0]})"
                    );
            })
            .Finish();
        _game.Open();
        _game.UntilHome();
    }
}
