using Lexaloo.App;
using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>A guest plays the puzzle of the day, from the games list to the club's talk.</summary>
public sealed class DailyPuzzleGameTest : IDisposable
{
    private const string Card = "Daily puzzle";
    private const string Introduction = "GuildsDailyPuzzleIntroFtue";
    private const string Gifts = "GuildsDailyPuzzleStreakRewardsAnnouncement";

    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    private static GuildsDailyPuzzleManager Puzzle => Root.GuildsDailyPuzzleManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_guest_solves_the_puzzle_joins_a_club_from_the_result_and_shares_it_there()
    {
        Begin();
        var word = Puzzle.CurrentGame.Board!.WinningWord!;
        _game.Guess(word == "STARE" ? "CLOUD" : "STARE");
        _game.Guess(word);
        _game.Until(() => _game.Stage.Has("PuzzleFound/Banner"));
        _game.Until(() => _game.Stage.Has("PuzzleResult/Gift"));
        Assert.Equal(3, Puzzle.CurrentGame.StarsEarned);
        var button = _game.Stage.Text("PuzzleResult/Join");
        _game.Tap("PuzzleResult/Join");
        _game.Until(static () => Root.GuildsManager.HasValidCurrentGuild);
        Assert.Equal(button, $"Join {Root.GuildsManager.CurrentGuild!.Name}");
        _game.Until(() => Root.EconomyManager.GetRemainingUses(EconomyManager.GuildsCoin) == 5);
        _game.Tap("ClubWelcome/Ok");
    }

    [Fact]
    public void Whoever_shares_his_result_sees_all_of_it_before_there_is_an_answer()
    {
        _game.OpenWithClub("Bees");
        Root.GuildsLeaderboardUIManager.MarkGuildLeaderboardTrophyMomentFtueSeen();
        _game.Until(static () => Puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen);
        _game.Tap("Puzzle/Way/Card");
        _game.Tap("FTUEDialog/Continue");
        var word = Puzzle.CurrentGame.Word;
        _game.Guess(word == "STARE" ? "CLOUD" : "STARE");
        _game.Guess(word);
        _game.Until(() => _game.Stage.CanTap("PuzzleResult/Share"));
        _game.Settle();
        SlowLine.Steady = 2;
        _game.Tap("PuzzleResult/Share");
        _game.Until(() => _game.Stage.HasText("Daily puzzle: 2/6"));
        Assert.True(_game.Stage.Has("Squares/PuzzleSquares_02"));
    }

    [Fact]
    public void Who_is_new_to_the_puzzle_reads_how_it_goes_while_it_is_on_its_way()
    {
        OpenGames();
        _game.Tap("EventsHomeTab");
        _game.Until(() => _game.Stage.CanTapText(Card));
        _game.Settle();
        SlowLine.Steady = 1.5;
        _game.Stage.Tap(text: Card);
        _game.Stage.Run(1);
        Assert.True(_game.Stage.HasText("One hidden word a day"));
        _game.Tap("FTUEDialog/Continue");
        _game.Until(() => _game.Stage.HasText("Guess"));
    }

    [Fact]
    public void Where_all_clubs_have_to_be_asked_the_result_leads_to_their_list_and_its_banner_to_them()
    {
        _game.Backend.Do(static call => call.Data.Run($"update clubs set door = {(int)GuildInviteStatus.Closed}"));
        Begin();
        var word = Puzzle.CurrentGame.Board!.WinningWord!;
        _game.Guess(word);
        _game.Tap("PuzzleResult/Join");
        _game.Tap("ClubsBanner");
        _game.Settle();
        Assert.True(_game.Stage.HasText("Ask"));
        Assert.False(Root.GuildsManager.IsInGuild);
    }

    [Fact]
    public void A_guest_joins_a_club_from_the_introduction_and_sees_where_the_puzzle_is()
    {
        OpenGames();
        // Nobody hears of it before he has looked at clubs.
        Assert.False(IsDue(Introduction));
        _game.Tap("ClubsHomeTab");
        _game.Until(static () => Root.GuildsDailyPuzzleUIManager.Seen.EnableIntroDialogAt.Value > 0);
        _game.Settle();
        Root.DialogManager.ForceCloseAllDialogs();
        _game.Tap("GamesHomeTab");
        _game.Until(static () => IsDue(Introduction));
        _game.Settle();
        Root.DialogManager.ForceCloseAllDialogs();
        Find(Introduction).Show();
        _game.Until(() => _game.Stage.CanTap("PuzzleIntro/Go"));
        var button = _game.Stage.Text("PuzzleIntro/Go");
        _game.Tap("PuzzleIntro/Go");
        _game.Tap("ClubWelcome/Ok");
        Assert.Equal(button, $"Join {Root.GuildsManager.CurrentGuild!.Name}");
        _game.Until(() => _game.Stage.HasText("Here it is, every day."));
        Assert.True(Root.GuildsManager.IsInGuild && !IsDue(Introduction));
        Root.NavigationManager.NavigateTo(NavigationRoute.ClubsTrophySources);
        _game.Until(() => _game.Stage.Has("TrophySources/Panel"));
        _game.Settle();
        _game.Stage.Drag("TrophySources/Panel", new(0, 700));
        _game.Until(() => _game.Stage.HasText("Stars: 3"));
    }

    [Fact]
    public void Only_who_plays_in_english_is_called_to_an_english_word()
    {
        const string Call = "CdpNonclubMembers";
        OpenGames();
        _game.Until(static () => IsDue(Call));
        var settings = Root.SettingsManager;
        settings.SetLocaleEnabled(LocaleCode.FR, true);
        settings.SetDefaultLocale(LocaleCode.FR);
        settings.SetLocaleEnabled(LocaleCode.EN, false);
        _game.Until(static () => !Root.UserManager.CurrentUser!.Plays(LocaleCode.EN));
        Assert.False(IsDue(Call));
    }

    /// <param name="hasWord">The word of the hour comes first.</param>
    [Theory]
    [InlineData("false", "Way/Card/Face/Tile")]
    [InlineData("true", "Way/Card/Face/Letter")]
    public void The_way_to_what_waits_pulses_when_a_member_comes_to_his_club(string hasWord, string picture)
    {
        using var game = new TestGame(TestContent.With(("lxo3_one_word", "enabled", hasWord)));
        game.OpenWithClub("Anteaters");
        game.Until(static () => Puzzle.CanPlay);
        game.Tap("GamesHomeTab");
        game.Settle();
        Root.DialogManager.ForceCloseAllDialogs();

        game.Tap("ClubsHomeTab");

        game.Until(() => game.Stage.Has(picture) && game.Stage.Find(picture).Get<Placement>()!.LocalScale.X > 1.05f);
    }

    [Fact]
    public void Whoever_writes_on_while_a_row_turns_sends_the_next_word_too()
    {
        Begin();
        _game.Settle();
        Send("STARE");
        _game.Until(static () => Puzzle.CurrentGame.Guesses.Count == 1);
        Send("CLOUD");
        _game.Until(static () => Puzzle.CurrentGame.Guesses.Count == 2);

        void Send(string word)
        {
            foreach (var letter in word)
                _game.Stage.Type($"{letter}");
            _game.Stage.Press(Key.Enter);
        }
    }

    [Fact]
    public void A_row_that_is_on_its_way_turns_also_when_the_puzzle_was_closed_and_opened_again()
    {
        Begin();
        _game.Settle();
        var wrong = Puzzle.CurrentGame.Word == "STARE" ? "CLOUD" : "STARE";
        SlowLine.Steady = 1.5;
        try
        {
            Write(wrong);
            _game.Stage.Press(Key.Enter);
            _game.Tap("PuzzleScreen/Back");
            _game.Until(() => !_game.Stage.Has("PuzzleScreen/Keys") && _game.Stage.CanTapText(Card));
            _game.TapText(Card);
            _game.Until(() => _game.Stage.Has("PuzzleScreen/Keys"));
            Assert.Equal((0, wrong), (Puzzle.CurrentGame.Guesses.Count, Puzzle.CurrentGame.CurrentGuess));
            _game.Until(static () => Puzzle.CurrentGame.Guesses.Count == 1);
            _game.Settle();
            Write("AB");
            Assert.Equal("AB", Puzzle.CurrentGame.CurrentGuess);
        }
        finally
        {
            SlowLine.Steady = null;
        }

        void Write(string letters)
        {
            foreach (var letter in letters)
                _game.Stage.Type($"{letter}");
        }
    }

    [Fact]
    public void Letters_of_a_guess_wait_for_who_leaves_the_puzzle_or_the_game()
    {
        Begin();
        _game.Settle();
        _game.Stage.Type("S");
        _game.Stage.Type("T");
        _game.Tap("PuzzleScreen/Back");
        _game.TapText(Card);
        _game.Until(() => _game.Stage.Has("PuzzleScreen/Keys"));
        _game.Settle();
        _game.Stage.Type("A");
        _game.Open();
        _game.UntilHome();
        Root.GuildsDailyPuzzleUIManager.Open();
        _game.Until(() => _game.Stage.Has("PuzzleScreen/Keys"));
        _game.Settle();
        Assert.Equal("STA", Puzzle.CurrentGame.CurrentGuess);
    }

    /// <param name="isKilled">The game ends while it asks.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_runs_out_of_rows_is_offered_another_and_learns_the_word_once_he_declines(bool isKilled)
    {
        Begin();
        var word = Puzzle.CurrentGame.Board!.WinningWord!;
        for (var row = 0; row < 6; row++)
            _game.Guess(word == "STARE" ? "CLOUD" : "STARE");
        _game.Until(() => _game.Stage.HasText("One more row?"));
        if (isKilled)
        {
            _game.Open();
            _game.UntilCard(() => _game.Stage.CanTapText(Card));
            _game.TapText(Card);
            _game.Until(() => _game.Stage.HasText("One more row?"));
        }
        Assert.False(_game.Stage.HasText($"The word was {word}"));
        _game.Back();
        _game.Until(() => _game.Stage.HasText($"The word was {word}"));
        _game.Tap("PuzzleResult/Done");
        _game.Until(() => !_game.Stage.Has("PuzzleScreen/Keys") && _game.Stage.HasText(Card));
        _game.Until(() => _game.Stage.Describe().Contains("\"Next one in"));
    }

    [Fact]
    public void A_member_shows_the_club_how_it_went_and_nobody_learns_the_word()
    {
        var club = _game.OpenWithClub("Bees");
        Root.GuildsLeaderboardUIManager.MarkGuildLeaderboardTrophyMomentFtueSeen();
        _game.Until(static () => Puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen);
        LeaveOutTrophies();
        _game.Tap("Puzzle/Way/Card");
        ReadIntroduction();
        var word = Puzzle.CurrentGame.Word;
        _game.Guess(word == "STARE" ? "CLOUD" : "STARE");
        _game.Guess(word);
        _game.Tap("PuzzleResult/Share");
        _game.Until(() => _game.Stage.HasText("Daily puzzle: 2/6"));
        _game.Until(() => _game.Stage.Has("Squares/PuzzleSquares_02"));
        Assert.Equal(("3", "1"), (_game.Stage.Text("Earned/Stars"), _game.Stage.Text("Earned/Days")));
        List<string> messages = [];
        _game.Until(() =>
        {
            _game
                .Backend.Do(call =>
                    messages = call.Data.All($"select text || meta from talk_messages", static row => row.GetString(0))
                )
                .Finish();
            return messages.Exists(static message => message.Contains("22222"));
        });
        Assert.DoesNotContain(messages, message => message.Contains(word, StringComparison.OrdinalIgnoreCase));
    }

    [Fact]
    public void Who_has_played_today_hears_of_gifts_for_days_in_a_row_with_the_next_puzzle()
    {
        _game.OpenWithClub("Bees");
        _game.Until(static () => Puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen);
        LeaveOutTrophies();
        _game.Tap("Puzzle/Way/Card");
        ReadIntroduction();
        _game.Guess(Puzzle.CurrentGame.Word);
        _game.Tap("PuzzleResult/Leave");
        _game.Until(static () => !Root.DialogManager.HasDialogs);
        Assert.False(IsDue(Gifts));

        _game.Clock.Jump(TimeSpan.FromDays(1));
        _game.Open();
        _game.Until(static () => ModelRoot.Instance is { AllManagersInitialized.Value: true } && IsDue(Gifts));
        Find(Gifts).Show();
        _game.Tap("PuzzleStreakNews/Play");
        _game.Until(() => _game.Stage.Has("PuzzleScreen/Keys"));
    }

    [Fact]
    public void The_reminder_of_a_puzzle_starts_the_game_with_it()
    {
        _game.OpenWithClub("Bees");
        _game.Until(static () => Puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen);
        _game.Open(link: "?lx_action=navigate&lx_screen=guilds_daily_puzzle");
        _game.Until(() => _game.Stage.Has("PuzzleScreen/Keys"));
    }

    [Fact]
    public void Whoever_stays_at_his_games_after_a_start_is_told_of_the_puzzle_and_led_to_it()
    {
        // Before his first word he is told of nothing.
        _game.BeginFirstGame();
        _game.PlayWord((GameModel)BoardPlay.Board.Simulation.Game);
        _game.Open();
        _game.UntilHome();
        _game.Until(() => _game.Stage.HasText("A new hidden word is waiting for you."));
        _game.Tap("Banner/Action");
        _game.Until(() => _game.Stage.Has("PuzzleScreen"));
    }

    /// <summary>The gifts come with the fifth and the seventh day, and a day left out ends the row.</summary>
    [Fact(Explicit = true)]
    public void A_member_plays_through_the_week_and_gets_the_gifts_of_its_days()
    {
        var monday = new DateTimeOffset(2026, 5, 4, 10, 0, 0, TimeSpan.Zero);
        using var game = new TestGame(time: monday);
        game.OpenWithClub("Bees");
        Root.GuildsLeaderboardUIManager.MarkGuildLeaderboardTrophyMomentFtueSeen();
        int[] days = [1, 2, 3, 4, 5, 6, 7, 0, 1];
        foreach (var streak in days)
        {
            if (streak > 0)
            {
                game.Until(static () => ModelRoot.Instance is { AllManagersInitialized.Value: true });
                game.Until(static () => Root.EconomyManager.HasFetchedPackages.Value);
                game.Until(static () => Puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen);
                var (clubCoins, coins) = (ClubCoins, Root.EconomyManager.CoinBalance);
                Root.GuildsDailyPuzzleUIManager.Seen.HasSeenIntroMainFTUE.Value = true;
                LeaveOutTrophies();
                Root.DialogManager.ForceCloseAllDialogs();
                Root.GuildsDailyPuzzleUIManager.Open();
                game.Until(static () => Puzzle.CurrentGame.Board is not null);
                game.Guess(Puzzle.CurrentGame.Word);
                game.Until(() =>
                    game.Stage.Has("PuzzleStreak/Count") && game.Stage.Text("PuzzleStreak/Count") == $"{streak}"
                );
                if (streak is 5 or 7)
                    game.Until(() => game.Stage.HasText($"{streak} days this week"));
                game.Until(() =>
                {
                    foreach (var button in (string[])["AdScreen/Close", "RewardsDialog/Continue", "PuzzleResult/Leave"])
                        if (game.Stage.CanTap(button))
                            game.Stage.Tap(button);
                    return !Root.DialogManager.HasDialogs;
                });
                Assert.Equal((streak, streak), (Puzzle.Streaks.LongTermStreak, Puzzle.Streaks.WeeklyStreak));
                var gifts = streak switch
                {
                    5 => (5, 0),
                    7 => (10, 10),
                    _ => (0, 0),
                };
                game.Until(() => (ClubCoins - clubCoins - 10, Root.EconomyManager.CoinBalance - coins) == gifts);
            }
            game.Clock.Jump(TimeSpan.FromDays(1));
            game.Open();
        }
    }

    /// <summary>What the first ones are good for would be told in between.</summary>
    private static void LeaveOutTrophies() =>
        Root.GuildsLeaderboardUIManager.MarkGuildLeaderboardTrophyMomentFtueSeen();

    private static int ClubCoins => Root.EconomyManager.GetRemainingUses(EconomyManager.GuildsCoin);

    private static PopupConfig Find(string popup) =>
        Root.GuildsDailyPuzzleUIManager.Popups.Single(one => one.Key == popup);

    private static bool IsDue(string popup) =>
        Find(popup).ShouldShow() is { IsCompletedSuccessfully: true, Result: true };

    private void Begin()
    {
        OpenGames();
        _game.UntilCard(() => _game.Stage.CanTapText(Card));
        _game.TapText(Card);
        ReadIntroduction();
    }

    /// <summary>The puzzle may come after it.</summary>
    private void ReadIntroduction()
    {
        _game.Tap("FTUEDialog/Continue");
        _game.Until(static () => Puzzle.CurrentGame.Board is not null);
    }

    private void OpenGames()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(static () => Root.FtueFlagManager.FlagDataReady.Value);
        // As after ten moves.
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        _game.Until(static () => Root.GuildsManager.IsFeatureUnlocked());
        GameEventBus.Instance.Dispatch(new FeatureMilestoneUpdatedEvent([MilestoneFeatureNames.Clubs]));
        _game.Until(static () => Puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen);
        _game.UntilHome();
    }
}
