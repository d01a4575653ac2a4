/*
 * Takes a player through a season of prizes, its gold pass and above all its end, by moving the
 * game's clock. Each test starts with Begin, directly or through AskForGold, which builds the game
 * at a time relative to End and waits until the client knows the expected level and prizes.
 * OpenSeason or MarkSeasonStarted then gets the season going, and GoTo brings the clock close to
 * End or past it. What the player sees is read from the stage, what he owns from the managers
 * behind Root and Pass.
 */
using System.Numerics;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.People;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class SeasonGameTest : IDisposable
{
    /// <summary>
    /// Built on the back end's own reckoning of a season's start, so that the tests share its
    /// calendar. Test times count from here: AddDays(-9) is 19 days into the 28.
    /// </summary>
    private static readonly DateTimeOffset End = Seasons.StartOf(new(2026, 3, 2, 12, 0, 0, TimeSpan.Zero)).AddDays(28);

    /// <summary>
    /// Null until Begin makes it, since the tests need different times, content and devices.
    /// Dispose therefore allows for a test that failed before that.
    /// </summary>
    private TestGame? _game;

    private static ModelRoot Root => ModelRoot.Instance!;

    private static RewardsPassManager Pass => Root.RewardsPassManager;

    private TestGame Game => _game!;

    public void Dispose() => _game?.Dispose();

    [Fact]
    public void The_gold_pass_brings_a_frame_that_can_be_put_on_and_all_is_there_after_a_restart()
    {
        Begin(End.AddDays(-9));
        OpenSeason();
        Game.Tap("PassLevel_01/Gold");
        Game.Tap("PassPrize/Screen/Panel/Gold");
        Game.Tap("PassPurchase/Screen/Panel/Buy");
        Game.TapText("Buy");
        Game.Tap("PassBought/Screen/Panel/Ok");
        // The same prize as before the purchase. Then it led to the offer of the pass, now it can
        // be put on.
        Game.Tap("PassLevel_01/Gold");
        Game.TapText("Put it on");
        Game.Until(() =>
            Root.ProfileFramesManager.ProfileFrameId.StartsWith("profile_frame_", StringComparison.Ordinal)
        );
        var (prizes, frame) = (Pass.Claimables.Count, Root.ProfileFramesManager.ProfileFrameId);
        // Begin left three prizes; with gold bought and the frame put on, there are five.
        Assert.Equal(5, prizes);

        // Opening the same TestGame again is the restart. The model may be null while the client
        // starts, so the wait checks that first.
        Game.Open();
        Game.Until(() => ModelRoot.Instance is not null && Pass.HasVipForCurrentSeason);
        Game.Until(() => Pass.Claimables.Count == prizes && Root.ProfileFramesManager.ProfileFrameId == frame);
    }

    [Fact]
    public void A_season_that_ends_before_the_players_eyes_brings_what_is_left_and_greets_him_in_the_next()
    {
        Begin(End.AddHours(-1));
        OpenSeason();
        Game.Tap("Bar/Back");
        Game.Until(() => Game.Stage.CanTap("NewGame"));
        var (coins, season) = (Root.EconomyManager.CoinBalance, Pass.CurrentRewardsPassDooberChallenge!.Id);
        // Read while the old season still runs, so that the dialog is held against the theme of
        // the season that ended and not of the next.
        var ink = Root.ThemedAssetService.GetThemeConfig(ThemedFeature.RewardsPass)!.GetColor("ink");
        // Stops three seconds short, so that the running client lives through the end itself.
        Game.GoTo(End.AddSeconds(-3));
        // Levels count from 0 in the model and from 1 for the player: Begin's level 2 is shown as
        // 3.
        Game.Until(() => Game.Stage.HasText("You reached level 3"));
        Assert.Equal(ink, Game.Stage.Find("SeasonEnd/SeasonName").Get<TextGraphic>()!.Color);
        Game.Tap("SeasonEnd/Screen/Panel/Ok");
        // One prize is also what Begin expects at level 0, so here it means that the new season's
        // prizes have replaced the old ones.
        Game.Until(() => Root.EconomyManager.CoinBalance == coins + 10 && Pass.Claimables.Count == 1);
        Game.TapText("Let’s go");
        Game.Until(() => Game.Stage.Has("Season/Panel"));
        Game.Settle();
        Game.Stage.Drag("Season/Panel", new(0, -300));
        Game.Until(() => Game.Stage.HasText("0 of 30 keys"));
        Assert.NotEqual(season, Pass.CurrentRewardsPassDooberChallenge.Id);
    }

    [Fact]
    public void Whoever_never_left_the_first_level_isnt_told_at_the_end_that_he_reached_it()
    {
        // Without keys the level stays 0, the player's first. The dialog then has to show Farewell
        // in place of Reached.
        Begin(End.AddHours(-1), hasKeys: false);
        Root.SeasonNewsUIManager.MarkSeasonStarted();
        Game.UntilHome();
        Game.GoTo(End.AddSeconds(-3));
        Game.Until(() => Game.Stage.CanTap("SeasonEnd/Screen/Panel/Ok"));
        Assert.True(Game.Stage.Has("SeasonEnd/Screen/Panel/Farewell"));
        Assert.False(Game.Stage.Has("SeasonEnd/Screen/Panel/Reached"));
    }

    [Fact]
    public void Whoever_looks_at_a_season_as_it_ends_hears_of_that_there_and_goes_on_to_the_page_of_the_next()
    {
        Begin(End.AddHours(-1));
        OpenSeason();
        Game.Settle();
        var before = Pass.Theme.Name;
        Game.GoTo(End.AddSeconds(-3));
        UntilOverSeason("You reached level 3");
        // It doesn't tell of the next one's time.
        Assert.EndsWith("s left", Game.Stage.Text("Time/Left"));
        Game.Tap("SeasonEnd/Screen/Panel/Ok");
        UntilOverSeason("Let’s go");
        Assert.NotEqual(before, Game.Stage.Text("Season/Panel/Bar/Title"));
        Game.TapText("Let’s go");
        // A single step back has to lead to the games, so the next season's page mustn't lie on
        // top of the old one.
        Game.Tap("Season/Panel/Bar/Back");
        Game.Until(() => Game.Stage.CanTap("NewGame"));

        // Checks the page on each poll, so that leaving it fails the test even if it is back by
        // the time the text shows.
        void UntilOverSeason(string text) =>
            Game.Until(() =>
            {
                Assert.True(Game.Stage.Has("Season/Panel"));
                return Game.Stage.HasText(text);
            });
    }

    [Fact]
    public void Whoever_agrees_to_pay_for_the_gold_pass_after_the_end_has_that_of_the_next_season()
    {
        var before = AskForGold();
        Game.GoTo(End.AddSeconds(1));
        Game.Until(() => Pass.Theme.Name != before);
        Game.Settle();
        // Reads Pass.Theme afresh, so the dialog that was opened for the old season must by now
        // show the next one's picture.
        AssertOffered();
        Game.TapText("Buy");
        Game.Until(() => Game.Stage.HasText("It’s yours!"));
        Assert.True(Pass.HasVipForCurrentSeason);
        Assert.False(Game.Stage.HasText("Your previous season is over"));
    }

    [Fact]
    public void Whoever_has_paid_for_the_gold_pass_before_the_end_is_thanked_for_that_one_when_it_comes_later()
    {
        var before = AskForGold();
        var isLost = true;
        // The function reads isLost at each call, so answers about purchases are cut off until it
        // is set to false below. By then the season has changed, and the client learns only in the
        // new one of what was paid in the old.
        Game.NextCut = address =>
            isLost && address.Contains("device_store/purchases", StringComparison.Ordinal)
                ? Cut.BeforeAnswer
                : Cut.None;
        Game.TapText("Buy");
        Game.Stage.Run(2);
        Game.GoTo(End.AddSeconds(1));
        Game.Until(() => Pass.Theme.Name != before);
        isLost = false;
        Game.Until(() => Game.Stage.HasText("It’s yours!"));
        Assert.True(Game.Stage.HasText("Your previous season is over"));
        Assert.False(Pass.HasVipForCurrentSeason);
        // The purchase counts for the season in which it was paid, so the gold prizes lie among
        // the previous ones.
        Assert.Contains(Pass.PreviousClaimables, static prize => prize.Data.Vip == true);
    }

    [Fact]
    public void Whoever_comes_back_after_a_month_can_read_with_whom_to_begin_though_his_last_season_says_good_bye()
    {
        const string Hint = "Good to have you back! Here’s somebody who answers at once.";
        Begin(End.AddDays(-9), device: Device.Tablet768);
        OpenSeason();
        Game.Tap("Bar/Back");
        Game.Settle();
        // Closed before the jump, so that no client lives through the month. With 9 days left and
        // 31 gone by, the season has been over for 22 days at the next start.
        Game.Close();
        Game.Clock.Jump(TimeSpan.FromDays(31));
        Game.Open();
        // Either may come first. The hint may have begun just before the dialog, and is there below it then.
        Game.Until(() => Game.Stage.Has("SeasonEnd") || Game.Stage.HasText(Hint));
        Game.Settle();
        // Taken after settling, as the dialog may have come over the hint meanwhile. Without a
        // dialog the hint has been read, and going back clears the way for the dialog. Otherwise
        // the hint must show once the dialog is closed.
        var isRead = !Game.Stage.Has("SeasonEnd");
        if (isRead)
            Game.Back();
        Game.Tap("SeasonEnd/Screen/Panel/Ok");
        Game.Until(() => isRead || Game.Stage.HasText(Hint));
    }

    [Fact]
    public void Who_has_all_levels_reads_as_the_season_ends_neither_of_more_nor_that_it_is_new()
    {
        Begin(End.AddDays(-9));
        Game.AddEarlierMoves(30, points: 14, "OX");
        OpenAllLevels();
        Game.Tap("SeasonAlert");
        Game.TapText("Let’s go");
        Game.Tap("Bar/Back");
        Game.UntilHome();
        Assert.Equal("SeasonPassStartDialog", SeasonMessage());
        Game.GoTo(End.AddHours(-8));
        Game.Open();
        Game.CloseGreetings();
        Game.VisitGamesUntil("All levels are open");
        Assert.Equal("All levels are open", Game.Stage.Text("SeasonEndsSoon/Screen/Panel/Further"));
        Assert.Equal("SeasonPassEndingSoonDialog", SeasonMessage());

        // Single fails on two matches too, so the message about the end must have replaced the one
        // about the start.
        static string SeasonMessage() =>
            Assert.Single(Root.InboxScreenUIManager.SortedMessages, static one => one.Id.StartsWith("SeasonPass")).Id;
    }

    [Fact]
    public void Who_begins_in_the_last_days_is_told_once_how_many_are_left_and_sold_none_of_them()
    {
        Begin(End.AddDays(-2));
        Game.AddEarlierMoves(30, points: 14, "OX");
        OpenSeason();
        Game.Settle();
        Assert.False(Game.Stage.Has("BuyPass"));
        Game.Tap("Bar/Info");
        Game.TapText("Got it");
        Game.Tap("Bar/Back");
        Game.Open();
        Game.CloseGreetings();
        // Visits several times, as a reminder might not come on the first.
        for (var visit = 0; visit < 5; visit++)
        {
            Game.VisitGames();
            Assert.False(Game.Stage.Has("SeasonEndsSoon"));
        }
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(9, true)]
    public void After_a_turn_the_gold_pass_is_offered_unless_the_player_has_come_for_the_last_days(
        int daysLeft,
        bool isOffered
    )
    {
        Begin(End.AddDays(-daysLeft));
        _ = Root.EconomyManager.ClaimClaimableInventoryItems([.. Pass.Claimables.Select(static item => item.Id)]);
        Game.Until(() => Pass.Claimables.Count == 0);
        // Nothing may be offered before the season is started, in either case. What comes after
        // MarkSeasonStarted is thus due to that call.
        Assert.Empty(Root.SeasonNewsUIManager.GetAfterTurnBanners(isOnBoard: true));
        Root.SeasonNewsUIManager.MarkSeasonStarted();
        Assert.Equal(isOffered, Root.SeasonNewsUIManager.GetAfterTurnBanners(isOnBoard: true).Any());
    }

    [Fact]
    public void Who_comes_in_the_last_hours_is_greeted_in_the_next_season_and_may_stay_among_his_games()
    {
        Begin(End.AddHours(-2));
        Game.TapText("Prizes are waiting for you");
        Game.Settle();
        Assert.False(Game.Stage.Has("SeasonStart"));
        Game.Tap("Bar/Back");
        Game.UntilHome();
        for (var visit = 0; visit < 3; visit++)
        {
            Game.VisitGames();
            Assert.False(Game.Stage.Has("SeasonStart"));
        }
        Game.GoTo(End.AddSeconds(-3));
        Game.Tap("SeasonEnd/Screen/Panel/Ok");
        Game.Until(() => Game.Stage.Has("SeasonStart/Screen/Panel/How"));
        Game.Settle();
        Game.Stage.Run(1);
        // Taps beside the greeting and not on its button, which closes it without leaving the
        // games.
        Game.Stage.Tap(new Vector2(10, 400));
        Game.Until(() => !Game.Stage.Has("SeasonStart"));
        Game.Settle();
        Assert.Equal(NavigationRoute.Games, Root.NavigationManager.CurrentRoute.Value?.RouteName);
    }

    [Theory]
    [InlineData(9, true)]
    [InlineData(2, false)]
    public void On_its_last_day_the_store_shows_the_gold_pass_only_to_who_has_played_the_season(int days, bool isThere)
    {
        // Both cases look at the store one day before the end. They differ only in when the season
        // was started, 9 or 2 days ahead of it.
        Begin(End.AddDays(-days));
        Root.SeasonNewsUIManager.MarkSeasonStarted();
        Game.UntilHome();
        Game.GoTo(End.AddDays(-1));
        Game.UntilHome();
        Game.TapText("Store");
        // A price shows that the offers have arrived. Otherwise a missing gold pass could just
        // mean a page that is still loading.
        Game.Until(() => Game.Stage.HasText("$0.99"));
        Game.Settle();
        Assert.Equal(isThere, Game.Stage.HasText("A golden prize on every level"));
    }

    [Fact]
    public void Whoever_is_reminded_of_the_end_on_the_last_level_sees_over_the_season_what_gold_would_still_bring()
    {
        Begin(End.AddDays(-2));
        OpenAllLevels();
        Root.SeasonNewsUIManager.MarkSeasonStarted();
        Game.UntilHome();
        var reminder = new LocalNotificationIdentifier(LocalNotificationFeature.SeasonPass, "ending_soon");
        // Runs the reminder's action directly, in place of a tap on the notification.
        Root.Get<SeasonRemindersManager>().GetLocalNotificationConfig(reminder)!.Action!(reminder);
        Game.Tap("PassUpsell/Screen/Panel/Later");
        Game.Until(() => Game.Stage.CanTap("GoalsTab"));
    }

    [Fact]
    public void Prizes_of_the_kinds_that_are_claimed_by_themselves_come_among_the_games()
    {
        Begin(
            End.AddDays(-9),
            TestContent.With(("lxo3_season_pass", "auto_claim_mb_types", """["season_coins_10"]"""))
        );
        // Until then, nothing comes among the games.
        Game.Until(static () =>
            Root is { PopupEventsTriggersManager.IsStartOver: true, EconomyManager.CoinBalance: > 0 }
        );
        // Noted only once the balance is above 0, as one read too early would spoil the comparison
        // at the end.
        var coins = Root.EconomyManager.CoinBalance;
        ((ProtoDatabase)Root.Plenk.Get<IProtoDatabase>()).Add([
            new ProtoPopupTriggerConfig { Id = "OnEnterGamelist", PopupPriority = ["SeasonPassAutoClaimMysteryBox"] },
        ]);
        // Leaves the games and comes back, because the popup order just added applies on entering
        // them.
        Game.Tap("FriendsHomeTab");
        Game.Tap("GamesHomeTab");
        Game.TapText("Continue");
        // One of Begin's three prizes has been claimed, the one that brings the ten coins.
        Game.Until(() => Pass.Claimables.Count == 2);
        Game.Until(() => Root.EconomyManager.CoinBalance == coins + 10);
    }

    /// <summary>Until the store asks, ten minutes before the season's end.</summary>
    /// <returns>The season's name.</returns>
    private string AskForGold()
    {
        Begin(End.AddMinutes(-10));
        OpenSeason();
        Game.Tap("PassLevel_01/Gold");
        Game.Tap("PassPrize/Screen/Panel/Gold");
        Game.Tap("PassPurchase/Screen/Panel/Buy");
        Game.Until(() => Game.Stage.CanTapText("Buy"));
        AssertOffered();
        // Lets the caller see when the next season has come, by waiting for another name.
        return Pass.Theme.Name;
    }

    /// <summary>The pass of the season that runs. The dialog shows it, and doesn't name it.</summary>
    private void AssertOffered() =>
        Assert.Same(
            AssetManager.LoadAssetAsync<Sprite>(Pass.Theme.GetPicture("icon_vip")!).WaitInPlace(),
            Game.Stage.Find("PassPurchase/Screen/Panel/Pass/Picture").Get<Picture>()!.Sprite
        );

    /// <param name="hasKeys">For two levels.</param>
    private void Begin(DateTimeOffset time, BackendContent? content = null, Device? device = null, bool hasKeys = true)
    {
        _game = new TestGame(content, time) { Device = device ?? Device.Phone375 };
        Game.Open();
        Game.Tap("Guest");
        Game.Until(() => Pass.CurrentRewardsPassDooberChallenge is not null);
        var player = Root.UserManager.CurrentUserId;
        // The keys go into the wallet at the back end, past the client, which has to hear of them
        // before the last wait can end.
        if (hasKeys)
            Game.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "goal_keys_80", "gift")).Finish();
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        // With keys the player is at level 2 with three prizes ready, without them at level 0 with
        // one.
        var level = hasKeys ? 2 : 0;
        Game.Until(() => Pass.CurrentRewardsPassDooberChallenge?.Level == level && Pass.Claimables.Count == level + 1);
    }

    /// <summary>All free prizes are taken.</summary>
    private void OpenAllLevels()
    {
        var player = Root.UserManager.CurrentUserId;
        Game.Backend.Do(call => call.Feature<Seasons>().AddKeys(call, player, 4000)).Finish();
        // A LevelTarget of 0 marks that no level is left to reach.
        Game.Until(() => Pass is { CurrentRewardsPassDooberChallenge.LevelTarget: 0, Claimables.Count: > 30 });
        // The call's result is dropped, so the wait for an empty list is what shows that the claim
        // went through.
        _ = Root.EconomyManager.ClaimClaimableInventoryItems([.. Pass.Claimables.Select(static item => item.Id)]);
        Game.Until(() => Pass.Claimables.Count == 0);
    }

    private void OpenSeason()
    {
        Game.TapText("Prizes are waiting for you");
        // With more than a day left a greeting has to be confirmed first. Later than that it
        // doesn't come, and there would be no button to tap.
        if (Pass.TimeLeftInCurrentSeason > TimeUtils.DayInSeconds)
            Game.TapText("Let’s go");
    }
}
