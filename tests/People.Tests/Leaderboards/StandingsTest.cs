using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Words;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Leaderboards;

/// <summary>With the game's own back end, which counts the points.</summary>
public sealed class StandingsTest : IDisposable
{
    private static readonly HqxId Hoot = new(1001);

    private TestApp _app = new(static table =>
        table.AddAllBelowFeatures().AddFeaturesBeside<GameboardViewModel>().AddStore().AddLeaderboards()
    );

    private LeaderboardsManager Boards => _app.Get<LeaderboardsManager>();

    private LeaderboardsUIManager Screens => _app.Get<LeaderboardsUIManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_week_ends_with_its_result_which_shows_once()
    {
        Begin();
        Screens.Model.HasSeenFTUE = true;
        Open();
        _app.Until(() => Boards.IsCurrentLeaderboardKnown);
        Assert.Equal(RewardedLeaderboardsStatus.NewWeek, Screens.Status);

        PlayWord();
        _app.Until(() => Boards.CurrentUserLeaderboard is not null);
        _app.Run(0.2);
        var own = Boards.CurrentUserLeaderboard!;
        Assert.Equal($"{own.Score}", _app.Stage.Text($"LeaderboardCell_0{own.Rank + 1}/Face/Points"));

        _app.Skip(TimeSpan.FromSeconds(Boards.CurrentLeaderboard!.TimeLeftInSeconds + 1));
        _app.Run(1.2);
        _app.Until(() => Boards.PreviousLeaderboard is not null);
        _app.Run(1);
        Assert.Equal(RewardedLeaderboardsStatus.NewWeek, Screens.Status);
        _app.Until(() => _app.Stage.Has("LeaderboardResult/Screen/Panel/Title"));
        _app.Run(1);
        own = Boards.FindOwn(Boards.PreviousLeaderboard)!;
        Assert.Equal($"Final place: {own.Rank + 1}", _app.Stage.Text("LeaderboardResult/Screen/Panel/Title"));

        _app.Get<DialogManager>().DialogStack.OnBackButton();
        OpenBox();
        Assert.InRange(_app.Get<EconomyManager>().CoinBalance, 110, int.MaxValue);

        // What the manager wants to keep is written after a while.
        _app.Run(6);
        _app = _app.Restart();
        Begin();
        Open();
        _app.Until(() => Boards.IsCurrentLeaderboardKnown && Boards.PreviousLeaderboard is not null);
        _app.Run(1);
        Assert.False(_app.Get<DialogManager>().HasDialogs);
    }

    [Fact]
    public void An_arrow_tells_how_far_the_player_has_come_since_he_last_saw_this_weeks_board()
    {
        Begin();
        Screens.Model.HasSeenFTUE = true;
        PlayWord();
        _app.Until(() => Boards.CurrentUserLeaderboard is not null);
        Screens.Model.LastSeenRankForCurrentUser = 90;
        Open();
        _app.Run(1);
        Assert.False(_app.Stage.Has("Change/Places"));

        Screens.Model.LastSeenRankForCurrentUser = 90;
        GameEventBus.Instance.Dispatch(new RewardedLeaderboardCellUpdateEvent());
        Assert.Equal($"{90 - Boards.CurrentUserLeaderboard!.Rank}", _app.Stage.Text("Change/Places"));

        _app.Stage.Tap(text: "Friends");
        _app.Run(1);
        Assert.True(_app.Stage.Has("LeaderboardCell_01"));
        Assert.False(_app.Stage.Has("Change/Places"));
    }

    [Fact]
    public void Whoever_sees_the_standings_late_gets_the_prize_right_after_the_introduction()
    {
        Begin();
        Screens.Model.HasSeenFTUE = true;
        Open();
        PlayWord();
        _app.Until(() => Boards.CurrentUserLeaderboard is not null);
        Screens.Model.HasSeenFTUE = false;
        _app.Skip(TimeSpan.FromSeconds(Boards.CurrentLeaderboard!.TimeLeftInSeconds + 1));
        _app.Run(1.2);
        _app.Until(() => Boards.PreviousLeaderboard is not null && _app.Stage.Has("FTUEDialog/Continue"));
        _app.Get<DialogManager>().DialogStack.GetDialog<FTUEDialogViewModel>()!.HandleClose();
        _app.Run(1);
        _app.Until(() => _app.Stage.Has("LeaderboardResult/Title"));
    }

    [Fact]
    public void Who_has_left_the_standings_still_finds_his_prize_there()
    {
        LiveThroughWeek();
        _app.Get<SettingsManager>().SetSettingEnabled(SettingsListItem.Leaderboards, false);
        _app.Until(() => !_app.Get<SettingsManager>().HasSomethingToSend);
        _app.Run(1);
        Open();
        ReadResult();
        Assert.InRange(_app.Get<EconomyManager>().CoinBalance, 110, int.MaxValue);
    }

    [Fact]
    public void Who_comes_back_after_two_weeks_gets_both_prizes_at_once_beside_the_last_result()
    {
        LiveThroughWeek();
        PlayWord();
        _app.Until(() => Boards.CurrentUserLeaderboard is not null);
        var week = Boards.CurrentLeaderboard!;
        _app.Run(6);
        _app = _app.Restart();
        _app.Skip(TimeSpan.FromSeconds(week.EndTime - _app.Clock.GetUtcNow().ToUnixTimeSeconds() + 60));
        // He is there before the boards are.
        using var expected = new RecordedLog();
        _app.Connection.NextCut = static url => url.Contains("weekly_points") ? Cut.BeforeRequest : Cut.None;
        Begin();
        Screens.Model.HasSeenFTUE = true;
        Open();
        _app.Run(1);
        _app.Connection.NextCut = static _ => Cut.None;
        _app.Run(6);
        ReadResult();
        Assert.Equal(week.Id, Boards.PreviousLeaderboard?.Id);
        GameEventBus.Instance.Dispatch(new LeaderboardDataUpdatedEvent(LeaderboardMetric.Global));
        _app.Run(2);
        Assert.False(_app.Get<DialogManager>().HasDialogs);
    }

    [Fact]
    public void The_tab_tells_of_a_result_that_was_known_before_the_player_had_the_standings()
    {
        _ = (_app.Get<ExternalAssetManager>(), Screens);
        _app.Play();
        var tab = _app.Kit<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("StandingsHomeTab")!;
        NotificationBadgeModel? badge = null;
        _app.Stage.Show("people/StandingsPanel", panel =>
        {
            var standings = panel.Get<LeaderboardScreenViewModel>()!;
            standings.Initialize(tab);
            badge = standings.NotificationBadgeModel;
        });
        _app.Until(() => Boards.IsCurrentLeaderboardKnown && _app.Get<FtueFlagManager>().FlagDataReady.Value);
        _app.Run(1);
        Boards.Model.PreviousLeaderboard = new("last week", 0, []);
        GameEventBus.Instance.Dispatch(new LeaderboardDataUpdatedEvent(LeaderboardMetric.Global));
        Assert.Equal(BadgeDisplayType.Hide, badge!.BadgeDisplayType);
        _app.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.Leaderboards);
        _app.Until(() => Boards.IsFeatureUnlocked);
        _app.Run(0.1);
        Assert.Equal(BadgeDisplayType.Text, badge.BadgeDisplayType);
    }

    [Fact]
    public void Who_does_not_want_to_be_seen_sees_nobody()
    {
        Begin();
        Open();
        PlayWord();
        _app.Until(() => Boards.CurrentUserLeaderboard is not null);
        // The back end hears of it as soon as it can.
        _app.IsOnline.Value = false;
        _app.Connection.NextCut = static _ => Cut.Offline;
        _app.Get<SettingsManager>().SetSettingEnabled(SettingsListItem.Leaderboards, false);
        Assert.Equal(RewardedLeaderboardsStatus.OptedOut, Screens.Status);
        Assert.Null(Boards.CurrentLeaderboard);
        _app.Run(1);
        _app.Connection.NextCut = static _ => Cut.None;
        _app.IsOnline.Value = true;
        _app.Until(HasLeft);

        _app.Get<SettingsManager>().SetSettingEnabled(SettingsListItem.Leaderboards, true);
        _app.Until(() => Boards.CurrentUserLeaderboard is not null);
        Assert.Equal(RewardedLeaderboardsStatus.Unlocked, Screens.Status);
    }

    [Fact]
    public void Without_a_connection_nothing_is_claimed()
    {
        using var expected = new RecordedLog();
        _app.Connection.NextCut = static url => url.Contains("leaderboard") ? Cut.BeforeRequest : Cut.None;
        Begin();
        Open();
        Assert.Equal(RewardedLeaderboardsStatus.Loading, Screens.Status);
        _app.IsOnline.Value = false;
        Assert.Equal(RewardedLeaderboardsStatus.Offline, Screens.Status);
        _app.Run(0.1);
        Assert.True(_app.Stage.HasText("You’re offline"));

        _app.Connection.NextCut = static _ => Cut.None;
        _app.IsOnline.Value = true;
        _app.Until(() => Screens.Status == RewardedLeaderboardsStatus.NewWeek);
    }

    [Fact]
    public void Who_is_blocked_and_who_has_blocked_the_player_keeps_a_place_without_name_and_face()
    {
        Begin();
        var users = _app.Get<UserManager>();
        users.MergeUserResponses(
            [
                new UserResponse
                {
                    Id = new HqxId(77),
                    BriskoAccountId = new(770),
                    FirstName = "Rudi",
                },
            ],
            UserGroup.RewardedLeaderboards
        );
        var rudi = users.GetUser(new HqxId(77))!;
        _app.Stage.Show("people/LeaderboardCell", cell =>
            cell.Get<RewardedLeaderboardsCellViewModel>()!.Initialize(new LeaderboardUserModel(new(770), 3, 90), 0)
        );
        Assert.True(_app.Stage.HasText("Rudi"));
        rudi.AddToGroup(UserGroup.BlockedUser);
        GameEventBus.Instance.Dispatch(new BlockedUsersUpdatedEvent(new HashSet<HqxId> { rudi.HqxId }));
        _app.Run(0.1);
        Assert.True(_app.Stage.HasText("Blocked player") && _app.Stage.HasText("90") && !_app.Stage.HasText("Rudi"));
        rudi.RemoveFromGroup(UserGroup.BlockedUser);
        GameEventBus.Instance.Dispatch(new BlockedUsersUpdatedEvent(new HashSet<HqxId>()));
        _app.Run(0.1);
        Assert.True(_app.Stage.HasText("Rudi"));
        users.MarkOutOfReach(rudi.HqxId);
        _app.Run(0.1);
        Assert.True(_app.Stage.HasText("Another player") && !_app.Stage.HasText("Rudi"));
    }

    [Theory]
    [InlineData(2, 1, 0, 2)]
    [InlineData(30, 0, 0, 3)]
    [InlineData(30, 10, 9, 3)]
    [InlineData(30, 29, 27, 3)]
    public void A_result_stands_between_its_neighbours(int players, int own, int first, int count)
    {
        LeaderboardUserModel[] users =
        [
            .. Enumerable.Range(0, players).Select(static rank => new LeaderboardUserModel(new(rank + 1), rank, 5)),
        ];
        Assert.Equal(
            Enumerable.Range(first, count).Select(static rank => (long)rank),
            RewardedLeaderboardResultDialogViewModel
                .GetFilteredPlayerList(users, users[own])
                .Select(static user => user.Rank)
        );
    }

    [Theory]
    [InlineData("true", "See where you finished, and what you’ve won.")]
    [InlineData("false", "See where you finished.")]
    public void Who_looks_elsewhere_hears_at_nine_that_the_week_is_over(string hasPrizes, string message)
    {
        _app.Get<BriskoPushNotification>().AreAllowed = true;
        _ = _app.Get<RewardedLeaderboardsNotificationProvider>();
        Begin();
        _app.Choose(ExvoOptimizations.RewardedLeaderboard, ("rewards_enabled", hasPrizes));
        PlayWord();
        _app.Until(() => Boards.CurrentUserLeaderboard is not null);
        _app.Stage.Desktop.Leave();
        var end = _app.Clock.GetUtcNow().AddSeconds(Boards.CurrentLeaderboard!.TimeLeftInSeconds);
        var local = TimeZoneInfo.ConvertTime(end, _app.Clock.LocalTimeZone);
        _app.Skip(
            end - _app.Clock.GetUtcNow() + TimeSpan.FromHours(Math.Max(0, 9 - local.Hour)) - TimeSpan.FromMinutes(1)
        );
        _app.Run(1);
        Assert.Empty(_app.Stage.Desktop.Notices);
        _app.Skip(TimeSpan.FromMinutes(1));
        _app.Run(1);
        var notice = Assert.Single(_app.Stage.Desktop.Notices);
        Assert.Equal(("The week is over", message), (notice.Title, notice.Text));
    }

    [Fact]
    public void Who_has_read_how_the_week_has_ended_is_not_called_for_that_at_nine()
    {
        _app.Get<BriskoPushNotification>().AreAllowed = true;
        _ = _app.Get<RewardedLeaderboardsNotificationProvider>();
        LiveThroughWeek();
        Open();
        ReadResult();
        _app.Stage.Desktop.Leave();
        for (var minute = 0; minute < 180; minute++)
            _app.Skip(TimeSpan.FromMinutes(1));
        Assert.Empty(_app.Stage.Desktop.Notices);
    }

    private void Begin()
    {
        _ = _app.Get<ExternalAssetManager>();
        _ = Screens;
        _app.Play();
        _app.Until(() =>
            _app.Get<UserManager>().HasCurrentUser.Value && _app.Get<FtueFlagManager>().FlagDataReady.Value
        );
        _app.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.Leaderboards);
        _app.Until(() => Boards.IsFeatureUnlocked);
    }

    /// <summary>The player takes part in it, and it is over.</summary>
    private void LiveThroughWeek()
    {
        Begin();
        Screens.Model.HasSeenFTUE = true;
        PlayWord();
        _app.Until(() => Boards.CurrentUserLeaderboard is not null);
        _app.Skip(TimeSpan.FromSeconds(Boards.CurrentLeaderboard!.TimeLeftInSeconds + 1));
        _app.Run(1.2);
        _app.Until(() => Boards.PreviousLeaderboard is not null);
    }

    private bool HasLeft()
    {
        var count = 0L;
        _app.Backend.Do(call => count = call.Data.Number($"select count(*) from standings_left") ?? 0);
        return count > 0;
    }

    /// <summary>And takes what it has brought.</summary>
    private void ReadResult()
    {
        _app.Until(() => _app.Stage.Has("LeaderboardResult/Screen/Panel/Title"));
        _app.Run(1);
        _app.Get<DialogManager>().DialogStack.OnBackButton();
        OpenBox();
    }

    /// <summary>Looks at everything that was in it.</summary>
    private void OpenBox()
    {
        var dialogs = _app.Get<DialogManager>();
        _app.Until(() => dialogs.DialogStack.GetDialog<RewardsDialogViewModel>() is not null);
        _app.Until(() =>
        {
            _app.Run(0.1);
            if (dialogs.DialogStack.GetDialog<RewardsDialogViewModel>() is { ShowNext: true } or { ShowOk: true })
                dialogs.DialogStack.GetDialog<RewardsDialogViewModel>()!.GoToNext();
            return !dialogs.HasDialogs;
        });
    }

    private void Open()
    {
        var tab = _app.Kit<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("StandingsHomeTab")!;
        _app.Stage.Show("people/StandingsPanel", panel => panel.Get<LeaderboardScreenViewModel>()!.Initialize(tab));
        var standings = new NavigationRouteModel(new ProtoNavigationRoute { Route = NavigationRoute.Standings });
        GameEventBus.Instance.Dispatch(new DidNavigateEvent(standings, null));
    }

    private void PlayWord()
    {
        var words = new DictionaryFolder(Path.Combine(Repository.Root, "artifacts/content/dictionaries"));
        Assert.NotNull(_app.Wait(LocDictionaryCache.Prefetch(LocaleCode.EN, LocDictionary.FullWordList, words)));
        // Some first racks hold no word.
        for (var score = 0; score == 0; )
        {
            var game = _app.Wait(
                _app.Get<GamesManager>().CreateStandardGame(Hoot, GameCreateType.DiscoverBeginner, GameType.Classic)
            )!;
            var board = GameSimulationFactory.CreateSimulation(game);
            board.StepToLastMove();
            var move = new Bot().PlayTurn(board, _app.Get<UserManager>().CurrentUserId, new Random(1));
            _app.Wait(_app.Get<MovesManager>().SendMove(game, move, false));
            score = move.Points;
        }
    }
}
