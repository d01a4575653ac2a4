using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Simulation;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class StandingsVisitTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_looks_at_them_as_the_week_ends_keeps_the_last_table_until_he_has_read_how()
    {
        _game.BeginFirstGame();
        _game.PlayWord((GameModel)BoardPlay.Board.Simulation.Game);
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Leaderboards);
        Root.LeaderboardsUIManager.Model.HasSeenFTUE = true;
        _game.Until(static () => Root.LeaderboardsManager.CurrentUserLeaderboard is not null);
        _game.Tap("Header/Back");
        _game.UntilHome();
        _game.CloseGreetings();
        _game.Tap("StandingsHomeTab");
        _game.Until(() => _game.Stage.Has("StandingsPanel/Table"));
        _game.GoTo(DateTimeOffset.FromUnixTimeSeconds(Root.LeaderboardsManager.CurrentLeaderboard!.EndTime - 2));
        _game.Until(() =>
        {
            Assert.False(_game.Stage.HasText("A new week"));
            return _game.Stage.CanTap("LeaderboardResult/Continue");
        });
        _game.Tap("LeaderboardResult/Continue");
        _game.Until(() => _game.Stage.Has("RewardsDialog"));
        _game.Until(() =>
        {
            if (_game.Stage.Has("RewardsDialog"))
                _game.Back();
            return _game.Stage.HasText("A new week");
        });
    }

    [Fact]
    public async Task Who_came_to_his_board_from_the_standings_reads_how_the_week_has_ended_once_he_is_back_there()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Leaderboards);
        Root.LeaderboardsUIManager.Model.HasSeenFTUE = true;
        var creating = Root.GamesManager.CreateStandardGame(
            new HqxId(1001),
            GameCreateType.DiscoverBeginner,
            GameType.Classic
        );
        _game.Until(() => creating.IsCompleted);
        _game.Tap("StandingsHomeTab");
        _game.Tap("Notice/Go");
        _game.Until(static () => BoardPlay.IsRackLaid);
        _game.Settle();
        _game.PlayWord((await creating)!);
        _game.Until(static () => Root.LeaderboardsManager.CurrentUserLeaderboard is not null);

        _game.GoTo(DateTimeOffset.FromUnixTimeSeconds(Root.LeaderboardsManager.CurrentLeaderboard!.EndTime + 5));
        _game.Until(static () => Root.LeaderboardsManager.PreviousLeaderboard is not null);
        _game.Settle();
        Assert.False(_game.Stage.Has("LeaderboardResult"));

        _game.Tap("Header/Back");
        _game.UntilHome();
        Assert.Equal("1", _game.Stage.Text("StandingsHomeTab/Signs/Badge/Number/Count"));
        _game.CloseGreetings();
        _game.Tap("StandingsHomeTab");
        _game.Until(() => _game.Stage.Has("LeaderboardResult"));
    }
}
