using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class GoalsGameTest : IDisposable
{
    private const string DayJoins = "sounds/rewards-pass-daily-streak";

    private readonly TestGame _game = new(TestContent.Backend);

    private static ModelRoot Root => ModelRoot.Instance!;

    private static RewardsPassDooberChallengeModel? Season => Root.RewardsPassManager.CurrentRewardsPassDooberChallenge;

    public void Dispose()
    {
        SlowLine.Steady = null;
        _game.Dispose();
    }

    [Fact]
    public void A_move_reaches_a_goal_whose_keys_open_a_level_on_all_the_players_devices()
    {
        _game.BeginFirstGame();
        // An X has reached a goal of the day, and one more word reaches the first of the week.
        _game.AddEarlierMoves(1, points: 28, string.Join(',', Enumerable.Repeat("AN", 14)), letters: "X");
        _game.LayWord();
        _game.Tap("Tools/Play");
        _game.Until(() => Root.PersonalGoalsListUIManager.ClaimableGoalsCount > 0);

        // The first move is celebrated above all else.
        _game.Stage.Run(4);
        _game.Until(() => !_game.Stage.Has("FirstMove"));
        _game.Tap("GoalsButton/Button");
        _game.Until(() => _game.Stage.HasText("Your goals"));
        _game.Tap("BoardGoal_01/Claim");
        _game.Stage.Run(2);
        _game.Until(() => Season is { Level: > 0 } or { LevelProgress: > 0 });
        _game.Tap("BoardGoals/Close");
        Root.PersonalGoalsListUIManager.ShowPersonalGoals();
        var reached = ReadGoals(_game);
        Assert.Contains("True", reached, StringComparison.Ordinal);

        Assert.Equal(reached, ReadGoalsAfterStart(_game));
        _game.Close();
        using var other = new OtherGame(_game);
        other.TakePlayer();
        Assert.Equal(reached, other.Ask(ReadGoalsAfterStart));
    }

    [Fact]
    public void Goals_of_a_week_that_wait_over_the_board_are_claimed_one_after_the_other_in_the_same_place()
    {
        _game.BeginFirstGame();
        _game.AddEarlierMoves(40, points: 28, "AN,AT,IN,ON");
        _game.LayWord();
        _game.Tap("Tools/Play");
        _game.Until(() => Root.PersonalGoalsListUIManager.ClaimableGoalsCount > 0);
        _game.Stage.Run(4);
        _game.Until(() => !_game.Stage.Has("FirstMove"));
        _game.Tap("GoalsButton/Button");
        foreach (var words in new[] { 15, 40, 75, 150 })
        {
            _game.Until(() => _game.Stage.HasText($"Play {words} words"));
            _game.Tap("BoardGoal_01/Claim");
        }
        _game.TapText("See your prize");
    }

    [Fact]
    public void A_banner_brings_the_keys_of_a_goal_and_says_what_they_open_and_that_a_streak_begins()
    {
        BeginSeason();
        _game.AddEarlierMoves(1, points: 14, "OX", letters: "OX");
        _game.Backend.Do(call => call.Feature<PersonalGoals>().Progress(call, Root.UserManager.CurrentUserId)).Finish();
        // Before the first one is claimed, it says what the keys are for.
        _game.Until(() => _game.Stage.HasText("Its keys open prizes. Claim them!"));
        _game.Stage.Run(1);
        Assert.DoesNotContain(DayJoins, _game.Stage.TakeSounds());
        // Whoever taps beside the button means it too.
        _game.Tap("GoalBanner");
        _game.Until(() => _game.Stage.HasText("A prize is waiting for you"));
        _game.Until(() => _game.Stage.Has("GoalBanner/Streak"));
        Assert.Equal(("1 day", 1), (_game.Stage.Text("GoalBanner/Streak/Days/Count"), Season!.Level));
        _game.Until(() => _game.Stage.TakeSounds().Contains(DayJoins));
    }

    [Fact]
    public void A_banner_stays_while_its_streak_is_explained()
    {
        BeginSeason();
        _game.AddEarlierMoves(1, points: 14, "OX", letters: "OX");
        _game.Backend.Do(call => call.Feature<PersonalGoals>().Progress(call, Root.UserManager.CurrentUserId)).Finish();
        _game.Tap("GoalBanner/Claim");
        // The first tap tells what a streak is.
        _game.Tap("GoalBanner/Streak/Days");
        _game.Until(() => _game.Stage.Has("StreakInfo"));
        _game.Back();
        _game.Tap("GoalBanner/Streak/Days");
        _game.Until(() => _game.Stage.HasText("1 day in a row"));
        _game.Stage.Run(8);
        Assert.True(_game.Stage.Has("GoalBanner/Streak") && _game.Stage.HasText("1 day in a row"));
        _game.Back();
        _game.Until(() => !_game.Stage.Has("GoalBanner"));
    }

    [Fact]
    public void The_seasons_bar_fills_when_the_keys_arrive_there_and_the_answer_opens_the_level()
    {
        BeginSeason();
        _game.AddEarlierMoves(1, points: 14, "OX", letters: "OX");
        _game.Backend.Do(call => call.Feature<PersonalGoals>().Progress(call, Root.UserManager.CurrentUserId)).Finish();
        _game.Until(() => _game.Stage.CanTap("GoalBanner/Claim"));
        SlowLine.Steady = 1.5;
        _game.Tap("GoalBanner/Claim");
        _game.Stage.Run(2);
        Assert.Equal((1f, 0), (_game.Stage.Find("GoalBanner/Progress/Done").Get<Picture>()!.Fill, Season!.Level));
        _game.Until(() => Season.Level == 1);
        _game.Stage.Run(2);
        Assert.Equal(0, _game.Stage.Find("GoalBanner/Progress/Done").Get<Picture>()!.Fill);
    }

    [Fact]
    public void No_banner_comes_over_the_list_that_shows_its_goal()
    {
        BeginSeason();
        // More than come in a row.
        _game.AddEarlierMoves(40, points: 60, "OX,PLANETS,ZOO,ANNA", tiles: 7, letters: "OXPLANETS");
        _game.Backend.Do(call => call.Feature<PersonalGoals>().Progress(call, Root.UserManager.CurrentUserId)).Finish();
        _game.Until(() => _game.Stage.Has("GoalBanner"));
        Root.PersonalGoalsListUIManager.ShowPersonalGoals();
        _game.TapText("Let’s go");
        _game.Until(() => _game.Stage.CanTap("Season/Goal_01/Claim"));
        for (var moment = 0; moment < 10; moment++)
        {
            _game.Stage.Run(1);
            Assert.False(_game.Stage.Has("GoalBanner"));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_just_heard_of_one_goal_is_told_of_no_other(bool takesItsKeys)
    {
        BeginSeason();
        _game.AddEarlierMoves(40, points: 60, "OX,PLANETS,ZOO,ANNA", tiles: 7, letters: "OXPLANETS");
        _game.Backend.Do(call => call.Feature<PersonalGoals>().Progress(call, Root.UserManager.CurrentUserId)).Finish();
        _game.Until(() => _game.Stage.Has("GoalBanner"));
        if (takesItsKeys)
        {
            _game.Tap("GoalBanner/Claim");
            _game.Until(() => _game.Stage.Has("GoalBanner/Streak"));
        }
        _game.Until(() => !_game.Stage.Has("GoalBanner"));
        _game.Stage.Passed += () => Assert.False(_game.Stage.Has("GoalBanner"));
        foreach (var tab in (string[])["FriendsHomeTab", "EventsHomeTab"])
        {
            _game.Tap(tab);
            _game.Stage.Run(6);
        }
    }

    [Fact]
    public void A_goal_leads_back_to_the_game_in_which_the_player_was()
    {
        _game.BeginFirstGame();
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        _game.Until(() => Root.RewardsPassManager.HasActiveChallenge && BoardPlay.IsIdle);
        var first = BoardPlay.Board.Simulation.Game.Id;
        Root.DeepLinkManager.HandleLink("?lx_action=create&lx_user_id=1002");
        _game.Until(() => Root.GameboardManager.ActiveGameId.Value is { } game && game != first && BoardPlay.IsIdle);
        var second = BoardPlay.Board.Simulation.Game.Id;
        FollowGoal(isFirstVisit: true);
        Assert.Equal(second, Root.GameboardManager.ActiveGameId.Value);

        Root.DeepLinkManager.HandleLink($"?lx_action=game&lx_game_id={first}");
        _game.Until(() => Root.GameboardManager.ActiveGameId.Value == first && BoardPlay.IsIdle);
        FollowGoal(isFirstVisit: false);
        Assert.Equal(first, Root.GameboardManager.ActiveGameId.Value);
    }

    /// <summary>It would come to its end on a screen that goes.</summary>
    [Fact]
    public void Who_closes_the_game_while_a_list_moves_causes_no_error()
    {
        BeginSeason();
        _game.UntilHome();
        Root.RewardsPassUIManager.ShowPrizes();
        _game.TapText("Let’s go");
        _game.Tap("Track/Peek");
        _game.Stage.Run(0.1f);
        _game.Close();
    }

    [Fact]
    public void A_goal_that_asks_for_the_days_goals_leads_there_in_the_same_list()
    {
        BeginSeason();
        // The keys of a goal of the week wait.
        _game.AddEarlierMoves(10, points: 5, "AN,AT");
        _game.Backend.Do(call => call.Feature<PersonalGoals>().Progress(call, Root.UserManager.CurrentUserId)).Finish();
        _game.Until(() => Root.PersonalGoalsListUIManager.ClaimableGoalsCount > 0);
        Root.PersonalGoalsListUIManager.ShowPersonalGoals();
        _game.TapText("Let’s go");
        _game.Until(() => _game.Stage.CanTap("GoalsTab"));
        _game.Settle();
        _game.Until(() => _game.Stage.CanTap("Season/List"));
        _game.Stage.Turn("Season/List", -100);
        _game.Settle();
        _game.TapText("Claim 15 of the day’s goals");
        _game.Until(() => _game.Stage.HasText("TODAY"));
        _game.Settle();
        _game.Tap("Season/Panel/Bar/Back");
        _game.UntilHome();
        _game.Settle();
        Assert.False(_game.Stage.Has("Season"));
    }

    [Fact]
    public void A_banner_on_the_board_leads_to_what_it_tells_of_and_back_from_there_to_the_game()
    {
        _game.BeginFirstGame();
        _game.Until(static () => BoardPlay.IsIdle);
        var game = Root.GameboardManager.ActiveGameId.Value;
        _game.Backend.Do(call => Badges.Award(call, Root.UserManager.CurrentUserId, Badges.GoalStreak)).Finish();
        _game.Until(() => _game.Stage.HasText("A new badge!"));
        _game.TapText("See");
        _game.Until(() => _game.Stage.HasText("Your badges"));
        _game.Settle();
        _game.Back();
        _game.Until(() => BoardPlay.IsIdle && _game.Stage.CanTap("Rack"));
        Assert.Equal(game, Root.GameboardManager.ActiveGameId.Value);
    }

    private void BeginSeason()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.CloseGreetings();
        _game.Until(() => Season is not null && Root.HubletHelper.IsConnectedAndLogin.Value);
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        // The way home may take longer, and nobody can be led elsewhere meanwhile.
        _game.Until(() =>
            Root
                is {
                    RewardsPassManager.HasActiveChallenge: true,
                    NavigationManager: { IsOnHomeScreen: true, IsNavigating.Value: false }
                }
        );
    }

    private void FollowGoal(bool isFirstVisit)
    {
        Root.PersonalGoalsListUIManager.ShowPersonalGoals();
        if (isFirstVisit)
        {
            _game.TapText("Let’s go");
        }
        _game.Until(() => _game.Stage.CanTap("Season/Goal_01"));
        var goal = _game
            .Stage.Find("Season/List")
            .Below<PersonalGoalsListCellViewModel>()
            .First(static goal => goal is { IsClaimable: false, IsClaimed: false, IsLocked: false });
        _game.TapText(goal.GoalText);
        _game.Until(() => BoardPlay.IsIdle && _game.Stage.CanTap("Rack"));
        _game.Settle();
        Assert.False(_game.Stage.Has("Season"));
        Assert.True(_game.Stage.CanTap("Rack"));
    }

    private static string ReadGoalsAfterStart(TestGame game)
    {
        game.Open(link: "?lx_action=navigate&lx_screen=personal_goals_screen");
        return ReadGoals(game);
    }

    /// <summary>What the list says.</summary>
    private static string ReadGoals(TestGame game)
    {
        game.Until(() => game.Stage.HasText("THIS WEEK") && game.Stage.Text("Season/Streak/Count") == "1 day");
        var goals = game
            .Stage.Find("Season/List")
            .Below<PersonalGoalsListCellViewModel>()
            .Select(static goal => $"{goal.GoalText} {goal.CurrentProgressAsNumbers} {goal.IsClaimed}");
        return $"{game.Stage.Text("Season/Current")} {game.Stage.Text("Season/Middle/Count")} {string.Join('|', goals.Order())}";
    }
}
