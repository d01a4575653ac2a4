using System.Numerics;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Home;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>What comes by itself when the game opens: what can't wait. All else comes later, after a game first the day's gift.</summary>
public sealed class OpeningTest : IDisposable
{
    private const string Gift = "LoginWeekDialog";
    private const string SeasonEnd = "SeasonEnd";

    private static readonly DateTimeOffset NextSeason = Seasons
        .StartOf(new(2026, 3, 2, 12, 0, 0, TimeSpan.Zero))
        .AddDays(28);

    private readonly TestGame _game = new(time: NextSeason.AddHours(-6));

    private static ModelRoot Root => ModelRoot.Instance!;

    private static DialogBase? Top => Root.DialogManager.DialogStack.FirstDialog();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void After_the_end_of_a_season_and_a_week_one_dialog_comes_before_the_player_comes_back_to_his_games()
    {
        OpenInNextSeason();

        Assert.Equal([SeasonEnd], CloseAll());
        _game.ComeFromBoard();
        Assert.Equal([Gift], CloseAll());
        // All that is new after thirty moves comes one at a time, too.
        List<string> later = [];
        while (!later.Contains("SeasonStart"))
            later.Add(Assert.Single(ComeBack()));
    }

    /// <summary>What he has left in the last season is told with its end.</summary>
    [Fact]
    public void In_a_new_season_its_card_tells_from_the_first_moment_on_only_what_waits_there()
    {
        var words = new HashSet<string>();
        OpenInNextSeason(() =>
        {
            if (_game.Stage.Has("SeasonCard/Title"))
                words.Add(_game.Stage.Text("SeasonCard/Title"));
        });
        Assert.Equal([SeasonEnd], CloseAll());
        Assert.Equal(["A prize is waiting for you"], words);
    }

    /// <summary>The store, which lies beside the games, has them too.</summary>
    [Fact]
    public void A_week_of_gifts_begins_when_the_player_first_sees_it()
    {
        OpenInNextSeason();
        Assert.Equal([SeasonEnd], CloseAll());

        _game.Clock.Jump(TimeSpan.FromDays(1));
        OpenAndPlay();
        _game.Until(() => _game.Stage.Has("Week/Claim"));
        Assert.True(_game.Stage.Has("LoginDay_01/Today"));
    }

    /// <summary>A game waits for two weeks.</summary>
    [Fact]
    public void Who_comes_once_a_week_reads_in_time_which_of_his_games_would_be_lost()
    {
        _game.BeginFirstGame();
        _game.PlayWord((GameModel)BoardPlay.Board.Simulation.Game);
        BoardPlay.Hurry(_game);
        _game.Until(static () => Root.GamesManager.ActiveGames.Any(static game => game.Moves.Count == 2));
        foreach (var (days, isTold) in new[] { (9, false), (2, true) })
        {
            _game.Close();
            _game.Clock.Jump(TimeSpan.FromDays(days));
            _game.Open();
            _game.CloseGreetings();
            Assert.Equal(isTold, _game.Stage.HasText("2 days left to move"));
        }
    }

    [Fact]
    public void The_gift_of_a_day_waits_until_the_player_comes_back_from_a_board_and_comes_once()
    {
        PlayForSomeDays(moves: 5);
        _game.Open();

        Assert.Empty(CloseAll());
        Assert.DoesNotContain(Gift, ComeBack());
        _game.ComeFromBoard();
        Assert.Equal([Gift], CloseAll());
        _game.ComeFromBoard();
        Assert.DoesNotContain(Gift, CloseAll());
    }

    [Fact]
    public void Who_goes_back_before_he_can_read_is_offered_the_gift_once_more()
    {
        PlayForSomeDays(moves: 5);
        OpenAndPlay();

        Assert.Equal([Gift], CloseAll(after: 0.2f));
        Assert.Equal([Gift], ComeBack(after: 0.2f));
        Assert.DoesNotContain(Gift, ComeBack());
    }

    [Fact]
    public void A_tap_beside_the_gift_leaves_it_in_the_store_but_not_one_that_was_meant_for_what_lay_there()
    {
        PlayForSomeDays(moves: 5);
        OpenAndPlay();
        var beside = new Vector2(5);
        _game.Until(() => _game.Stage.Has("Week/Claim"));
        _game.Stage.Run(0.5f);
        _game.Stage.Tap(beside);
        _game.Settle();
        Assert.Equal(Gift, Top?.Object.Name);
        _game.Stage.Run(2);
        _game.Stage.Tap(beside);
        _game.Until(static () => Top is null);
        _game.Tap("StoreHomeTab");
        _game.Tap("Week/Claim");
        _game.Until(() => _game.Stage.HasText("All yours"));
    }

    [Theory]
    [InlineData("FriendsHomeTab", NavigationRoute.Friends)]
    [InlineData("Bar/Profile", NavigationRoute.MyProfile)]
    [InlineData("NewGame", NavigationRoute.CreateGame)]
    public void A_tap_that_was_on_its_way_as_the_gift_came_leads_where_it_was_meant_to_and_the_gift_comes_again(
        string name,
        NavigationRoute place
    )
    {
        PlayForSomeDays(moves: 5);
        OpenAndPlay();
        _game.Until(() => _game.Stage.Has(Gift));
        _game.Stage.Run(0.2f);
        _game.Stage.Tap(StageTouch.CenterOf(_game.Stage.Find(name)));
        _game.Until(() => IsAt(place));
        _game.Settle();
        Assert.NotEqual(Gift, Top?.Object.Name);
        _game.GoTo(_game.Clock.GetUtcNow().AddMinutes(21));
        while (Top is not { Object.Name: Gift })
        {
            if (_game.Stage.CanTap("GamesHomeTab"))
                _game.Tap("GamesHomeTab");
            else
                _game.Back();
            _game.Settle();
        }
    }

    [Fact]
    public void The_end_of_a_season_that_a_tap_has_passed_comes_again_and_brings_nothing_twice()
    {
        OpenInNextSeason();
        _game.Until(() => _game.Stage.Has(SeasonEnd));
        _game.Stage.Run(0.2f);
        _game.Stage.Tap(StageTouch.CenterOf(_game.Stage.Find("FriendsHomeTab")));
        _game.Until(static () => IsAt(NavigationRoute.Friends));
        _game.Settle();
        Assert.Null(Top);
        var coins = Root.EconomyManager.CoinBalance;

        Assert.Equal(SeasonEnd, ComeBack()[0]);
        Assert.DoesNotContain(SeasonEnd, ComeBack());
        _ = Root.EconomyManager.FetchCurrentUserInventory();
        _game.AwaitAnswers();
        Assert.Equal(coins, Root.EconomyManager.CoinBalance);
    }

    [Fact]
    public void A_tap_that_comes_as_he_is_about_to_see_the_gift_does_not_take_it()
    {
        PlayForSomeDays(moves: 5);
        OpenAndPlay();
        _game.Until(() => _game.Stage.Has(Gift));
        _game.Stage.Run(0.7f);
        _game.Stage.Tap(StageTouch.CenterOf(_game.Stage.Find("Week/Claim")));
        _game.Settle();
        Assert.Equal(Gift, Top?.Object.Name);
        _game.Tap("Week/Claim");
        _game.Until(() => _game.Stage.HasText("All yours"));
    }

    [Fact]
    public void A_gift_that_the_player_has_seen_does_not_come_again_though_the_game_is_killed_then()
    {
        PlayForSomeDays(moves: 5);
        OpenAndPlay();
        _game.Tap("Week/Claim");
        _game.Until(() => _game.Stage.HasText("All yours"));
        _game.Stage.Run(1);
        _game.Kill(static _ => true);

        OpenAndPlay();
        Assert.Empty(CloseAll());
    }

    [Fact]
    public void The_gift_comes_as_soon_as_the_back_end_has_counted_the_moves_that_bring_it()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(static () => Root.PopupEventsTriggersManager.IsStartOver);
        _game.UntilHome();
        _game.AddEarlierMoves(10, points: 14, "OX");
        _game.Clock.Jump(TestGame.FirstWords);

        var isLate = true;
        _game.FirstCut = address =>
            isLate && address.Contains("stats/user", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        OpenAndPlay();
        Assert.Empty(CloseAll());
        isLate = false;
        _game.Until(static () => Top is { Object.Name: Gift });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_due_among_the_games_does_not_come_where_the_player_goes_from_there_at_once(bool isToBoard)
    {
        _game.BeginFirstGame();
        var game = Root.GamesManager.GetGame(Root.GameboardManager.ActiveGameId.Value!.Value)!;
        _game.PlayWord(game);
        _game.Back();
        _game.UntilHome();
        // Until its word lies there, the board has nothing to say by itself.
        _game.Backend.Do(static call => call.Feature<Schedule>().Hasten(call, "partners.move"));
        _game.Until(() => game.IsLocalPlayersTurn);
        _game.Tap("FriendsHomeTab");
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Achievements);
        _game.Until(static () => Root.AchievementsManager.IsFeatureUnlocked);
        _game.GoTo(_game.Clock.GetUtcNow().AddMinutes(10));
        if (isToBoard)
        {
            _game.Tap("GamesHomeTab");
            _game.Until(static () => IsAt(NavigationRoute.Games));
            Root.GameUIManager.EnterGame(game, "games_list");
            _game.Until(static () => BoardPlay.IsIdle);
        }
        else
        {
            // It leads over the games.
            _ = Root.DeepLinkManager.HandleLink("?lx_action=navigate&lx_screen=store");
            _game.Until(static () => IsAt(NavigationRoute.Store));
            _game.Settle();
        }
        Assert.Null(Top);
        _game.VisitGamesUntil("The reading room is open");
    }

    [Fact]
    public void The_end_of_a_season_waits_among_the_games_for_whoever_has_left_them_while_its_prizes_were_on_their_way()
    {
        PlayForSomeDays(moves: 30);
        _game.Clock.Jump(TimeSpan.FromDays(1));
        var isAsked = HoldUp("/inventory_items/claim");
        _game.Open();
        LookAtFriends(isAsked);
        _game.Until(static () => Top?.Object.Name == SeasonEnd);
    }

    /// <param name="late">What the game waits for.</param>
    [Theory]
    [InlineData("/hqx/games")]
    [InlineData("/networkaccount/blocked_list")]
    public void A_new_player_who_looks_around_before_he_is_known_is_led_to_his_first_game_when_he_is_back(string late)
    {
        _game.GuidesNewPlayers = true;
        var isAsked = HoldUp(late);
        _game.Open();
        _game.Tap("Guest");
        LookAtFriends(isAsked);
        _game.Until(static () => Top?.Object.Get<NuxStartGameDialogViewModel>() is not null);
    }

    [Fact]
    public void Who_has_not_chosen_on_his_first_day_is_offered_the_same_opponents_before_others_are_known()
    {
        _game.GuidesNewPlayers = true;
        _game.Open();
        _game.Tap("Guest");
        _game.Until(static () => Top?.Object.Get<NuxStartGameDialogViewModel>() is not null);
        _game.Close();
        _game.Clock.Jump(TimeSpan.FromDays(1));
        HoldUp("/discover_candidates");
        _game.Open();
        _game.UntilHome();
        _game.Until(static () => Top?.Object.Get<NuxStartGameDialogViewModel>() is not null);
        Assert.False(Root.DiscoverManager.HasAsked.Value);
    }

    /// <param name="seconds">So long he is elsewhere: until the game has opened, or not.</param>
    [Theory]
    [InlineData(15)]
    [InlineData(2)]
    public void Whoever_comes_back_to_his_games_learns_what_is_new_though_the_game_had_nothing_to_open_with(
        float seconds
    )
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Close();
        _game.Clock.Jump(TestGame.FirstWords);
        var isAsked = HoldUp("/networkaccount/blocked_list");
        _game.Open();
        _game.Until(isAsked);
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Achievements);
        LookAtFriends(isAsked, seconds);
        _game.Until(() => _game.Stage.HasText("The reading room is open"));
    }

    /// <summary>Has requests to that address take long.</summary>
    /// <returns>Whether one is on its way.</returns>
    private Func<bool> HoldUp(string end)
    {
        var isAsked = false;
        _game.FirstCut = address =>
        {
            var isLate = new Uri(address).AbsolutePath.EndsWith(end, StringComparison.Ordinal);
            isAsked |= isLate;
            SlowLine.Steady = isLate ? 8 : 0.05;
            return Cut.None;
        };
        return () => isAsked;
    }

    /// <summary>Goes there, and comes back after a while in which nothing has come.</summary>
    private void LookAtFriends(Func<bool> isTime, float seconds = 15)
    {
        _game.Until(isTime);
        _game.Tap("FriendsHomeTab");
        _game.Stage.Run(seconds);
        Assert.Null(Top);
        _game.Tap("GamesHomeTab");
    }

    private static bool IsAt(NavigationRoute route) =>
        Root.NavigationManager is { IsNavigating.Value: false, CurrentRoute.Value.RouteName: var current }
        && current == route;

    private void OpenAndPlay()
    {
        _game.Open();
        _game.ComeFromBoard();
    }

    /// <summary>Enough for gifts, and for a level of the season.</summary>
    private void PlayForSomeDays(int moves)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.AddEarlierMoves(moves, points: 14, "OX");
        var player = Root.UserManager.CurrentUserId;
        _game.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "goal_keys_80", "gift")).Finish();
        MilestoneFeatureNames[] known = [MilestoneFeatureNames.RewardsPass, MilestoneFeatureNames.DailyLoginCalendarV2];
        foreach (var feature in known)
            Root.FeatureProgressionManager.OverrideUnlockFeature(feature);
        _game.Until(() => Array.TrueForAll(known, Root.FeatureProgressionManager.IsFeatureUnlocked));
        _game.Until(static () => Root.RewardsPassManager is { HasActiveChallenge: true, Claimables.Count: 3 });
        Root.SeasonNewsUIManager.MarkSeasonStarted();
        _game.Until(static () => !Root.RemoteStorageManager.HasSomethingToSend);
        _game.Close();
        _game.Clock.Jump(TestGame.FirstWords);
    }

    /// <param name="look">At each frame.</param>
    private void OpenInNextSeason(Action? look = null)
    {
        PlayForSomeDays(moves: 30);
        _game.Clock.Jump(TimeSpan.FromDays(1));
        // Of all that is due, what takes two seconds to know that comes later.
        SlowLine.Steady = 0.1;
        _game.Open();
        _game.Stage.Passed += look;
    }

    private string[] ComeBack(float after = 3)
    {
        // Some popups rest for some minutes before the next one.
        _game.GoTo(_game.Clock.GetUtcNow().AddMinutes(21));
        _game.Tap("FriendsHomeTab");
        _game.Tap("GamesHomeTab");
        return CloseAll(after);
    }

    /// <param name="after">So many seconds each of them stands there.</param>
    /// <returns>What came by itself.</returns>
    private string[] CloseAll(float after = 3)
    {
        List<string> seen = [];
        while (true)
        {
            _game.UntilHome();
            // The last ones to be asked whether they are due have some seconds.
            for (var frame = 0; frame < 720 && !Root.DialogManager.HasDialogs; frame++)
                _game.Stage.Frame();
            // What the last season has left is fetched before its end shows.
            if (Top?.Object.Name == "LoadingPage")
                _game.Until(static () => Top is { Object.Name: not "LoadingPage" });
            if (Top is not { } dialog)
                return [.. seen];
            seen.Add(dialog.Object.Name);
            _game.Stage.Run(after);
            _game.Back();
            _game.Until(() => Top != dialog);
        }
    }
}
