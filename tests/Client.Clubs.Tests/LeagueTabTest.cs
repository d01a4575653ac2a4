using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

/// <summary>The player's club in its league, and how its week ends.</summary>
public sealed class LeagueTabTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static HqxId Self => ModelRoot.Instance!.LoginManager.HqxId;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_member_sees_the_league_and_once_how_the_week_has_ended()
    {
        _game.OpenClubs();
        _game.Tap("ClubCard_01/Join");
        _game.Tap("ClubWelcome/Ok");
        _game.Tap("Choices/League");
        _game.Until(() => _game.Stage.HasText("Silver league\u00A0III"));
        _game.Tap("FTUEDialog/Continue");
        // What comes before that is told as if the player had been away.
        _game.Until(static () => !ModelRoot.Instance!.DialogManager.HasDialogs);
        _game.Settle();
        Happen(static call => BackendClubs.AddTrophies(call, Self, "a very good word", 100_000));
        _game.Until(() => ModelRoot.Instance!.GuildsLeaderboardManager.CurrentGuildLeaderboardScore >= 100_000);

        _game.EndLeagueWeek();
        _game.Until(() => _game.Stage.HasText("Going up!"));
        _game.Tap("LeagueResult/Continue");
        _game.CloseRewards();
        _game.Until(() => _game.Stage.Has("LeagueStoreOffer/NewWeek"));
        _game.Settle();
        Assert.Equal(GuildHint.None, ModelRoot.Instance!.GuildsUIManager.Hint.Value);
        _game.Tap("LeagueStoreOffer/NewWeek");
        _game.Until(() => _game.Stage.HasText("Silver league\u00A0II"));
        // All but the frame and the tiles, which cost more than the prize.
        _game.Until(() => _game.Stage.Has("StoreBadge/Count") && _game.Stage.Text("StoreBadge/Count") == "5");

        _game.Open();
        _game.Tap("ClubsHomeTab");
        _game.Tap("Choices/League");
        _game.Until(() => _game.Stage.HasText("Silver league\u00A0II"));
        Assert.True(ModelRoot.Instance!.GuildsLeaderboardManager.IsEnabled.Value);
        Assert.False(ModelRoot.Instance!.GuildsLeaderboardUIManager.HasUnseenResults);
    }

    [Theory]
    [InlineData("Choices/Members", null, "Choices/League")]
    [InlineData("Head/Info", NavigationRoute.Games, "ClubsHomeTab")]
    public void The_leagues_explain_themselves_only_to_who_looks_at_them(string away, NavigationRoute? on, string back)
    {
        _game.OpenWithClub("Bees");
        // It would be introduced among the games.
        ModelRoot.Instance!.GuildsDailyPuzzleUIManager.Seen.HasSeenOneClickJoinDialog.Value = true;
        var pages = new LateTemplate("ui/FTUEDialog");
        _game.Tap("Choices/League");
        _game.Until(() => pages.IsAskedFor);
        _game.Tap(away);
        _game.Stage.Run(0.5f);
        pages.Arrive();
        _game.Stage.Run(2);
        if (on is { } route)
            ModelRoot.Instance!.NavigationManager.NavigateTo(route);
        _game.Stage.Run(3);
        Assert.False(_game.Stage.Has("FTUEDialog"));
        _game.Tap(back);
        _game.Tap("FTUEDialog/Continue");
    }

    [Fact]
    public void Whoever_is_removed_as_he_comes_to_see_the_week_s_end_reads_that_and_gets_his_prize()
    {
        EndWeekWithPrize();
        _game.Until(static () => ModelRoot.Instance!.GuildsLeaderboardUIManager.HasUnseenResults);
        SlowLine.Steady = 1;
        _game.Tap("ClubsHomeTab");
        ReadOfRemoval("Going up!");
        _game.Tap("StandardDialog/Primary");
        _game.CloseRewards();
        _game.Until(static () => ModelRoot.Instance!.EconomyManager.GetRemainingUses(EconomyManager.GuildsCoin) == 60);
    }

    [Fact]
    public void Whoever_is_removed_as_he_lays_the_word_of_the_hour_reads_that()
    {
        // The word is refused.
        using var expected = new RecordedLog();
        OpenWordOfTheHour();
        _game.LayWord();
        SlowLine.Steady = 1;
        _game.Tap("Tools/Play");
        ReadOfRemoval("That was over already");
    }

    [Fact]
    public void A_prize_comes_once_though_the_game_is_killed_on_the_page_before_it()
    {
        EndWeekWithPrize();
        _game.Open();
        _game.Tap("ClubsHomeTab");
        _game.Until(() => _game.Stage.HasText("Going up!"));
        // What he has seen of his club is no part of this.
        var kept = ModelRoot.Instance!.RemoteStorageManager.KeepNow();
        _game.Until(() => kept.IsCompleted);
        _game.Settle();
        _game.Stage.Run(1);
        _game.Kill(static _ => true);

        _game.Open();
        _game.Tap("ClubsHomeTab");
        _game.Until(() => _game.Stage.HasText("Going up!"));
        _game.Tap("LeagueResult/Continue");
        _game.CloseRewards();
        var economy = ModelRoot.Instance!.EconomyManager;
        economy.FetchCurrentUserInventory();
        _game.Settle();
        Assert.Equal(60, economy.GetRemainingUses(EconomyManager.GuildsCoin));
    }

    [Fact]
    public void The_prize_of_a_club_that_has_closed_comes_at_the_next_visit_and_once()
    {
        _game.OpenClubs();
        _game.Tap("ClubCard_01/Join");
        _game.Tap("ClubWelcome/Ok");
        _game.Until(static () => ModelRoot.Instance!.GuildsManager.HasEverJoinedGuild);
        _game.Tap("GamesHomeTab");
        Happen(static call => BackendClubs.AddTrophies(call, Self, "a very good word", 100_000));
        _game.EndLeagueWeek();
        Happen(static call => BackendClubs.Close(call, BackendClubs.FindOf(call, Self)!));
        _game.Open();
        _game.Tap("ClubsHomeTab");
        _game.CloseRewards();
        _game.Until(static () => ModelRoot.Instance!.EconomyManager.GetRemainingUses(EconomyManager.GuildsCoin) == 60);
        _game.Open();
        _game.Tap("ClubsHomeTab");
        _game.Settle();
        Assert.False(ModelRoot.Instance!.DialogManager.HasDialogs);
    }

    [Fact]
    public void A_member_doubles_the_trophies_and_sees_them_fly()
    {
        _game.OpenClubs();
        _game.Tap("ClubCard_01/Join");
        _game.Tap("ClubWelcome/Ok");
        _game.Tap("Choices/League");
        _game.Tap("FTUEDialog/Continue");
        var economy = ModelRoot.Instance!.EconomyManager;
        // With those for his first club.
        _game.Until(() => economy.CoinBalance == 150);
        _game.Tap("TrophyBoostButton_01/Buy");
        _game.Until(static () => ModelRoot.Instance!.GuildsTrophyManager.IsTrophyBoostActive);
        _game.Until(() => economy.CoinBalance == 130);

        Happen(static call => BackendClubs.AddTrophies(call, Self, "a good word", 15));
        var flight = ModelRoot.Instance!.GuildsTrophyMomentUIManager.ShowTrophyMomentAsync(
            TrophySourcesType.TrophySourceOneWord,
            15
        );
        _game.Until(() => _game.Stage.HasText("+15") && _game.Stage.HasText("×2"));
        _game.Until(() => flight.IsCompleted);
        Assert.Equal(30, ModelRoot.Instance!.GuildsLeaderboardManager.CurrentMemberGuildLeaderboardScore);
        Assert.False(ModelRoot.Instance!.GuildsLeaderboardUIManager.HasUnseenTrophies);
    }

    [Fact]
    public void The_ways_to_win_trophies_lead_to_the_puzzle_and_that_back_to_the_club()
    {
        _game.OpenWithClub("Bees");
        _game.Until(static () => ModelRoot.Instance!.GuildsDailyPuzzleManager.CanPlay);
        var seen = ModelRoot.Instance!.GuildsDailyPuzzleUIManager.Seen;
        seen.HasSeenIntroMainFTUE.Value = seen.HasSeenForesightFTUE.Value = true;
        OpenTrophySources();
        _game.Tap($"{FindCard("Daily puzzle")}/Go");
        _game.Until(() => _game.Stage.Has("PuzzleScreen/Keys"));
        // The way back from the page would take it along.
        _game.Stage.Run(3);
        Assert.True(_game.Stage.CanTap("Foot/Foresight"));
        Assert.False(_game.Stage.Has("TrophySources"));
        _game.Back();
        _game.Until(() => !_game.Stage.Has("PuzzleScreen"));
        _game.Settle();
        Assert.True(ModelRoot.Instance!.GuildsUIManager.IsCurrentRouteOnClubsTab());
    }

    [Fact]
    public void What_the_club_has_to_tell_waits_until_the_player_has_closed_his_puzzle()
    {
        _game.OpenWithClub("Bees");
        _game.Until(static () => ModelRoot.Instance!.GuildsDailyPuzzleManager.CanPlay);
        var seen = ModelRoot.Instance!.GuildsDailyPuzzleUIManager.Seen;
        seen.HasSeenIntroMainFTUE.Value = seen.HasSeenForesightFTUE.Value = true;
        // Whoever was greeted is told no more at that visit.
        _game.Tap("Choices/Members");
        _game.Tap("Choices/Chat");
        _game.Tap("Puzzle/Way/Card");
        _game.Until(() => _game.Stage.Has("PuzzleScreen/Keys"));
        Happen(static call => BackendClubs.AddTrophies(call, Self, "a game", 15));
        _game.Until(static () => ModelRoot.Instance!.GuildsLeaderboardUIManager.HasUnseenTrophies);
        // As with each word that a member lays.
        ModelRoot.Instance!.GuildsManager.CurrentGuildMetaUpdatedObservable.Trigger();
        _game.Settle();
        Assert.False(_game.Stage.Has("TrophySummary"));
        _game.Back();
        _game.Until(() => _game.Stage.Has("TrophySummary"));
    }

    [Fact]
    public void A_scene_brings_trophies_once_a_day()
    {
        _game.OpenWithClub("Bees");
        var root = ModelRoot.Instance!;
        _game.Until(() => root.GuildsTrophyUIManager.SceneTrophies > 0);
        root.NavigationManager.NavigateTo(NavigationRoute.ClubsTrophySources);
        _game.Until(() => _game.Stage.HasText("Once a day, for a video"));
        Assert.False(FindScene().IsCtaDisabled());
        FindScene().OnGo();
        _game.Until(() => _game.Stage.Has("AdScreen/Room"));
        _game.Stage.Run(11);
        _game.Clock.Jump(TimeSpan.FromSeconds(10));
        _game.Tap("AdScreen/Close");
        _game.CloseTrophyIntroduction();
        Assert.True(FindScene().IsCtaDisabled());

        GuildsTrophySource FindScene() =>
            root.GuildsTrophyUIManager.SortedTrophySources.Single(static source =>
                source.Type == TrophySourcesType.TrophySourceWatchToEarn
            );
    }

    [Fact]
    public void The_word_of_the_hour_can_be_laid_again_once_the_hour_is_over_before_the_player_s_eyes()
    {
        _game.OpenWithClub("Bees");
        var root = ModelRoot.Instance!;
        root.OneWordManager.Open();
        _game.Until(() => root.OneWordManager.State.Value == OneWordState.Playing);
        _game.GoTo(_game.Clock.GetUtcNow().AddMinutes(4));
        root.NavigationManager.NavigateTo(NavigationRoute.ClubsTrophySources);
        _game.Until(() => _game.Stage.Has("TrophySource_01/Head/Done"));
        _game.GoTo(_game.Clock.GetUtcNow().AddHours(1));
        _game.Until(() => _game.Stage.Has("TrophySource_01/Head/Go"));
    }

    [Fact]
    public void Without_leagues_a_club_has_no_tab_for_them_and_no_store()
    {
        using var game = new TestGame(TestContent.With(("lxo3_guilds_leaderboard", "enabled", "false")));
        game.OpenWithClub("Bees");
        game.Settle();
        Assert.True(game.Stage.Has("Choices/Members"));
        Assert.False(game.Stage.Has("Choices/League") || game.Stage.Has("Choices/Store"));
        ModelRoot.Instance!.NavigationManager.NavigateTo(NavigationRoute.ClubsLeaderboard);
        game.Until(() => game.Stage.Has("ChatPage/Talk"));
    }

    [Fact]
    public void Whoever_comes_back_to_the_league_sees_what_others_have_won_meanwhile()
    {
        _game.OpenWithClub("Bees");
        _game.Tap("Choices/League");
        _game.Tap("FTUEDialog/Continue");
        // Only the store is left to be introduced, and he sees that here.
        _game.Until(() => _game.Stage.Has("StoreBadge/Dot") && !_game.Stage.Has("ClubsHomeTab/Count"));
        _game.Until(static () => ModelRoot.Instance!.GuildsLeaderboardManager.CurrentGuildLeaderboard is not null);
        var other = ModelRoot
            .Instance!.GuildsLeaderboardManager.CurrentGuildLeaderboard!.Users.Select(static place => place.Vrid)
            .First(static id => id.Value != ModelRoot.Instance!.GuildsManager.CurrentGuild!.GuildId.Value);
        // It would be introduced among the games.
        ModelRoot.Instance!.GuildsDailyPuzzleUIManager.Seen.HasSeenOneClickJoinDialog.Value = true;
        _game.Tap("GamesHomeTab");
        Happen(call =>
            BackendClubs.AddTrophies(
                call,
                BackendClubs.MembersOf(call, new(other.Value))[0].Player,
                "a good word",
                7654
            )
        );
        _game.Clock.Jump(TimeSpan.FromMinutes(3));
        _game.Tap("ClubsHomeTab");
        // The club may have won some before.
        _game.Until(() =>
            ModelRoot.Instance!.GuildsLeaderboardManager.CurrentGuildLeaderboard?.Find(other)
                is { Score: >= 7654 and var score }
            && _game.Stage.HasText($"{score:N0}")
        );
    }

    [Fact]
    public void The_store_says_what_of_it_the_player_wears_and_leads_to_the_rest()
    {
        _game.OpenWithClub("Bees");
        Happen(static call =>
        {
            for (var place = 0; place < 15; place++)
                call.Feature<Wallet>().Give(call, Self, "daily_puzzle_week_7", $"place {place}");
        });
        _game.Tap("Choices/Store");
        _game.Until(() => _game.Stage.TakeSounds().Contains("sounds/coins"));
        _game.Tap("StoreCoins/Take");
        // With the first ones that everybody gets.
        _game.Until(() => _game.Stage.HasText("170"));
        _game.TapText("Laurel");
        _game.Tap("StoreItem/Buy");
        _game.CloseRewards();
        _game.Tap("StoreItem/Wear");
        // Where such coins come from.
        _game.Tap("StandardDialog/Primary");
        _game.TapText("Laurel");
        _game.Until(() => _game.Stage.HasText("You’re wearing it"));
        _game.Tap("StoreItem/Things");
        _game.Until(() => _game.Stage.Has("ProfileFrames"));
    }

    [Fact]
    public void The_first_coins_of_the_clubs_buy_a_helper()
    {
        _game.OpenClubs();
        _game.Tap("ClubCard_01/Join");
        _game.Tap("ClubWelcome/Ok");
        var economy = ModelRoot.Instance!.EconomyManager;
        _game.Tap("Choices/Store");
        _game.Tap("StoreCoins/Take");
        // Those of the beginning.
        _game.Until(() => economy.GetRemainingUses(EconomyManager.StoreSwapPlusProductId) == 3);
        _game.Until(static () => !ModelRoot.Instance!.DialogManager.HasDialogs);
        _game.TapText("Swap plus");
        _game.Tap("StoreItem/Buy");
        _game.CloseRewards();
        _game.Until(() => economy.GetRemainingUses(EconomyManager.StoreSwapPlusProductId) == 4);
        _game.Until(() => economy.GetRemainingUses(EconomyManager.GuildsCoin) == 0);
        Assert.False(ModelRoot.Instance!.GuildsStoreUIManager.ShouldShowFTUE);
    }

    [Fact]
    public void A_member_lays_the_word_of_the_hour()
    {
        OpenWordOfTheHour();
        // Until the game knows what he has seen, the trophies fly without a word.
        _game.Until(static () => ModelRoot.Instance!.GuildsLeaderboardUIManager.ShouldShowLeaderboardTrophyMomentFtue);
        _game.LayWord();
        // Who leaves meanwhile finds it there again.
        _game.Tap("Header/Back");
        _game.Tap("OneWord/Card");
        _game.Until(static () => BoardPlay.IsIdle && BoardPlay.Board.IsMoveStaged);
        _game.Tap("Tools/Play");
        _game.Until(() => _game.Stage.HasText("+10"));
        _game.CloseTrophyIntroduction();
        _game.Until(() => _game.Stage.HasText("This hour"));
        Assert.Contains(ModelRoot.Instance!.OneWordManager.Words, static word => word.Id == Self.Value);
        // The day's puzzle would introduce itself there.
        ModelRoot.Instance!.GuildsDailyPuzzleUIManager.Seen.HasSeenOneClickJoinDialog.Value = true;
        ModelRoot.Instance!.GuildsDailyPuzzleManager.MarkSeen();
        _game.Tap("OneWordWords/Go");
        _game.Until(static () => ModelRoot.Instance!.GameboardManager.ActiveGameId.Value is null);
        _game.Until(static () => ModelRoot.Instance!.GuildsLeaderboardManager.CurrentMemberGuildLeaderboardScore == 10);
        _game.Until(static () =>
            ModelRoot.Instance!.NavigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.Games
        );
        // The league and the store wait in his club, where he has just been.
        _game.Until(() => !_game.Stage.Has("ClubsHomeTab/Count"));

        _game.Tap("ClubsHomeTab");
        // What others are told while he plays may come after the answer to his word.
        ModelRoot
            .Instance!.OneWordManager.Hour!.CurrentLeaderboard!.Find(static word => word.Id == Self.Value)!
            .EndTime = 0;
        ModelRoot.Instance!.GuildsManager.CurrentGuildMetaUpdatedObservable.Trigger();
        _game.Tap("OneWord/Card");
        _game.Until(() => _game.Stage.HasText("This hour"));

        _game.Tap("OneWordWords/Back");
        OpenTrophySources();
        _game.Tap($"{FindCard("For your word of the hour")}/Done");
        _game.Until(() => _game.Stage.HasText("You’ve had your turn. A new board comes with the next hour."));

        // Also who starts the game by a link gets there, though his club isn't there yet.
        _game.Open(link: "?lx_action=navigate&lx_screen=one_word");
        _game.Until(() => _game.Stage.HasText("This hour"));
    }

    [Fact]
    public void The_clock_of_the_word_of_the_hour_pulses_at_the_beginning_at_half_of_the_time_and_at_a_quarter()
    {
        OpenWordOfTheHour();
        var clock = _game.Stage.Find("WordTime").Get<ClipPlayer>()!;
        List<string> pulses = [];
        var isPulsing = false;
        _game.Until(() =>
        {
            if (clock.IsPlaying && !isPulsing)
                pulses.Add(_game.Stage.Text("WordLeft"));
            isPulsing = clock.IsPlaying;
            return _game.Stage.Text("WordLeft") == "0:30";
        });
        // The board takes a moment to open.
        Assert.InRange(pulses[0], "2:50", "3:00");
        Assert.Equal(["1:30", "0:45"], pulses[1..]);
    }

    [Fact]
    public void From_the_board_of_the_hour_one_is_back_in_the_club_at_once()
    {
        OpenWordOfTheHour();
        var visits = new Heard<DidNavigateEvent>();
        _game.Back();
        _game.Until(static () => ModelRoot.Instance!.GameboardManager.ActiveGameId.Value is null);
        _game.Settle();
        Assert.Equal([NavigationRoute.ClubsChat], visits.Events.Select(static visit => visit.ToRoute.RouteName));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_finds_no_word_in_time_leaves_the_board(bool isInStore)
    {
        OpenWordOfTheHour();
        var root = ModelRoot.Instance!;
        if (isInStore)
            root.NavigationManager.NavigateTo(
                NavigationRoute.Store,
                new BasicNavigationRouteParameters { BackNavigationParams = root.GameboardManager.GetWayBack() }
            );
        _game.Settle();
        Happen(static call => call.Data.Run($"update one_words set start = start - {OneWord.TimeLimit}"));
        ModelRoot.Instance!.OneWordManager.Refresh();
        if (isInStore)
        {
            _game.Until(() => root.OneWordManager.State.Value == OneWordState.Played);
            _game.Back();
        }
        _game.Until(() => _game.Stage.HasText("Time’s up!"));
        _game.Until(static () => ModelRoot.Instance!.GameboardManager.ActiveGameId.Value is null);
        Assert.Equal(OneWordState.Played, ModelRoot.Instance!.OneWordManager.State.Value);
    }

    [Fact]
    public void The_next_hour_brings_its_board_also_to_who_came_to_his_club_by_its_store()
    {
        _game.OpenWithClub("Bees");
        _game.Until(static () => ModelRoot.Instance!.OneWordManager.Hour is not null);
        // As from the prizes of a league.
        ModelRoot.Instance!.NavigationManager.NavigateTo(NavigationRoute.ClubsStore);
        _game.Settle();
        _game.GoTo(_game.Clock.GetUtcNow().AddHours(1));
        _game.Until(static () => ModelRoot.Instance!.OneWordManager.HourTimeLeftSeconds > 0);
    }

    private void OpenTrophySources()
    {
        _game.Tap("Head/Trophies/Pill");
        _game.Until(() => _game.Stage.Has("TrophySources/Panel"));
        _game.Settle();
    }

    /// <summary>Further down, if need be.</summary>
    private string FindCard(string way)
    {
        string? card = null;
        _game.Until(() =>
        {
            card = Enumerable
                .Range(1, 12)
                .Select(static place => $"TrophySource_{place:00}/Head")
                .FirstOrDefault(head => _game.Stage.Has(head) && _game.Stage.Text($"{head}/Title") == way);
            if (card is not null && (_game.Stage.CanTap($"{card}/Go") || _game.Stage.CanTap($"{card}/Done")))
                return true;
            _game.Stage.Drag("TrophySources/Panel", new(0, 200));
            _game.Settle();
            return false;
        });
        return card!;
    }

    /// <summary>In this second his club removes him.</summary>
    private void ReadOfRemoval(string other)
    {
        Happen(static call => BackendClubs.Leave(call, BackendClubs.FindOf(call, Self)!, Self, isRemoved: true));
        _game.Until(() =>
        {
            Assert.False(_game.Stage.HasText(other));
            return _game.Stage.HasText("You’re not in the club anymore");
        });
        _game.Stage.Run(5);
        Assert.False(_game.Stage.HasText(other));
        Assert.True(_game.Stage.HasText("You’re not in the club anymore"));
    }

    private void OpenWordOfTheHour()
    {
        _game.OpenClubs();
        _game.Tap("ClubCard_01/Join");
        _game.Tap("ClubWelcome/Ok");
        _game.Tap("OneWord/Card");
        _game.Tap("FTUESinglePanel/Close");
        _game.Settle();
        // The clock runs for nobody who has only read of it.
        Assert.Equal(OneWordState.NotPlayed, ModelRoot.Instance!.OneWordManager.State.Value);
        _game.Tap("OneWord/Card");
        _game.Until(static () => GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.Idle);
    }

    /// <summary>The members' clients are told.</summary>
    /// <summary>The player is among his games meanwhile.</summary>
    private void EndWeekWithPrize()
    {
        _game.OpenClubs();
        _game.Tap("ClubCard_01/Join");
        _game.Tap("ClubWelcome/Ok");
        // It would be introduced among the games.
        ModelRoot.Instance!.GuildsDailyPuzzleUIManager.Seen.HasSeenOneClickJoinDialog.Value = true;
        _game.Tap("GamesHomeTab");
        // His visit has asked for the prize of a former club. Late enough, it would be given this one.
        _game.AwaitAnswers();
        Happen(static call => BackendClubs.AddTrophies(call, Self, "a very good word", 100_000));
        _game.EndLeagueWeek();
    }

    private void Happen(Action<Call> work) => _game.Backend.Do(work).Finish();
}
