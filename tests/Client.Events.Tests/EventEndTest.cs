using System.Globalization;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Solo;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>An event ends while a guest is in the middle of it.</summary>
public sealed class EventEndTest : IDisposable
{
    private const string TowerIsOpen = "2026-03-22 12:00";

    private TestGame? _open;

    private static ModelRoot Root => ModelRoot.Instance!;

    private TestGame Game => _open!;

    public void Dispose() => _open?.Dispose();

    [Theory]
    [InlineData("2026-03-18", "Word race", "The races are over", "Ghost tower")]
    [InlineData("2026-03-22", "Ghost tower", "The tower is closed", "Super score")]
    [InlineData("2026-03-15", "Super score", "That was super score", "Word race")]
    public void Whoever_comes_back_a_day_later_is_told_and_finds_the_next(
        string day,
        string card,
        string news,
        string next
    )
    {
        Begin($"{day} 12:00");
        Game.TapText(card);
        Game.Until(static () => Root.DialogManager.HasDialogs);
        // No game is asked for, and no partner's move on its way, for a day.
        Game.AwaitAnswers();
        Game.Until(static () =>
            Root.GamesManager.ActiveGames.All(static game =>
                game is { IsLocalPlayersTurn: true, HasPendingMove: false }
            )
        );
        // He has seen what else is on, too.
        foreach (var other in Root.EventCarouselManager.CarouselSections.ToList())
            Root.EventCarouselManager.MarkEventCardAsClicked(other.SectionName);
        Game.Until(() => !Game.Stage.HasText("New"));
        Root.HandleApplicationPause(true);
        Game.Sleep(TimeSpan.FromDays(1));
        Root.HandleApplicationPause(false);
        Game.Until(() => Game.Stage.HasText(news));
        Game.TapText("OK");
        Game.Until(() => !Root.DialogManager.HasDialogs && Game.Stage.HasText(next));
        Game.Until(() => Game.Stage.HasText("New"));
    }

    [Theory]
    [InlineData("2026-03-18", "Word race", "The races are over")]
    [InlineData("2026-03-22", "Ghost tower", "The tower is closed")]
    public void Whoever_follows_a_reminder_too_late_is_told(string day, string card, string news)
    {
        Begin($"{day} 12:00");
        Game.Until(() => Game.Stage.HasText(card));
        // Those that begin by themselves aren't on their way for a day.
        Game.Until(static () =>
            Root
                .SoloChallengeManager.GetActiveSoloChallengeSequences()
                .All(Root.SoloChallengeManager.HasActiveGameForSequence)
        );
        Game.GoTo(Game.Clock.GetUtcNow().AddDays(1));
        Game.Until(() => !Game.Stage.HasText(card));
        ILocalNotificationProvider[] events = [Root.DoziRodoUIManager, Root.DedidAdozavUIManager];
        var reminder = new LocalNotificationIdentifier(default, "expiring");
        events[card == "Word race" ? 0 : 1].GetLocalNotificationConfig(reminder)!.Action!(reminder);
        Game.Until(() => Game.Stage.HasText(news));
    }

    [Fact]
    public void Whoever_enters_the_tower_as_it_closes_is_told()
    {
        Begin("2026-03-23 06:30");
        Game.Until(() => Game.Stage.HasText("Ghost tower"));
        Game.GoTo(new(2026, 3, 23, 6, 58, 57, TimeSpan.Zero));
        SlowLine.Steady = 2;
        Game.TapText("Ghost tower");
        Game.Until(() => Game.Stage.HasText("The tower is closed"));
    }

    [Fact]
    public void Whoever_has_closed_the_game_in_the_tower_is_told_that_his_prizes_are_his()
    {
        Begin(TowerIsOpen);
        WinInTowerAndClose();
        Game.Clock.Jump(TimeSpan.FromDays(1));
        Game.Open();
        Game.UntilHome();
        var reminder = new LocalNotificationIdentifier(default, "expiring");
        Root.DedidAdozavUIManager.GetLocalNotificationConfig(reminder)!.Action!(reminder);
        Game.Until(() => Game.Stage.HasText("What you had won is yours. The tower opens every second week."));
    }

    [Fact]
    public void Whoever_comes_back_hears_of_his_prizes_before_all_that_is_new()
    {
        Begin(TowerIsOpen);
        Game.AddEarlierMoves(20, points: 10, words: "TREE");
        // There the game counts them, and opens what they bring.
        Game.Tap("StandingsHomeTab");
        Game.Until(static () => Root.FeatureProgressionManager.IsFeatureUnlocked(MilestoneFeatureNames.Clubs));
        // The standings may be explained first.
        Game.ReadAllUntil(() => Game.Stage.CanTap("EventsHomeTab") && Game.Stage.Tap("EventsHomeTab"));
        WinInTowerAndClose();
        Game.Clock.Jump(TimeSpan.FromDays(1));
        Game.Open();
        Game.ComeFromBoard();
        // Who goes back from the day's gift at once hasn't read it.
        Game.Until(() => Game.Stage.Has("Week/Claim"));
        Game.CloseGreetings();
        ComeBackToGames();
        Game.Tap("Week/Claim");
        Game.TapText("Continue");
        ComeBackToGames();
        Game.Tap("ClubsIntro/Later");
        ComeBackToGames();
        Game.Until(() => Game.Stage.HasText("The tower is closed"));
    }

    /// <summary>Two weeks later the next one is open.</summary>
    [Fact]
    public void Whoever_comes_back_to_the_next_tower_is_told_that_the_prizes_of_the_last_one_are_his()
    {
        Begin(TowerIsOpen);
        WinInTowerAndClose();
        Game.Clock.Jump(TimeSpan.FromDays(14));
        Game.Open();
        Game.CloseGreetings();
        Game.Tap("FriendsHomeTab");
        // The end of his season may be told late.
        Game.ReadAllUntil(() => Game.Stage.CanTap("GamesHomeTab") && Game.Stage.Tap("GamesHomeTab"));
        Game.ReadAllUntil(() => Game.Stage.HasText("What you had won in the last tower is yours."));
    }

    [Theory]
    [InlineData(1, false, 20, "It opens every second week.")]
    [InlineData(3, false, 3, "What you had won is yours. The tower opens every second week.")]
    [InlineData(3, true, 0, "It opens every second week.")]
    public void Whoever_is_in_the_tower_takes_his_prizes_home_or_has_paid_for_nothing(
        int floor,
        bool hasMetGhost,
        int coins,
        string news
    )
    {
        Begin("2026-03-23 06:30");
        Game.EnterTower();
        Game.Until(() => Game.Stage.Has("TowerCard_01/Closed/Chest"));
        Game.Tap("TowerScreen/Leave");
        // As after some floors of a climb that wasn't free.
        var (state, prizes) = (hasMetGhost ? 1 : 0, floor > 1 ? "tower_coins_1 tower_coins_2" : "");
        Game.Backend.Do(call =>
        {
            var player = Root.UserManager.CurrentUserId;
            Assert.True(call.Feature<Wallet>().Take(call, player, Wallet.Coins, 20, "tower 1"));
            call.Data.Run($"update climbs set is_paid = 1, state = {state}, level = {floor}, prizes = {prizes}");
        });
        var purse = Root.EconomyManager.FetchCurrentUserInventory();
        Game.Until(() => purse.IsCompleted && Root.EconomyManager.CoinBalance == 80);
        var known = Root.ChallengesManager.FetchClassicChallenges(ChallengePollType.ChallengeUpdate, force: true);
        Game.Until(() => known.IsCompleted && !Root.DialogManager.HasDialogs);
        Game.TapText("Ghost tower");
        Game.Until(() => Game.Stage.Has(hasMetGhost ? "TowerRescue/Go" : "TowerCard_01/Closed/Chest"));
        var before = Root.EconomyManager.CoinBalance;

        Game.GoTo(new(2026, 3, 23, 6, 58, 58, TimeSpan.Zero));
        Game.Until(() => Game.Stage.HasText(news) || SeesPrizes());
        Game.Until(() => Root.EconomyManager.CoinBalance == before + coins);
        Game.TapText("OK");
        Game.Until(() => !Root.DialogManager.HasDialogs && !Game.Stage.HasText("Ghost tower"));
    }

    [Fact]
    public void A_game_of_super_score_goes_on()
    {
        Begin("2026-03-16 06:30");
        Game.BeginSuperScore();
        Game.Until(static () => Root.GameboardManager.IsAttachedTo(GameType.VadevIdeve));
        var game = (GameModel)BoardPlay.Board.Simulation.Game;
        Assert.NotNull(Game.PlayWord(game));
        Game.GoTo(new(2026, 3, 16, 7, 0, 1, TimeSpan.Zero));
        Game.Until(static () => !Root.VadevIdeveManager.IsChallengeActive);
        while (Game.PlayWord(game) is not null) { }
        Assert.False(game.IsOutOfSync);
        Game.Until(() => Game.Stage.HasText("You won!"));
    }

    private void WinInTowerAndClose()
    {
        Game.EnterTower();
        Game.Until(() => Game.Stage.Has("TowerCard_01/Closed/Chest"));
        Game.Tap("Cards/TowerCard_01");
        Game.Until(static () => Root.DedidAdozavManager.UserGoalData!.CurrentLevel == 2);
        Game.Close();
    }

    private void Begin(string time)
    {
        _open = new TestGame(
            time: DateTimeOffset.Parse(time, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal)
        );
        Game.OpenEvents();
    }

    /// <summary>Popups leave some minutes between them.</summary>
    private void ComeBackToGames()
    {
        Game.Sleep(TimeSpan.FromMinutes(21));
        Game.Tap("FriendsHomeTab");
        Game.Tap("GamesHomeTab");
    }

    /// <summary>Goes on from what he has won.</summary>
    private bool SeesPrizes()
    {
        if (Root.DialogManager.DialogStack.GetDialog<Store.RewardsDialogViewModel>() is { ShowOk: true } prizes)
            prizes.GoToNext();
        return false;
    }
}
