using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests.Clubs;

/// <summary>Stars on the long solo ladder win trophies for the club at some numbers of them.</summary>
public sealed class StarTrophiesTest()
    : ClubsTest(
        static table =>
            table
                .AddFeaturesBeside<UserViewModel>()
                .AddFeaturesBeside<GameboardViewModel>()
                .AddThemes()
                .AddStore()
                .Add(static _ => new Ladder()),
        static app => app.Get<Ladder>()
    )
{
    private GuildsTrophyMomentUIManager Moments => App.Get<GuildsTrophyMomentUIManager>();

    private TrophyWalletHudViewModel? Flight =>
        App.Get<DialogManager>().DialogStack.TopDialog.Value?.ViewModel as TrophyWalletHudViewModel;

    [Fact]
    public void Each_number_counts_once_and_the_trophies_fly_when_the_ladder_is_seen()
    {
        var boards = Win();
        var flight = Moments.ShowCumulativeMasteryStarsTrophyMomentIfNeededAsync(12);
        App.Until(() => Flight?.SourceText == "Stars on the ladder: 10");
        Wait(flight);
        Assert.Equal(0, boards.UnacknowledgedTrophyCount);
        Assert.True(Moments.ShowCumulativeMasteryStarsTrophyMomentIfNeededAsync(13).IsCompleted);
    }

    [Fact]
    public void Those_of_which_the_club_has_told_do_not_fly_on_the_ladder()
    {
        var boards = Win();
        Assert.Equal(20, boards.UnacknowledgedTrophyCount);
        App.Get<DialogManager>().SpawnDialogWithData<TrophySummaryOverlayViewModel>();
        App.Run(1);
        Assert.True(Moments.ShowCumulativeMasteryStarsTrophyMomentIfNeededAsync(Ladder.Stars).IsCompleted);
        Assert.Equal(0, boards.UnacknowledgedTrophyCount);
    }

    [Fact]
    public void Those_of_somebody_without_a_club_win_nothing_also_later()
    {
        App.Until(() =>
            App.Get<GuildsLeaderboardManager>().TrophySources.SoloChallengeGameCumulativeMasteryStars is not null
        );
        Wait(Moments.ShowCumulativeMasteryStarsTrophyMomentIfNeededAsync(12));
        Found("Anteaters");
        App.Run(1);
        Assert.True(Moments.ShowCumulativeMasteryStarsTrophyMomentIfNeededAsync(13).IsCompleted);
        Assert.Null(Flight);
    }

    [Fact]
    public void They_fly_to_what_the_club_had_before()
    {
        Win();
        App.Backend.Do(call => BackendClubs.AddTrophies(call, Self, "a word", 10));
        Moments.ShowTrophyMomentAsync(TrophySourcesType.TrophySourceOneWord, 10);
        App.Until(() => Flight is not null);
        Assert.Equal(20, Flight!.DisplayedTrophyCount);
    }

    private GuildsLeaderboardManager Win()
    {
        Found("Anteaters");
        var boards = App.Get<GuildsLeaderboardManager>();
        App.Until(() => boards.TrophySources.SoloChallengeGameCumulativeMasteryStars is not null);
        App.Get<GuildsLeaderboardUIManager>().MarkGuildLeaderboardTrophyMomentFtueSeen();
        App.Backend.Do(call =>
        {
            var ladder = SoloCalendar.Find(call, call.Now, call.Now).First(static one => !one.Theme.IsFlash);
            foreach (var (before, after) in new[] { (0, 3), (8, 11), (11, 11), (11, Ladder.Stars) })
                call.Tell(new SoloGameCounted(Self, ladder, before, after, call.Now));
        });
        boards.Fetch(force: true);
        App.Until(() => boards.CurrentMemberGuildLeaderboardScore == 20);
        return boards;
    }

    private sealed class Ladder : InjectableBase, IGuildsTrophyFeature
    {
        public const int Stars = 12;

        public Ladder() => Init();

        public IEnumerable<GuildsTrophySource> TrophySources => [];

        public int? MasteryStars => Stars;
    }
}
