using Lexaloo.App;
using Lexaloo.Clubs;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>A member goes through his club's screens while the connection is gone, and again once it is back.</summary>
public sealed class ClubsWithoutConnectionTest : IDisposable
{
    private readonly RecordedLog _expected = new();
    private readonly TestGame _game = new();
    private readonly BadLine _line;

    public ClubsWithoutConnectionTest() =>
        _line = Task.Run(() => BadLine.Start(() => _game.Backend.Address, seed: 3)).GetAwaiter().GetResult();

    private static DialogManager Dialogs => ModelRoot.Instance!.DialogManager;

    public void Dispose()
    {
        _game.Dispose();
        Task.Run(async () => await _line.DisposeAsync()).GetAwaiter().GetResult();
        _expected.Dispose();
    }

    [Fact(Explicit = true)]
    public void Each_screen_can_be_left_and_none_waits_for_ever()
    {
        (_line.Badness, _game.Address) = (0, _line.Address);
        var club = _game.OpenWithClub("Bees", "We sting", GuildInviteStatus.Closed);
        var ben = _game.NewMember(club, "Ben");
        var guilds = ModelRoot.Instance!.GuildsManager;
        _game.Until(() => guilds.GetGuildMembers(guilds.CurrentGuild).Count == 2);
        var member = guilds.GetGuildMembers(guilds.CurrentGuild).Single(one => one.HqxId == ben);
        Func<DialogController?>[] screens =
        [
            () => Dialogs.SpawnDialogWithData<GuildPreviewViewModel>(new BasicNavigationRouteParameters()),
            () =>
                Dialogs.SpawnDialogWithData<GuildPreviewViewModel>(
                    new ClubsNavigationRouteParameters { GuildId = new(1) }
                ),
            () => Dialogs.SpawnDialogWithData<GuildsOthersViewModel>(),
            () => Dialogs.SpawnDialogWithData<GuildsReportScreenViewModel>(guilds.CurrentGuild),
            () => Dialogs.SpawnDialogWithData<GuildsProfileEditViewModel>(),
            () => Dialogs.SpawnDialogWithData<GuildsInviteScreenViewModel>(),
            () => Dialogs.SpawnDialogWithData<GuildsMemberContextMenuViewModel>(member),
            () => Dialogs.SpawnDialogWithData<GuildsLeagueRewardsScreenViewModel>(),
            () => Dialogs.SpawnDialogWithData<GuildsTrophySourceScreenViewModel>(),
            () => Dialogs.SpawnDialogWithData<OneWordLeaderboardScreenViewModel>(true),
            () => Dialogs.SpawnDialogWithData<GuildsDailyPuzzleScreenViewModel>(),
            () => Dialogs.SpawnDialogWithData<GuildsDailyPuzzleWeeklyStreakDialogViewModel>(),
        ];
        foreach (var badness in new[] { 1, 0 })
        {
            _line.Badness = badness;
            foreach (var (index, open) in screens.Index())
            {
                // In the middle of what it asks for, and when that has failed or come.
                foreach (var patience in new[] { 0.3f, 40 })
                {
                    var screen = open();
                    Assert.True(screen is not null, $"Screen {index} doesn't open.");
                    _game.Stage.Run(patience);
                    if (patience > 1)
                        _game.Until(() => !_game.Stage.Has("Spinner"));
                    screen.Close();
                    Dialogs.CloseAllEligibleDialogs(animateOut: false);
                    _game.Until(() => screen.WhenClosed.IsCompleted);
                }
            }
            foreach (var tab in new[] { "Members", "League", "Store", "Chat" })
            {
                ModelRoot.Instance!.GuildsUIManager.SelectedTab.Value =
                    tab == "League" ? GuildsMainTab.Leaderboard : Enum.Parse<GuildsMainTab>(tab);
                _game.Stage.Run(2);
            }
        }
    }
}
