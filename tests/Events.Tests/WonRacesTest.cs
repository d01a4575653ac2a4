using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class WonRacesTest : IDisposable
{
    private readonly TestApp _app = new(static table =>
        table
            .AddAllBelowFeatures()
            .AddLeaderboards()
            .AddFeaturesBeside<GameUIManager>()
            .AddFeaturesBeside<StoreUIManager>()
            .AddFeaturesBeside<GuildsManager>()
            .AddFeaturesBeside<DoziRodoUIManager>()
    );

    public void Dispose() => _app.Dispose();

    [Theory]
    [InlineData(1, 3, "for a smaller box. Boxes left: 2", true)]
    [InlineData(3, 3, "Nobody is left to beat. New races come every second week.", false)]
    [InlineData(3, 0, "for a smaller box.", true)]
    public void Whoever_has_won_all_races_reads_what_is_left_to_win(int wins, int most, string news, bool goesOn)
    {
        var race = _app.Get<DoziRodoManager>();
        _ = (_app.Get<DoziRodoUIManager>(), _app.Get<ExternalAssetManager>());
        _app.Clock.Advance(new DateTimeOffset(2026, 1, 5, 12, 0, 0, TimeSpan.Zero) - _app.Clock.GetUtcNow());
        _app.Play();
        _app.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.DoziRodo);
        _app.Until(() => race.IsChallengeActive);
        var goal = race.UserGoalData!;
        (goal.FinalTierWinsCompleted, goal.FinalTierRepeatMaxWinCount) = (wins, most);
        goal.Tier = 2;
        goal.Leaderboard = new()
        {
            Id = 7,
            Tier = 2,
            Status = new(DoziRodoLeaderboardStatus.Won),
        };

        _app.Get<DialogManager>().SpawnDialogWithData<DoziRodoLeaderboardScreenViewModel>("test");
        _app.Run(1);
        Assert.Equal("All three races won", _app.Stage.Text("What"));
        Assert.EndsWith(news, _app.Stage.Text("How"), StringComparison.Ordinal);
        _app.Get<DialogManager>().DialogStack.OnBackButton();
        _app.Run(1);
        Assert.False(_app.Get<DialogManager>().HasDialogs);
        Assert.Equal(goesOn, race.ShouldShowEventCard);
    }
}
