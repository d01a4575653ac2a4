using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Clubs;

/// <summary>What a member sees when the puzzle of the day is over, and in which ways he may leave it.</summary>
public sealed class PuzzleEndTest()
    : ClubsTest(
        static table =>
            table.AddFeaturesBeside<UserViewModel>().AddFeaturesBeside<GameboardViewModel>().AddThemes().AddStore(),
        static app => app.Get<GuildsDailyPuzzleUIManager>(),
        TestContent.PuzzleWait
    )
{
    private static readonly Type LossBanner = typeof(GuildsDailyPuzzleEOGLoseResultsViewModel);
    private static readonly Type Offer = typeof(GuildsDailyPuzzleDesperateBuyDialogViewModel);
    private static readonly Type Streak = typeof(GuildsDailyPuzzleStreakProgressViewModel);
    private static readonly Type Result = typeof(GuildsDailyPuzzleResultViewModel);

    private static readonly Type[] EndOfWin =
    [
        typeof(GuildsDailyPuzzleEOGScoreResultsViewModel),
        typeof(TrophyWalletHudViewModel),
        Streak,
        Result,
    ];

    private GuildsDailyPuzzleManager Puzzle => App.Get<GuildsDailyPuzzleManager>();

    private DialogManager Dialogs => App.Get<DialogManager>();

    private DialogBase? Top => Dialogs.DialogStack.TopDialog.Value;

    [Fact]
    public void Each_step_of_an_end_can_be_left_in_each_way_and_the_next_puzzle_ends_as_it_should()
    {
        // A login doesn't last for so many days, and what fails then is asked again.
        using var log = new RecordedLog();
        Found("Anteaters");
        for (var step = 0; step < EndOfWin.Length; step++)
        {
            Begin();
            Solve();
            Assert.Equal(EndOfWin[..step], Follow(step));
            // Everything goes at once, as when somebody else logs in.
            Dialogs.ForceCloseAllDialogs();
            App.Run(10);
            Assert.Null(Top);
            NextDay();
            Begin();
            Solve();
            // The gift of the fifth day came after what he has left.
            Assert.Equal(step == 2 ? [.. EndOfWin[..^1], typeof(RewardsDialogViewModel), Result] : EndOfWin, Follow());
            NextDay();
        }
        Begin();
        Solve();
        Follow(1);
        App.Wait(App.Get<LoginManager>().Logout());
        App.Run(10);
        Assert.Null(Top);
    }

    [Fact]
    public void Letters_that_are_right_differ_by_more_than_their_colour_until_the_next_puzzle()
    {
        Found("Anteaters");
        Begin();
        string[] guesses = ["STARE", "CLOUD", "BRAIN", "HONEY"];
        Array.ForEach(guesses, Guess);
        var word = Puzzle.CurrentGame.Word;
        var right = guesses.SelectMany(guess => guess.Where((letter, place) => letter == word[place])).ToArray();
        Assert.NotEmpty(right);
        Assert.Equal(right, WithTick<GuildsDailyPuzzleTileViewModel>(static tile => tile.Letter));
        Assert.Equal(
            right.Distinct().Order(),
            WithTick<GuildsDailyPuzzleKeyboardKeyViewModel>(static key => key.Key).Order()
        );
        NextDay();
        Begin();
        Assert.Empty(WithTick<GuildsDailyPuzzleKeyboardKeyViewModel>(static key => key.Key));

        IEnumerable<char> WithTick<T>(Func<T, string> letterOf)
            where T : ViewModelBase =>
            from item in Top!.Object.Below<T>()
            where item.Object.Below<Picture>().Any(static picture => picture.Object.Name == "Tick")
            select letterOf(item)[0];
    }

    [Fact]
    public void The_result_names_the_trophies_as_often_as_they_have_counted()
    {
        Found("Anteaters");
        var boosts = App.Get<GuildsTrophyManager>();
        App.Until(() => boosts.TrophyBoostPackageModels.Count > 0);
        Wait(App.Get<GuildsTrophyUIManager>().PurchaseTrophyBoost(boosts.TrophyBoostPackageModels[0]));
        App.Until(() => boosts.IsTrophyBoostActive);
        Begin();
        Solve();
        Follow(EndOfWin.Length - 1);
        RunUntil(() => Top?.ViewModel is GuildsDailyPuzzleResultViewModel);
        var result = (GuildsDailyPuzzleResultViewModel)Top!.ViewModel!;
        Assert.Equal(200, result.Trophies);
        App.Until(() => App.Get<GuildsLeaderboardManager>().CurrentMemberGuildLeaderboardScore == result.Trophies);
    }

    [Fact]
    public void A_gift_for_days_in_a_row_that_was_missed_comes_at_the_end_of_the_next_puzzle()
    {
        // A login doesn't last for so many days, and what fails then is asked again.
        using var log = new RecordedLog();
        Found("Anteaters");
        // The next day is a Monday.
        App.Skip(TimeSpan.FromDays(4));
        for (var day = 1; day <= 5; day++)
        {
            NextDay();
            Begin();
            Solve();
            // On the fifth day he leaves the game as he sees how many they are.
            Follow(day < 5 ? int.MaxValue : 2);
        }
        Restart();
        NextDay();
        Begin();
        Solve();
        Follow(EndOfWin.Length - 1);
        RunUntil(() => App.Stage.HasText("5 days this week"));
    }

    [Fact]
    public void Who_has_no_clubs_yet_plays_from_his_first_day_and_is_offered_none()
    {
        FoundElsewhere(GuildInviteStatus.Open);
        var screens = App.Get<GuildsDailyPuzzleUIManager>();
        App.Until(() => screens.ShouldShowGameModeCard);
        Assert.Equal(0, screens.CardCount);
        Wait(Flows.FetchMoreRecommendationsAsync());
        Wait(screens.ExecuteDeepLink(new() { LxAutoJoin = true }));
        Assert.False(Guilds.IsInGuild);
        Begin();
        Solve();
        Follow(1);
        RunUntil(() => App.Stage.Has("PuzzleResult/Done"));
        Assert.False(App.Stage.Has("PuzzleResult/Join") || App.Stage.Has("PuzzleResult/Gift"));
    }

    [Fact]
    public void Where_a_result_led_on_none_leads_into_a_club_the_next_time()
    {
        FoundElsewhere(GuildInviteStatus.Open);
        Begin();
        Solve();
        Follow(1);
        RunUntil(() => App.Stage.CanTap("PuzzleResult/Done"));
        App.Run(1);
        var done = EdgesOf("Done").Top;
        Follow();
        App.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        App.Get<GuildsDailyPuzzleUIManager>().Open();
        RunUntil(() => App.Stage.CanTap("PuzzleResult/Join"));
        Assert.True(EdgesOf("Join").Bottom > done);

        (float Top, float Bottom) EdgesOf(string button)
        {
            var item = App.Stage.Find($"PuzzleResult/{button}");
            var (box, page) = (item.Box!, item.Above<Canvas>()!.Object.Box!);
            return (HeightOf(box.Area.Top), HeightOf(box.Area.Corner.Y));

            float HeightOf(float y) => page.ToLocal(box.ToWorld(new(0, y, 0))).Y;
        }
    }

    [Fact]
    public void Who_joins_by_the_card_above_the_games_has_read_there_which_club_it_is()
    {
        FoundElsewhere(GuildInviteStatus.Open);
        App.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        App.Until(() => Puzzle.PuzzleFetched.Value);
        var card = PanelScreen.Show(Content.Load<SceneObject>("clubs/PuzzleCarouselCard").WaitInPlace()!);
        card.Get<ViewModelBase>()!
            .Initialize(new FeatureCarouselSectionData(FeatureCarouselSection.ClubsDailyPuzzle, 0));
        Wait(Flows.FetchMoreRecommendationsAsync());
        App.Run(0.2);
        var offered = Flows.FirstOpenRecommendation!;
        Assert.Equal($"Join {offered.Name}", App.Stage.Text("PuzzleCarouselCard/Description"));
        // As long as it takes no tap, it is pale.
        var look = card.Get<Group>()!;
        Assert.InRange(look.Alpha, 0.1f, 0.9f);
        RunUntil(() => look.Alpha == 1);
        App.Stage.Tap("PuzzleCarouselCard");
        RunUntil(() => Guilds.IsInGuild);
        Assert.Equal(offered.GuildId, Guilds.CurrentGuild!.GuildId);
    }

    [Fact]
    public void Who_declines_another_row_learns_the_word_and_that_his_days_in_a_row_are_over()
    {
        Found("Anteaters");
        Begin();
        Solve();
        Follow(EndOfWin.Length - 1);
        RunUntil(() => Top?.ViewModel is GuildsDailyPuzzleResultViewModel);
        App.Run(1);
        Assert.True(App.Stage.HasText("Next coins on day 7"));
        Follow();
        NextDay();
        Begin();
        for (var row = 0; row < 6; row++)
            Guess(Wrong);
        Assert.Equal([LossBanner, Offer, Streak, Result], Follow());
        Assert.Null(Top);
    }

    [Fact]
    public void The_result_says_the_same_after_a_restart()
    {
        Found("Anteaters");
        Begin();
        Solve();
        Follow(EndOfWin.Length - 1);
        var points = ReadPoints();
        Follow();
        Restart();
        App.Until(() => Puzzle.PuzzleFetched.Value);
        App.Get<GuildsDailyPuzzleUIManager>().Open();
        Assert.Equal(points, ReadPoints());

        string ReadPoints()
        {
            RunUntil(() => Top?.ViewModel is GuildsDailyPuzzleResultViewModel);
            App.Run(1);
            return App.Stage.Text("PuzzleResult/Points");
        }
    }

    /// <param name="seconds">For so long there is no answer to what has become of the row either.</param>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(true, 4)]
    [InlineData(true, 30)]
    [InlineData(false, 0)]
    [InlineData(false, 30)]
    public void The_end_comes_though_the_answer_to_the_last_row_is_lost(bool isWon, int seconds)
    {
        using var log = new RecordedLog();
        Found("Anteaters");
        Begin();
        for (var row = 0; row < 5 && !isWon; row++)
            Guess(Wrong);
        App.Answers.Lost = request =>
            request.RequestId == "post_guilds_daily_puzzle_games_move" ? Loss.Answer
            : seconds > 0 && request.RequestId == "get_guilds_daily_puzzle_users_current_game" ? Loss.Request
            : Loss.Nothing;
        var word = isWon ? Puzzle.CurrentGame.Word : Wrong;
        foreach (var letter in word)
            Puzzle.AddLetterToGuess($"{letter}");
        App.Run(0.1);
        App.Stage.Tap("PuzzleScreen/Foot/Guess");
        App.Run(seconds);
        if (seconds > 10)
        {
            RunUntil(() => Top?.ViewModel is StandardDialogViewModel);
            Dialogs.DialogStack.OnBackButton();
            RunUntil(() => Top?.ViewModel is GuildsDailyPuzzleScreenViewModel);
        }
        App.Answers.Lost = null;
        RunUntil(() => Puzzle.CurrentGame.IsComplete);
        Assert.Equal(isWon ? EndOfWin : [LossBanner, Offer, Result], Follow());
        Assert.Null(Top);
    }

    [Fact]
    public void Only_an_answer_that_takes_its_time_is_seen_to_be_waited_for()
    {
        Begin();
        var answer = new TaskCompletionSource();
        App.Answers.Held = _ => answer.Task;
        foreach (var letter in Wrong)
            Puzzle.AddLetterToGuess($"{letter}");
        App.Run(0.1);
        App.Stage.Tap("PuzzleScreen/Foot/Guess");
        App.Run(0.3);
        Assert.False(IsSpinnerSeen());
        App.Run(0.5);
        Assert.True(IsSpinnerSeen());
        answer.SetResult();
        App.Until(() => Puzzle.CurrentGame.Guesses.Count == 1);

        bool IsSpinnerSeen() => App.Stage.Find("Guess/Waiting").Get<Picture>()!.Color.A > 0;
    }

    [Fact]
    public void A_row_counts_though_it_reaches_the_back_end_only_after_the_day()
    {
        using var log = new RecordedLog();
        Found("Anteaters");
        Begin();
        const string Row = "post_guilds_daily_puzzle_games_move";
        var dayIsOver = new TaskCompletionSource();
        App.Answers.Lost = request =>
            !dayIsOver.Task.IsCompleted && request.RequestId == Row ? Loss.Request : Loss.Nothing;
        App.Answers.Held = request => request.RequestId == Row ? dayIsOver.Task : Task.CompletedTask;
        foreach (var letter in Puzzle.CurrentGame.Word)
            Puzzle.AddLetterToGuess($"{letter}");
        App.Run(0.1);
        App.Stage.Tap("PuzzleScreen/Foot/Guess");
        App.Skip(TimeSpan.FromSeconds(Puzzle.TimeLeftSeconds + 1));
        App.Run(1);
        dayIsOver.SetResult();
        Assert.Equal(EndOfWin[..^1], Follow());
    }

    [Fact]
    public void A_row_that_arrives_after_its_day_and_a_restart_says_what_it_has_won()
    {
        using var log = new RecordedLog();
        Found("Anteaters");
        Begin();
        App.Answers.Lost = static request =>
            request.RequestId == "post_guilds_daily_puzzle_games_move" ? Loss.Request : Loss.Nothing;
        foreach (var letter in Puzzle.CurrentGame.Word)
            Puzzle.AddLetterToGuess($"{letter}");
        App.Run(0.1);
        App.Stage.Tap("PuzzleScreen/Foot/Guess");
        App.Run(1);
        App.Skip(TimeSpan.FromSeconds(Puzzle.TimeLeftSeconds + 1));
        Restart();
        RunUntil(() => App.Stage.HasText("All yours") && App.Stage.HasText("10"));
    }

    [Fact]
    public void Who_uses_foresight_again_as_the_answer_was_lost_gets_the_same_letters()
    {
        using var log = new RecordedLog();
        Begin();
        var economy = App.Get<EconomyManager>();
        App.Until(() => Puzzle.ForesightsLeft > 1);
        var left = Puzzle.ForesightsLeft;
        App.Answers.Lost = static request =>
            request.RequestId.Contains("guilds_daily_puzzle", StringComparison.Ordinal) ? Loss.Answer : Loss.Nothing;
        var use = Puzzle.UseForesightPowerup();
        RunUntil(() => use.IsCompleted);
        Assert.Equal(PuzzleAnswer.Lost, App.Wait(use));
        App.Answers.Lost = null;
        Assert.Equal(PuzzleAnswer.Done, App.Wait(Puzzle.UseForesightPowerup()));
        Wait(economy.FetchCurrentUserInventory());
        Assert.Equal((1, left - 1), (Puzzle.CurrentGame.NumForesightPowerupMoves, Puzzle.ForesightsLeft));
    }

    [Fact]
    public void A_foresight_goes_off_the_stock_as_it_is_used()
    {
        Begin();
        App.Until(() => Puzzle.ForesightsLeft > 1);
        App.Run(1);
        var left = Puzzle.ForesightsLeft;
        var inventory = new TaskCompletionSource();
        App.Answers.Held = request =>
            request.RequestId.Contains("inventory", StringComparison.Ordinal) ? inventory.Task : Task.CompletedTask;
        App.Stage.Tap("Foot/Foresight");
        App.Until(() => Puzzle.CurrentGame.NumForesightPowerupMoves == 1);
        App.Run(0.1);
        Assert.Contains(
            $"{left - 1}",
            App.Stage.Find("Foot/Foresight").Below<Label>().Select(static label => label.Text)
        );
        inventory.SetResult();
    }

    [Fact]
    public void Whoever_has_used_his_last_foresight_on_another_device_is_offered_one()
    {
        Begin();
        App.Until(() => Puzzle.ForesightsLeft > 0);
        App.Run(1);
        var player = App.Get<UserManager>().CurrentUserId.Value;
        const string foresight = EconomyManager.StoreForesightPowerupProductId;
        App.Backend.Do(call =>
            call.Data.Run($"update inventory set count = 0 where player = {player} and product = {foresight}")
        );
        App.Stage.Tap("Foot/Foresight");
        RunUntil(() => App.Stage.HasText("You have none left. Get one for 10 coins?"));
    }

    [Fact]
    public void Nobody_sees_the_word_while_he_pays_for_another_row()
    {
        Found("Anteaters");
        Begin();
        for (var row = 0; row < 6; row++)
            Guess(Wrong);
        Follow(1);
        RunUntil(() => Top?.ViewModel?.GetType() == Offer && App.Stage.CanTap("PuzzleOffer/Buy"));
        var answer = new TaskCompletionSource();
        App.Answers.Held = _ => answer.Task;
        App.Stage.Tap("PuzzleOffer/Buy");
        Assert.False(App.Stage.CanTap("PuzzleOffer/No"));
        Dialogs.DialogStack.OnBackButton();
        Assert.Equal(DialogLifecycle.Active, Top!.DialogState.Value);
        answer.SetResult();
        App.Until(() => Puzzle.CurrentGame is { IsComplete: false });
        RunUntil(() => Top?.ViewModel is GuildsDailyPuzzleScreenViewModel);
    }

    [Theory]
    [InlineData("clubs/PuzzleCard")]
    [InlineData("clubs/PuzzleCarouselCard")]
    public void Cards_mark_the_time_of_a_puzzle_that_ends_soon(string template)
    {
        Found("Anteaters");
        App.Until(() => Puzzle.PuzzleFetched.Value);
        var card = PanelScreen.Show(Content.Load<SceneObject>(template).WaitInPlace()!);
        card.Get<ViewModelBase>()!
            .Initialize(new FeatureCarouselSectionData(FeatureCarouselSection.ClubsDailyPuzzle, 0));
        App.Run(0.1);
        var color = ColorOfTime();
        App.Skip(TimeSpan.FromSeconds(Puzzle.TimeLeftSeconds - 7000));
        App.Run(1);
        Assert.NotEqual(color, ColorOfTime());

        Color ColorOfTime() => App.Stage.Find("Left").Get<Label>()!.Color;
    }

    [Fact]
    public void The_day_may_end_before_the_puzzle_and_the_next_one_is_there()
    {
        Found("Anteaters");
        Begin();
        Guess(Wrong);
        var (word, ends) = (Puzzle.CurrentGame.Word, Puzzle.CurrentGame.EndsAt);
        App.Skip(TimeSpan.FromSeconds(Puzzle.TimeLeftSeconds + 1));
        RunUntil(() => Top?.ViewModel is GuildsDailyPuzzleEOGLoseResultsViewModel);
        App.Run(1);
        Assert.True(App.Stage.HasText("Time’s up"));
        Assert.Equal(word, string.Concat(((GuildsDailyPuzzleEOGLoseResultsViewModel)Top!.ViewModel!).Letters));
        Assert.Equal([LossBanner], Follow());
        RunUntil(() => Puzzle.CurrentGame is { Board: not null, Guesses.Count: 0 });
        Assert.True(Puzzle.CurrentGame.EndsAt > ends);
        Assert.IsType<GuildsDailyPuzzleScreenViewModel>(Top?.ViewModel);
        Solve();
        Assert.Equal(EndOfWin, Follow());
    }

    [Fact]
    public void Who_joins_a_club_after_his_puzzle_is_not_told_of_prizes_that_he_never_got()
    {
        var club = FoundElsewhere(GuildInviteStatus.Open);
        App.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        Begin();
        Solve();
        Follow();
        Join(club);
        App.Run(3);
        App.Until(() => Puzzle.PuzzleFetched.Value);
        App.Get<GuildsDailyPuzzleUIManager>().Open();
        RunUntil(() => Top?.ViewModel is GuildsDailyPuzzleResultViewModel);
        var result = (GuildsDailyPuzzleResultViewModel)Top!.ViewModel!;
        Assert.Equal((false, false, false), (result.HasPrize, result.CanShare, result.HasShared));
    }

    /// <param name="hasLookedBefore">Then he hears of it only with his next row.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Of_a_puzzle_that_was_solved_on_another_device_only_the_result_shows(bool hasLookedBefore)
    {
        Found("Anteaters");
        if (hasLookedBefore)
        {
            Begin();
            Dialogs.DialogStack.OnBackButton();
            RunUntil(() => Top is null);
        }
        var other = new GuildsDailyPuzzleService(App.Kit<IQSRService>());
        var word = hasLookedBefore
            ? Puzzle.CurrentGame.Word
            : App.Wait(other.CreateDailyPuzzle()).ResponseValue!.Data!.Board!.WinningWord!;
        Wait(other.SendDailyPuzzleMove(new() { Data = word, Type = new(GuildsDailyPuzzleMoveType.Move) }));
        if (hasLookedBefore)
        {
            Begin();
            foreach (var letter in Wrong)
                Puzzle.AddLetterToGuess($"{letter}");
            App.Run(0.1);
            App.Stage.Tap("PuzzleScreen/Foot/Guess");
        }
        else
            App.Get<GuildsDailyPuzzleUIManager>().Open();
        Assert.Equal([Result], Follow());
        Assert.Null(Top);
    }

    [Fact]
    public void A_result_that_stays_open_until_the_next_puzzle_is_there_tells_of_no_wait_and_of_nothing_shared()
    {
        Found("Anteaters");
        Begin();
        Solve();
        Follow(EndOfWin.Length - 1);
        RunUntil(() => App.Stage.Has("PuzzleResult/Share"));
        Assert.True(App.Stage.Has("PuzzleResult/Next"));
        var (word, ends) = (Puzzle.CurrentGame.Word, Puzzle.CurrentGame.EndsAt);
        App.Skip(TimeSpan.FromSeconds(Puzzle.TimeLeftSeconds + 1));
        RunUntil(() => Puzzle.CurrentGame.EndsAt > ends);
        App.Run(1);
        string[] rows = ["Next", "Share", "Shared"];
        Assert.DoesNotContain(rows, row => App.Stage.Has($"PuzzleResult/{row}"));
        Assert.Contains(word, App.Stage.Text("PuzzleResult/Word"));
    }

    [Fact]
    public void Who_has_no_club_goes_on_in_a_row_that_he_has_bought_and_plays_again_a_day_later()
    {
        FoundElsewhere(GuildInviteStatus.Open);
        App.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        Begin();
        for (var row = 0; row < 6; row++)
            Guess(Wrong);
        Follow(1);
        RunUntil(() => Top?.ViewModel?.GetType() == Offer && App.Stage.CanTap("PuzzleOffer/Buy"));
        App.Stage.Tap("PuzzleOffer/Buy");
        RunUntil(() => Top?.ViewModel is GuildsDailyPuzzleScreenViewModel && !Puzzle.CurrentGame.IsComplete);
        Dialogs.DialogStack.OnBackButton();
        RunUntil(() => Top is null);
        Assert.True(Puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen);

        Begin();
        Solve();
        Follow(1);
        RunUntil(() => Top?.ViewModel is GuildsDailyPuzzleResultViewModel);
        var wait = ((GuildsDailyPuzzleResultViewModel)Top!.ViewModel!).SecondsToNext;
        Assert.InRange(wait, 23 * 3600, 24 * 3600);
        Follow();
        App.Skip(TimeSpan.FromSeconds(Puzzle.TimeLeftSeconds + 1));
        RunUntil(() => Puzzle.WaitsForClub);
        App.Run(1);
        var told = new Heard<GamesListNeedsUpdateEvent>();
        App.Skip(TimeSpan.FromSeconds(Puzzle.NonMemberCooldownRemainingSeconds + 1));
        RunUntil(() => told.Count > 0 && Puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen);
    }

    [Fact]
    public void Who_would_have_to_wait_without_a_club_gets_into_one_with_a_tap_and_plays_there()
    {
        FoundElsewhere(GuildInviteStatus.Open);
        App.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        Begin();
        Solve();
        Follow();
        App.Skip(TimeSpan.FromSeconds(Puzzle.TimeLeftSeconds + 1));
        RunUntil(() => Puzzle.WaitsForClub);
        var screens = App.Get<GuildsDailyPuzzleUIManager>();
        Assert.Equal((1, true), (screens.CardCount, screens.ShouldShowGameModeCard));
        var card = Content.Load<SceneObject>("clubs/PuzzleModeCard").WaitInPlace()!.Clone(null);
        card.Get<ViewModelBase>()!.Initialize(new GameModeCardData(GameModeCardType.ClubsDailyPuzzle, 0), 0);
        Assert.Matches(
            "^In \\d+ hours?, or right now in a club$",
            ((GameModeCardViewModel)card.Get<ViewModelBase>()!).Status
        );
        Assert.Equal((true, 50), (screens.HasJoinGift, Puzzle.JoinTrophies));

        Wait(Flows.FetchMoreRecommendationsAsync());
        // By two taps on the reminder.
        Wait(Task.WhenAll(screens.ExecuteDeepLink(new()), screens.ExecuteDeepLink(new())));
        RunUntil(() => Top?.ViewModel is GuildsJoinWelcomeOverlayViewModel);
        App.Run(0.5);
        Dialogs.DialogStack.OnBackButton();
        RunUntil(() => App.Stage.Has("PuzzleScreen/Foot/Guess"));
        Assert.True(Guilds.IsInGuild);
        Solve();
        Assert.Equal(EndOfWin, Follow());
    }

    private string Wrong => Puzzle.CurrentGame.Word == "STARE" ? "CLOUD" : "STARE";

    private void Begin()
    {
        App.Get<GuildsDailyPuzzleUIManager>().Seen.HasSeenIntroMainFTUE.Value = true;
        App.Get<GuildsDailyPuzzleUIManager>().Seen.HasSeenForesightFTUE.Value = true;
        App.Get<GuildsLeaderboardUIManager>().MarkGuildLeaderboardTrophyMomentFtueSeen();
        App.Until(() => Puzzle is { PuzzleFetched.Value: true, HasPuzzleExpired: false });
        App.Get<GuildsDailyPuzzleUIManager>().Open();
        RunUntil(() => App.Stage.Has("PuzzleScreen/Foot/Guess"));
        App.Run(1);
    }

    private void Solve() => Guess(Puzzle.CurrentGame.Word);

    private void Guess(string word)
    {
        var guesses = Puzzle.CurrentGame.Guesses.Count;
        foreach (var letter in word)
            Puzzle.AddLetterToGuess($"{letter}");
        App.Run(0.1);
        RunUntil(() => App.Stage.CanTap("PuzzleScreen/Foot/Guess"));
        App.Stage.Tap("PuzzleScreen/Foot/Guess");
        App.Until(() => Puzzle.CurrentGame.Guesses.Count > guesses);
        // The row turns.
        App.Run(2);
    }

    /// <summary>Leaves each step by the back key.</summary>
    /// <returns>The steps that were left.</returns>
    private List<Type> Follow(int most = int.MaxValue)
    {
        List<Type> steps = [];
        while (Next() is { } step && steps.Count < most)
        {
            steps.Add(step.GetType());
            Dialogs.DialogStack.OnBackButton();
            RunUntil(() => Top?.ViewModel != step);
        }
        return steps;
    }

    /// <summary>None once the end is over.</summary>
    private ViewModelBase? Next()
    {
        for (var seconds = 0; seconds < 5; seconds++)
        {
            if (Top?.ViewModel is { } top and not GuildsDailyPuzzleScreenViewModel)
                return top;
            App.Run(1);
        }
        return null;
    }

    private void RunUntil(Func<bool> condition)
    {
        for (var frames = 0; !condition(); frames++)
        {
            if (frames >= 600)
                Assert.Fail(App.Stage.Describe());
            App.Run(0.1);
        }
    }

    private void NextDay()
    {
        App.Skip(TimeSpan.FromDays(1));
        GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());
        App.Run(1);
    }
}
