using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Goals;

public sealed class RewardsPassTest : IDisposable
{
    private readonly SilentTrackService _told = new();
    private TestApp _app;

    public RewardsPassTest()
    {
        _app = new TestApp(
            table =>
                table
                    .AddProfilesAndBelow()
                    .AddStore()
                    .AddGoals()
                    .AddThemes()
                    .Add(root => new AnalyticsManager(_told, root.ExvoManager, static () => default)),
            device: Device.Window1280
        );
        _ = _app.Get<AnalyticsManager>();
        _ = _app.Get<ExternalAssetManager>();
        _ = _app.Get<RewardsPassUIManager>();
        _ = _app.Get<CustomTilesUIManager>();
        _ = _app.Get<PersonalDailyGoalsStreakUIManager>();
        _app.Play();
        _app.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        _app.Until(() => Pass.HasActiveChallenge && Pass.VipPackage is { LocalizedCost: not null });
        var player = _app.Get<UserManager>().CurrentUserId;
        _app.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "goal_keys_80", "gift"));
        _ = _app.Get<ChallengesManager>().FetchPersonalChallenges(ChallengePollType.ChallengeUpdate, force: true);
        _ = _app.Get<EconomyManager>().FetchCurrentUserInventory();
        _app.Until(() => Pass is { Claimables.Count: 3, CurrentRewardsPassDooberChallenge.Level: 2 });
    }

    private RewardsPassManager Pass => _app.Get<RewardsPassManager>();

    /// <summary>How much of the first day of a streak is full.</summary>
    private float Part => _app.Stage.Find("StreakDay_01/Full").Get<Picture>()!.Fill;

    private int Coins => _app.Get<EconomyManager>().CoinBalance;

    public void Dispose() => _app.Dispose();

    [Fact]
    public void All_prizes_can_be_taken_at_once_and_those_of_the_gold_pass_after_it_is_bought()
    {
        var coins = Coins;
        OpenPrizes();
        Assert.Equal("Claim all", _app.Stage.Text("ClaimAll"));
        TakeAll();
        Assert.Equal((0, coins + 10), (Pass.Claimables.Count, Coins));

        var link = new DeepLinkParameters { LxSection = DeepLinkSection.PurchaseDialog };
        Assert.Equal((true, true), (Pass.IsDeepLinkValid(link), IsSoldByLinks()));
        _app.Stage.Tap("BuyPass");
        _app.Run(1);
        Assert.Equal("Buy for $4.99", _app.Stage.Text("PassPurchase/Screen/Panel/Buy"));
        _app.Stage.Tap("PassPurchase/Screen/Panel/Buy");
        _app.Until(() => _app.Stage.HasText("Prizes waiting for you: 3"));
        Assert.True(Pass.HasVipForCurrentSeason);
        Assert.Equal((false, false), (Pass.IsDeepLinkValid(link), IsSoldByLinks()));
        _app.Run(1);
        _app.Stage.Tap("PassBought/Screen/Panel/Ok");
        _app.Run(1);
        var radars = _app.Get<EconomyManager>().GetRemainingUses("heat_map_product");
        _app.Stage.Tap("PassLevel_03/Gold");
        _app.Until(() => _app.Get<EconomyManager>().GetRemainingUses("heat_map_product") == radars + 1);
        Assert.Equal(2, Pass.Claimables.Count);

        bool IsSoldByLinks() =>
            _app.Get<StoreManager>()
                .IsPackageInStore(_app.Get<EconomyManager>().GetPackageModel(RewardsPassManager.PremiumPass)!);
    }

    [Fact]
    public void Tiles_among_the_prizes_get_their_look_as_soon_as_a_new_device_knows_it()
    {
        var styles = _app.Get<CustomTilesManager>();
        _app.Until(() => styles.HasStyles);
        var line = new TaskCompletionSource();
        _app.Answers.Held = request => request.RequestId == "get_custom_tiles" ? line.Task : Task.CompletedTask;
        styles.Model.StaticData.Clear();
        OpenPrizes();
        var own = FaceOfNextTile();
        _ = styles.FetchCustomTilesData(force: true);
        line.SetResult();
        _app.Until(() => FaceOfNextTile() != own);

        string FaceOfNextTile() =>
            _app.Stage.Describe().Split('\n').First(static line => line.Contains("PeekThing/Tile/Face"));
    }

    [Theory]
    [InlineData("true")]
    [InlineData("false")]
    public void A_single_prize_that_is_left_of_the_last_season_can_be_taken(string canClaimAll)
    {
        _app.Choose(ExvoOptimizations.SeasonPassConvenientClaim, ("claim_all_enabled", canClaimAll));
        var (last, left) = (Pass.CurrentRewardsPassDooberChallenge!, Pass.Claimables[0].Id);
        _app.Skip(TimeSpan.FromSeconds(last.TimeLeftSeconds + 1));
        _app.Until(() => Pass.HasActiveChallenge && Pass.CurrentRewardsPassDooberChallenge!.Id != last.Id);
        // The first prize of the new one waits too.
        _ = _app.Get<EconomyManager>().FetchCurrentUserInventory();
        _app.Until(() => Pass.FirstClaimableLevel == 0);
        _app.Backend.Do(call => call.Data.Run($"update claimables set is_claimed = 1 where id <> {left}"));
        _ = _app.Get<EconomyManager>().FetchCurrentUserInventory();
        _app.Until(() => Pass is { Claimables.Count: 1, PreviousClaimables.Count: 1 });
        OpenPrizes();
        _app.Stage.Tap("ClaimAll");
        _app.Until(() => Pass.Claimables.Count == 0);
    }

    [Fact]
    public void While_a_prize_is_on_its_way_the_screen_says_so()
    {
        OpenPrizes();
        var line = new TaskCompletionSource();
        _app.Answers.Held = request =>
            request.RequestId == "post_inventory_items_claim" ? line.Task : Task.CompletedTask;
        _app.Stage.Tap("ClaimAll");
        _app.Run(1);
        Assert.True(_app.Stage.Has("Spinner"));
        line.SetResult();
        _app.Until(() => Pass.Claimables.Count == 0);
        _app.Run(1);
        Assert.False(_app.Stage.Has("Spinner"));
    }

    /// <summary>The level slides up behind the title then.</summary>
    [Fact]
    public void Who_has_scrolled_through_the_prizes_finds_his_way_back()
    {
        OpenPrizes();
        _app.Stage.Drag("PassLevel_04/Free", new(0, 200));
        _app.Run(1);
        _app.Stage.Tap("Bar/Back");
        _app.Until(() => !_app.Stage.Has("PrizesTab"));
    }

    /// <summary>The level comes back for the keys, with the tabs below it.</summary>
    [Fact]
    public void Goals_that_were_scrolled_do_not_show_above_the_tabs_while_keys_fly()
    {
        OpenScrolledGoals();
        var (tabs, goal) = (_app.Stage.Find("Season/Tabs").Box!, _app.Stage.Find("Season/List/Contents").Box!);
        var place = goal.Position.Y;
        Assert.True(_app.Stage.Tap("Season/List/Claim"));
        _app.Run(0.3);
        var window = _app.Stage.Find("Season/Goals").Box!;
        Assert.InRange(tabs.ToLocal(window.ToWorld(new(0, window.Area.Top, 0))).Y, -100, tabs.Area.Corner.Y);
        Assert.Equal(place, goal.Position.Y, 0.1);
        // The list goes to the next goal by itself, and no tab runs away from a finger.
        var (height, offset) = (tabs.Position.Y, goal.AnchoredPosition.Y);
        _app.Stage.RunUntil(() => goal.AnchoredPosition.Y != offset);
        Assert.Equal(height, tabs.Position.Y, 0.01);
        _app.Stage.Turn("Season/List", -1);
        Assert.InRange(tabs.ToLocal(window.ToWorld(new(0, window.Area.Top, 0))).Y, -100, tabs.Area.Corner.Y);
    }

    [Fact]
    public void A_tab_is_chosen_where_it_lay_until_the_level_came_back_for_the_keys()
    {
        OpenScrolledGoals();
        Assert.True(_app.Stage.Tap("Season/List/Claim"));
        _app.Run(0.5);
        // It has gone down by almost twice its height.
        _app.Stage.TapOn("Season/Tabs/PrizesTab", new(0.5f, 2.3f), count: 1);
        _app.Run(0.5);
        Assert.True(_app.Stage.Has("PrizesChosen"));
    }

    /// <summary>Some can be claimed.</summary>
    private void OpenScrolledGoals()
    {
        var player = _app.Get<UserManager>().CurrentUserId;
        _app.Backend.Do(call =>
        {
            for (var plays = 0; plays < 2; plays++)
                call.Data.Run(
                    $"insert into plays values ({player.Value}, 1001, 1, {call.Unix}, 20, 'TWO', 0, 0, 0, 0, 0, '')"
                );
            // Its use is no goal of this day, but has them looked at.
            call.Feature<Wallet>().Take(call, player, "hindsight_product", 1, "test");
        });
        _ = _app.Get<ChallengesManager>().FetchPersonalChallenges(ChallengePollType.Debug, force: true);
        _app.Until(() => _app.Get<PersonalGoalsListUIManager>().ClaimableGoalsCount > 0);
        _app.Get<DialogManager>().SpawnDialogWithData<RewardsPassScreenViewModel>();
        _app.Run(2);
        _app.Stage.Turn("Season/List", -1);
        _app.Run(2);
    }

    [Fact]
    public void Several_of_one_prize_are_named_in_the_plural()
    {
        var prize = Pass.Rewards.First(prize => prize is { FirstProductIdentifier: "hindsight_product", Quantity: 2 });
        _app.Get<DialogManager>().SpawnDialogWithData<AchievementsDialogSeasonPassViewModel>(prize);
        _app.Run(1);
        Assert.True(_app.Stage.HasText("2 hindsights"));
    }

    [Fact]
    public void The_offer_shows_the_frame_and_the_tiles_that_only_gold_brings_and_nothing_twice()
    {
        _app.Get<RewardsPassUIManager>().ShowVIPUnlockDialog("test");
        _app.Run(1);
        var offer = _app.Get<DialogManager>().DialogStack.GetDialog<RewardsPassPurchaseDialogViewModel>()!;
        var exclusive = offer.Object.Below<RewardsPassExclusiveRewardsContainerViewModel>().Single();
        Assert.StartsWith("profile_frame_", Pass.Rewards.First(prize => prize.IsVip).FirstProductIdentifier);
        Assert.Equal(Pass.Rewards.First(static prize => prize.IsVip).Icon, exclusive.ProfileFrame);
        // Maple or Frost, as the season has it.
        Assert.Matches("^[MF]$", _app.Stage.Text("Exclusive/Tiles/Tile/Letter"));
        Assert.NotNull(exclusive.TilesetAssetId);
        Assert.DoesNotContain(offer.Preview, prize => Equals(prize.Icon, exclusive.ProfileFrame));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_whoever_still_sees_ads_is_promised_a_season_without_them(bool hasNoAds)
    {
        var player = _app.Get<UserManager>().CurrentUserId;
        if (hasNoAds)
            _app.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "lxo3_bundle_ads_free", "bought"));
        _app.Get<EconomyManager>().FetchCurrentUserInventory();
        _app.Until(() => _app.Get<EconomyManager>().HasNoAds() == hasNoAds);
        OpenPrizes();
        TakeAll();
        _app.Stage.Tap("BuyPass");
        _app.Run(1);
        Assert.Equal(
            (!hasNoAds, !hasNoAds),
            (_app.Stage.HasText("No promo banners until the season ends."), _app.Stage.HasText("No promo banners"))
        );
        _app.Stage.Tap("PassPurchase/Screen/Panel/Later");
        _app.Run(1);
        var season = Pass.CurrentRewardsPassDooberChallenge!;
        _app.Get<DialogManager>()
            .SpawnDialogWithData<RewardsPassUpsellOverlayViewModel>(
                season.RewardsPassChallengeRewards.Find(level => level.Level == season.LastUsualLevel)
            );
        _app.Run(1);
        Assert.Equal(
            (!hasNoAds, !hasNoAds),
            (_app.Stage.Has("PassUpsell/Screen/Panel/Quiet"), _app.Stage.HasText("No promo banners"))
        );
    }

    [Fact]
    public void The_offer_goes_when_the_pass_comes_though_the_answer_to_its_purchase_was_lost()
    {
        using var expected = new RecordedLog();
        _app.Get<RewardsPassUIManager>().ShowVIPUnlockDialog("test");
        _app.Run(1);
        _app.Connection.NextCut = url =>
            url.EndsWith("iap/v3/transactions", StringComparison.Ordinal) ? Cut.BeforeAnswer : Cut.None;
        _app.Stage.Tap("PassPurchase/Screen/Panel/Buy");
        _app.Until(() =>
        {
            _app.Run(1);
            return _app.Stage.HasText("On its way");
        });
        _ = _app.Get<ChallengesManager>().FetchPersonalChallenges(ChallengePollType.Debug, force: true);
        _app.Until(() => Pass.HasVipForCurrentSeason);
        _app.Stage.Tap(text: "OK");
        _app.Run(1);
        Assert.False(_app.Get<DialogManager>().HasDialogs);
    }

    [Theory]
    [InlineData(2, 0)]
    [InlineData(4, 1)]
    public void The_gold_pass_is_offered_again_only_where_that_is_wanted_and_after_a_pause(int hours, int offers)
    {
        var news = _app.Get<SeasonNewsUIManager>();
        var dialogs = _app.Get<DialogManager>();
        Open();
        dialogs.ForceCloseAllDialogs();
        _app.Skip(TimeSpan.FromHours(hours));
        Open();
        Assert.Equal(0, CountOffers());

        _app.Choose(
            ExvoOptimizations.SeasonPassMainRewards,
            ("start_of_season_repop_enabled", "true"),
            ("repop_cooldown_hours", "[3]")
        );
        Open();
        Open();
        Assert.Equal(offers, CountOffers());

        int CountOffers() =>
            dialogs.DialogStack.AllDialogs.Count(static one =>
                one.Object.Below<RewardsPassPurchaseDialogViewModel>().Any()
            );

        void Open()
        {
            news.OnEvent(
                new DidNavigateEvent(new(new ProtoNavigationRoute { Route = NavigationRoute.RewardsPass }), null)
            );
            _app.Run(1);
        }
    }

    [Theory]
    [InlineData(false, "Seasons begin soon")]
    [InlineData(true, "The next season is on its way")]
    public void Between_seasons_the_locked_card_says_what_comes(bool hasHadOne, string title)
    {
        _app.Get<RemoteStorageManager>().Facade<RemoteStorageModel.SeasonPass>().Model.FtueSeen.Value = hasHadOne;
        var card = new SceneObject("Card").Add<RewardsPassHudViewModel>();
        card.Show(new(RewardsPassHudAlertState.UnlockingSoon, Prize: null, Count: 0));
        card.OnLockedHUDPress();
        Assert.Empty(_app.Get<DialogManager>().DialogStack.AllDialogs);
        card.Show(new(RewardsPassHudAlertState.ComingSoon, Prize: null, Count: 0));
        card.OnLockedHUDPress();
        _app.Run(1);
        Assert.True(_app.Stage.HasText(title));
    }

    [Fact]
    public void The_gold_pass_comes_into_the_place_of_the_claiming_once_no_prize_waits()
    {
        OpenPrizes();
        foreach (var (level, left) in new[] { ("PassLevel_02", 2), ("PassLevel_03", 1) })
        {
            _app.Stage.Tap($"{level}/Free");
            _app.Until(() => Pass.Claimables.Count == left);
            _app.Run(2);
            _app.Stage.Tap("RewardsDialog/Continue");
            _app.Run(1);
        }
        Assert.Equal((false, false), (_app.Stage.Has("ClaimAll"), _app.Stage.Has("BuyPass")));
    }

    [Fact]
    public void Who_is_late_can_have_the_next_level_for_the_keys_that_are_missing()
    {
        _app.Until(() => Coins >= 100);
        var coins = Coins;
        OpenPrizes();
        _app.Until(() => _app.Stage.Has("PassLevel_04/Unlock"));
        // Of the 80 keys 20 lie in a level of 30.
        Assert.Equal("10", _app.Stage.Text("PassLevel_04/Unlock"));
        _app.Stage.Tap("PassLevel_04/Unlock");
        _app.Run(1);
        _app.Stage.Tap("PassCatchUp/Screen/Panel/Buy");
        _app.Until(() => Coins == coins - 10);
        _ = _app.Get<ChallengesManager>().FetchPersonalChallenges(ChallengePollType.ChallengeUpdate, force: true);
        _app.Until(() => Pass.CurrentRewardsPassDooberChallenge is { Level: 3, LevelProgress: 0 });
    }

    /// <summary>On a screen that goes nobody would see it, and it comes only once.</summary>
    [Fact]
    public void The_hint_at_the_next_levels_price_waits_until_the_season_is_opened_again()
    {
        const string Hint = "A few coins open the next level at once.";
        var season = _app.Get<RemoteStorageManager>().Facade<RemoteStorageModel.SeasonPass>().Model;
        season.LastSeasonStartedId.Value = Pass.CurrentRewardsPassDooberChallenge!.Id;
        OpenPrizes();
        TakeAll();
        Assert.False(_app.Stage.HasText(Hint));
        _app.Stage.Tap("Bar/Back");
        _app.Until(() => !_app.Stage.Has("PrizesTab"));
        OpenPrizes();
        _app.Until(() => _app.Stage.HasText(Hint));
    }

    [Fact]
    public void Who_has_the_gold_pass_is_offered_only_the_larger_one_and_reads_how_far_it_takes_him()
    {
        var purchase = _app.Get<RewardsPassUIManager>().Buy("test");
        _app.Until(() => purchase.IsCompleted && Pass.HasVipForCurrentSeason);
        _app.Choose(ExvoOptimizations.SeasonPassPlus, ("enabled", "true"));
        Assert.False(Pass.IsVipForSale);
        _app.Get<RewardsPassUIManager>().ShowVIPUnlockDialog("test");
        _app.Run(1);
        // 20 keys of the level, and 300 more.
        Assert.Equal(
            "300 keys take you to level 12 at once. Every 24 hours one more move in a solo game is free.",
            _app.Stage.Text("PassPurchase/Screen/Panel/PlusBody")
        );
        Assert.False(_app.Stage.Has("PassPurchase/Screen/Panel/Buy"));
        _app.Stage.Tap("PassPurchase/Screen/Panel/BuyPlus");
        _app.Until(() =>
            _app.Stage.HasText("You’re on level 12 now. Every 24 hours one more move in a solo game is free.")
        );
        Assert.Equal(
            [
                "rpp view purchase_dialog S upgrade_purchase right 3 12",
                "rpp click purchase_dialog S upgrade_purchase right 2 12",
            ],
            FindCounts().Where(static one => one.Contains(" right ", StringComparison.Ordinal))
        );
    }

    [Fact]
    public void The_tile_style_of_the_last_level_can_be_put_on_at_once_and_a_badge_won_before_becomes_coins()
    {
        var player = _app.Get<UserManager>().CurrentUserId;
        foreach (var season in new[] { "forest", "mountain" })
            _app.Backend.Do(call => call.Feature<Wallet>().Give(call, player, $"badge_{season}", $"earlier {season}"));
        var purchase = _app.Get<RewardsPassUIManager>().Buy("test");
        _app.Until(() => purchase.IsCompleted && Pass.HasVipForCurrentSeason);
        for (var gift = 0; gift < 20; gift++)
            _app.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "goal_keys_80", $"more {gift}"));
        _ = _app.Get<ChallengesManager>().FetchPersonalChallenges(ChallengePollType.ChallengeUpdate, force: true);
        _ = _app.Get<EconomyManager>().FetchCurrentUserInventory();
        _app.Until(() => Pass.Claimables.Any(static item => item.Data is { Level: 34, Vip: true }));

        var coins = Coins;
        var free = Claim(isGold: false);
        _app.Until(() => Coins == coins + 20);
        _app.Run(1);
        _app.Stage.Tap("Buttons/Continue");
        _app.Until(() => free.IsCompleted);
        _ = Claim(isGold: true);
        _app.Until(() => _app.Stage.HasText("A new look for your tiles"));
        _app.Run(1);
        Assert.Matches("^(Maple|Frost)$", _app.Stage.Text("PassWon/Screen/Panel/Title"));
        _app.Stage.Tap("PassWon/Screen/Panel/PutOn");
        _app.Until(() => _app.Get<CustomTilesManager>().EquippedTilesetId is "tileset_maple" or "tileset_frost");
        // Nobody asks him once more.
        _app.Run(2);
        Assert.False(_app.Get<DialogManager>().HasDialogs);

        Task Claim(bool isGold) =>
            _app.Get<RewardsPassUIManager>()
                .Claim(
                    [Pass.Claimables.First(item => item.Data.Level == 34 && item.Data.Vip == true == isGold)],
                    "manual"
                );
    }

    [Fact]
    public void A_tile_style_is_counted_once_no_piece_is_missing()
    {
        Win("tileset_piece");
        Assert.Empty(FindStyles());
        Win("tile_style_bundle");
        Assert.Single(FindStyles());

        IEnumerable<object?> FindStyles() =>
            from one in _told.Events
            where one.Data.GetValueOrDefault("counter") is "custom_tile_sets"
            select one.Data.GetValueOrDefault("phylum");

        void Win(string package)
        {
            var (player, economy) = (_app.Get<UserManager>().CurrentUserId, _app.Get<EconomyManager>());
            var data = new ClaimableInventoryItemData { ClaimType = new(ClaimType.SeasonPass) };
            _app.Backend.Do(call => call.Feature<Wallet>().AddClaimable(call, player, package, package, data));
            _ = economy.FetchCurrentUserInventory();
            ClaimableItemModel? Find() =>
                economy.UnclaimedRewardsPassItems().FirstOrDefault(item => item.Data.PackageIdentifier == package);
            _app.Until(() => Find() is not null);
            _ = _app.Get<RewardsPassUIManager>().Claim([Find()!], "test");
            _app.Until(() => Find() is null);
            // He sees what it is, on one page after the other.
            var dialogs = _app.Get<DialogManager>();
            for (_app.Run(1); dialogs.HasDialogs; _app.Run(1))
                dialogs.ForceCloseAllDialogs();
        }
    }

    [Fact]
    public void The_larger_pass_is_sold_only_when_it_is_switched_on_and_brings_keys()
    {
        Assert.Null(Pass.VipPlusPackage);
        _app.Choose(ExvoOptimizations.SeasonPassPlus, ("enabled", "true"));
        _app.Get<RewardsPassUIManager>().ShowVIPUnlockDialog("test");
        _app.Run(1);
        Assert.Equal("With 300 keys: $9.99", _app.Stage.Text("PassPurchase/Screen/Panel/BuyPlus"));
        _app.Stage.Tap("PassPurchase/Screen/Panel/BuyPlus");
        // Three of the first levels, and those that 380 keys open.
        _app.Until(() => Pass is { HasVipForCurrentSeason: true, VipPlusPackage: null });
        Assert.Equal(11, Pass.CurrentRewardsPassDooberChallenge!.Level);
        Assert.Equal(
            [
                "rpp view purchase_dialog S full_purchase right 3 12",
                "rpp click purchase_dialog S full_purchase right 3 12",
            ],
            FindCounts().Where(static one => one.Contains(" right ", StringComparison.Ordinal))
        );
    }

    [Fact]
    public void Nobody_is_offered_keys_beyond_the_last_level()
    {
        var player = _app.Get<UserManager>().CurrentUserId;
        _app.Backend.Do(call => call.Feature<Seasons>().AddKeys(call, player, 4000));
        _ = _app.Get<ChallengesManager>().FetchPersonalChallenges(ChallengePollType.ChallengeUpdate, force: true);
        _app.Until(() => Pass.CurrentRewardsPassDooberChallenge!.LevelTarget == 0);
        _app.Choose(ExvoOptimizations.SeasonPassPlus, ("enabled", "true"));
        _app.Get<RewardsPassUIManager>().ShowVIPUnlockDialog("test");
        _app.Run(1);
        Assert.Equal(
            ("Every 24 hours one more move in a solo game is free.", "Buy for $9.99"),
            (
                _app.Stage.Text("PassPurchase/Screen/Panel/PlusBody"),
                _app.Stage.Text("PassPurchase/Screen/Panel/BuyPlus")
            )
        );
    }

    [Fact]
    public void Goals_of_the_gold_pass_can_stay_a_secret_until_it_is_bought_and_lead_a_young_season()
    {
        var list = _app.Get<PersonalGoalsListUIManager>();
        var age = Pass.CurrentRewardsPassDooberChallenge!.TimeSinceStartSeconds / 3600;
        Switch(hours: age);
        Assert.Equal(PersonalGoalsSection.DailyGoals, list.GetSections()[0].Key);
        Switch(hours: age + 2);
        Assert.Equal(PersonalGoalsSection.PremiumDailyGoals, list.GetSections()[0].Key);

        _app.Get<DialogManager>().SpawnDialogWithData<RewardsPassScreenViewModel>();
        _app.Until(() => _app.Stage.HasText("A secret goal"));
        var purchase = _app.Get<RewardsPassUIManager>().Buy("test");
        _app.Until(() => purchase.IsCompleted && !_app.Stage.HasText("A secret goal"));
        Assert.True(_app.Stage.HasText(GoalTexts.GetDescriptionForGoal(list.GetSections()[0].Challenge.Progress![0])));

        void Switch(long hours) =>
            _app.Choose(
                ExvoOptimizations.PersonalGoalList,
                ("premium_goals_mystery_enabled", "true"),
                ("premium_goals_dynamic", "true"),
                ("premium_goals_dynamic_hours", $"{hours}")
            );
    }

    [Fact]
    public void A_goal_of_the_gold_pass_that_is_reached_without_it_brings_its_keys_as_soon_as_the_pass_is_bought()
    {
        _app.Choose(
            ExvoOptimizations.PersonalGoalList,
            ("premium_goals_dynamic", "true"),
            ("premium_goals_dynamic_hours", "10000")
        );
        var player = _app.Get<UserManager>().CurrentUserId.Value;
        _app.Backend.Do(call =>
        {
            // Enough for the goal of any day.
            for (var move = 0; move < 12; move++)
                call.Data.Run(
                    $"insert into plays values ({player}, 1001, 1, {call.Unix}, 60, 'PLANE,OX', 6, 1, 1, 1, 1, 'PLANEX')"
                );
        });
        var known = _app.Get<ChallengesManager>().FetchPersonalChallenges(ChallengePollType.Debug, force: true);
        Assert.True(_app.Wait(known));
        var goals = _app.Get<PersonalGoalsListUIManager>().GetSections()[0].Challenge.Progress!;
        Assert.True(goals.TrueForAll(static goal => goal.IsGoalComplete()));
        _app.Get<DialogManager>().SpawnDialogWithData<RewardsPassScreenViewModel>();
        _app.Run(2);
        Assert.Equal((true, false), (_app.Stage.Has("Goal_01/Lock"), _app.Stage.Has("Goal_01/Words/Done")));
        var purchase = _app.Get<RewardsPassUIManager>().Buy("test");
        _app.Until(() => purchase.IsCompleted && _app.Stage.Has("Goal_01/Claim"));
    }

    [Fact]
    public void Whoever_buys_the_gold_pass_for_its_goal_stays_there_and_sees_the_goal_open()
    {
        _app.Choose(
            ExvoOptimizations.PersonalGoalList,
            ("premium_goals_dynamic", "true"),
            ("premium_goals_dynamic_hours", "10000")
        );
        _app.Get<DialogManager>().SpawnDialogWithData<RewardsPassScreenViewModel>();
        _app.Run(2);
        var screen = _app.Get<RewardsPassUIManager>().OpenScreen!;
        var goal = screen.Object.Below<PersonalGoalsListCellViewModel>().First(static goal => goal.IsLocked);
        _app.Stage.Tap(text: goal.GoalText);
        _app.Run(1);
        _app.PurchaseSheet.Answer = static _ => Task.FromResult(false);
        _app.Stage.Tap("PassPurchase/Screen/Panel/Buy");
        _app.Run(1);
        _app.Stage.Tap("PassPurchase/Screen/Panel/Later");
        _app.Run(1);
        Assert.Contains(_told.Events, static one => one.Data.Values.Contains("purchase_cancelled"));
        _app.PurchaseSheet.Answer = static _ => Task.FromResult(true);
        _app.Stage.Tap(text: goal.GoalText);
        _app.Run(1);
        _app.Stage.Tap("PassPurchase/Screen/Panel/Buy");
        _app.Until(() => _app.Stage.HasText("It’s yours!"));
        _app.Run(1);
        Assert.Equal("Got it", _app.Stage.Text("PassBought/Screen/Panel/Ok"));
        _app.Stage.Tap("PassBought/Screen/Panel/Ok");
        _app.Run(1);
        var opened = screen.Object.Below<PersonalGoalsListCellViewModel>().Single(static goal => goal.IsUnlocking);
        Assert.Equal(ChallengeType.PersonalPremiumDailyGoal, opened.Challenge.Type);
        _app.Run(3);
        Assert.Equal((false, false, false), (opened.IsUnlocking, opened.IsLocked, screen.ShowsPrizes));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_day_fills_its_part_of_the_streak_before_the_players_eyes(bool isClaimedAtBoard, bool seesPrizesFirst)
    {
        var (goals, list) = (_app.Get<PersonalGoalsListManager>(), _app.Get<PersonalGoalsListUIManager>());
        ReachGoalsOfDay();
        if (isClaimedAtBoard)
            Claim();
        _app.Get<DialogManager>().SpawnDialogWithData<RewardsPassScreenViewModel>();
        if (seesPrizesFirst)
        {
            _app.Run(0.1);
            _app.Get<RewardsPassUIManager>().ShowPrizes();
            _app.Run(3);
            _app.Stage.Tap("GoalsTab");
        }
        _app.Until(() => _app.Stage.Has("StreakDay_01"));
        Assert.Equal(0, Part);
        if (!isClaimedAtBoard)
            Claim();
        _app.Until(() =>
        {
            _app.Run(0.1);
            return Part is > 0 and < 1;
        });
        _app.Run(1);
        Assert.Equal(1, Part);

        void Claim()
        {
            var day = list.ActiveDailyGoalChallenge!;
            goals.Claim(day, day.Progress!.Find(goal => goals.IsClaimable(day, goal))!);
            if (isClaimedAtBoard)
                _app.Run(2);
        }
    }

    [Fact]
    public void While_goals_are_claimed_each_section_keeps_its_place_and_the_player_the_one_that_he_has_scrolled_to()
    {
        ReachGoalsOfDay();
        var screen = _app.Get<DialogManager>().SpawnDialogWithData<RewardsPassScreenViewModel>()!;
        _app.Run(2);
        var sections = FindSections();
        while (_app.Stage.CanTap("Season/List/Claim"))
        {
            _app.Stage.Tap("Season/List/Claim");
            _app.Run(0.5);
        }
        _app.Stage.Turn("Season/List", -2);
        _app.Run(1);
        var list = _app.Stage.Find("Season/List").Get<LiteScrollRect>()!;
        var place = list.Offset;
        _app.Run(4);
        Assert.NotEqual(0, place);
        Assert.Equal((place, sections), (list.Offset, FindSections()));

        string FindSections() =>
            string.Join(
                ' ',
                screen
                    .Dialog!.Get<RewardsPassScreenViewModel>()!
                    .ActivePersonalChallenges.Select(static section => section.Section)
            );
    }

    [Fact]
    public void The_prize_of_a_new_level_doesnt_look_taken_until_it_has_come()
    {
        _app.Get<SeasonNewsUIManager>().MarkSeasonStarted();
        var screen = _app.Get<DialogManager>().SpawnDialogWithData<RewardsPassScreenViewModel>()!;
        _app.Run(1);
        _app.Stage.Tap("PrizesTab");
        _app.Run(2);
        Assert.Equal((3, 0), (Count(RewardsPassRewardState.Claimable), Count(RewardsPassRewardState.Claimed)));
        var inventory = new TaskCompletionSource();
        _app.Answers.Held = request =>
            request.RequestId.Contains("inventory", StringComparison.Ordinal) ? inventory.Task : Task.CompletedTask;
        var player = _app.Get<UserManager>().CurrentUserId;
        _app.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "goal_keys_20", "another gift"));
        _ = _app.Get<EconomyManager>().FetchCurrentUserInventory();
        _ = _app.Get<ChallengesManager>().FetchPersonalChallenges(ChallengePollType.ChallengeUpdate, force: true);
        _app.Until(() => Pass.CurrentRewardsPassDooberChallenge!.Level == 3);
        _app.Run(5);
        Assert.Equal((3, 0), (Count(RewardsPassRewardState.Claimable), Count(RewardsPassRewardState.Claimed)));
        inventory.SetResult();
        _app.Until(() => Count(RewardsPassRewardState.Claimable) == 4);

        int Count(RewardsPassRewardState state) =>
            screen.Dialog!.Below<RewardPassRewardViewModel>().Count(prize => prize.State == state);
    }

    [Fact]
    public void After_a_turn_prizes_are_told_of_only_now_and_then_however_fast_the_turns_follow_each_other()
    {
        var shown = new List<bool>();
        foreach (
            var pause in (TimeSpan[])[default, TimeSpan.FromSeconds(40), TimeSpan.FromSeconds(40), TimeSpan.FromDays(3)]
        )
        {
            _app.Skip(pause);
            shown.Add(_app.Get<SeasonNewsUIManager>().GetAfterTurnBanners(isOnBoard: true).Any());
            if (shown[^1])
                _app.Stage.Show("goals/SeasonAfterTurnBanner", static banner =>
                    banner.Get<RewardsPassAfterTurnBannerViewModel>()!.Initialize()
                );
        }
        Assert.Equal([true, true, false, true], shown);
    }

    /// <summary>All that the day asks for, so that its keys wait.</summary>
    private void ReachGoalsOfDay()
    {
        var player = _app.Get<UserManager>().CurrentUserId;
        var (goals, list) = (_app.Get<PersonalGoalsListManager>(), _app.Get<PersonalGoalsListUIManager>());
        _app.Get<PersonalDailyGoalsStreakUIManager>().SetFtueSeen();
        _app.Get<SeasonNewsUIManager>().MarkSeasonStarted();
        _app.Backend.Do(call =>
        {
            for (var plays = 0; plays < 3; plays++)
                call.Data.Run(
                    $"insert into plays values ({player.Value}, 1001, 1, {call.Unix}, 20, 'TREE,ONE,BEE,TWO', 0, 0, 0, 0, 0, '')"
                );
            // Its use is no goal of this day, but has them looked at.
            call.Feature<Wallet>().Take(call, player, "hindsight_product", 1, "test");
        });
        _ = _app.Get<ChallengesManager>().FetchPersonalChallenges(ChallengePollType.Debug, force: true);
        _app.Until(() =>
            list.ActiveDailyGoalChallenge!.Progress!.Exists(goal =>
                goals.IsClaimable(list.ActiveDailyGoalChallenge, goal)
            )
        );
    }

    [Fact]
    public void The_price_below_what_gold_has_on_a_level_buys_it_at_once()
    {
        _app.Get<DialogManager>()
            .SpawnDialogWithData<RewardsPassUpsellOverlayViewModel>(
                Pass.CurrentRewardsPassDooberChallenge!.RewardsPassChallengeRewards[5]
            );
        _app.Run(1);
        Assert.Equal("Gold pass for $4.99", _app.Stage.Text("PassUpsell/Screen/Panel/Upgrade"));
        _app.PurchaseSheet.Answer = static _ => Task.FromResult(false);
        _app.Stage.Tap("PassUpsell/Screen/Panel/Upgrade");
        _app.Run(1);
        _app.PurchaseSheet.Answer = static _ => Task.FromResult(true);
        _app.Stage.Tap("PassUpsell/Screen/Panel/Upgrade");
        _app.Until(() => _app.Stage.HasText("It’s yours!"));
        _app.Run(1);
        Assert.Equal((true, false), (Pass.HasVipForCurrentSeason, _app.Stage.Has("PassUpsell")));
    }

    [Fact]
    public void Who_does_not_pay_has_no_pass()
    {
        _app.PurchaseSheet.Answer = static _ => Task.FromResult(false);
        var purchase = _app.Get<RewardsPassUIManager>().Buy("test");
        _app.Until(() => purchase.IsCompleted);
        Assert.False(Pass.HasVipForCurrentSeason);
    }

    /// <summary>Else it is where gold has something to keep.</summary>
    [Theory]
    [InlineData(1, "Level 2")]
    [InlineData(20, "Level 1")]
    public void Who_is_led_through_his_first_season_sees_what_gold_would_bring_at_the_chosen_level(
        int chosen,
        string shown
    )
    {
        _app.Choose(
            ExvoOptimizations.RewardsPassNuxFtue,
            ("enabled", "true"),
            ("premium_upsell_tier_shown", $"{chosen}")
        );
        _app.Get<RemoteStorageManager>().Facade<RemoteStorageModel.SeasonPass>().Model.FtueSeen.Value = true;
        _app.Get<UserManager>().CurrentUser!.Profile!.CreatedAtTimestamp = 0;
        OpenPrizes();
        TakeAll();
        Assert.Equal(shown, _app.Stage.Text("PassUpsell/Screen/Panel/Title"));
        _app.Stage.Tap("PassUpsell/Screen/Panel/Later");
        _app.Run(1);
        Assert.Equal(
            chosen == 1 ? ["view premium_upsell_ftue 1", "completed premium_upsell_ftue 1"] : [],
            _told
                .Counts.Where(static one => one.Name == "rp_nux_ftue")
                .Select(static one => $"{one.Taxonomy.Kingdom} {one.Taxonomy.Phylum} {one.Value}")
        );
    }

    [Fact]
    public void The_goals_of_a_season_stand_under_the_title_that_it_brings_along()
    {
        _app.Get<DialogManager>().SpawnDialogWithData<RewardsPassScreenViewModel>();
        _app.Run(1);
        _app.Until(() =>
        {
            if (_app.Stage.HasText("ALL SEASON LONG"))
                return true;
            _app.Stage.Drag("Panel/List", new(0, 200));
            return false;
        });
        Assert.False(_app.Stage.HasText("THIS SEASON"));
    }

    [Fact]
    public void Who_ends_the_game_at_the_first_thing_that_he_got_sees_the_others_at_the_next_start()
    {
        _ = _app.Get<RewardsPassUIManager>().Buy("test");
        _app.Until(() => Pass.Claimables.Count == 6);
        OpenPrizes();
        _app.TakeAll("ClaimAll", "It’s among your stickers now.");
        _app = _app.Restart();
        _ = _app.Get<RewardsUIManager>();
        _app.ShowUIRoot();
        _app.Play();
        _app.Until(() => _app.Stage.HasText("Climbing rope"));
    }

    /// <summary>Under the names that statistics know.</summary>
    [Fact]
    public void What_a_player_does_in_a_season_is_counted()
    {
        OpenPrizes();
        TakeAll();
        _app.Stage.Tap("PassLevel_04/Free");
        _app.Run(1);
        _app.Stage.Tap("PassPrize/Screen/Panel/Ok");
        _app.Run(1);
        _app.Stage.Tap("BuyPass");
        _app.Run(1);
        _app.Stage.Tap("PassPurchase/Screen/Panel/Buy");
        _app.Until(() => _app.Stage.HasText("Prizes waiting for you: 3"));
        _app.Run(1);
        _app.Stage.Tap("PassBought/Screen/Panel/Ok");
        _app.Run(1);
        _app.Stage.Tap("PassLevel_03/Gold");
        _app.Until(() => Pass.Claimables.Count == 2 && _app.Stage.HasText("All yours"));
        _app.Run(1);
        _app.Stage.Tap("Buttons/Continue");
        _app.Run(1);
        _app.Stage.Tap("Bar/Back");
        _app.Until(() => !_app.Stage.Has("PrizesTab"));
        Assert.Equal(
            """
            season_pass enabled unknown S - - - -
            season_pass click reward_screen S - 3 - -
            season_pass claim reward S claim_all 3 3 0
            season_pass view overlay S rewards 3 - -
            season_pass click reward_tooltip S - 3 4 season_hindsight_1:Free
            season_pass click premium_upgrade S upgrade_banner_rewards 3 - -
            season_pass view purchase_overlay S upgrade_banner_rewards 3 0 default
            season_pass click purchase_overlay S upgrade_banner_rewards 3 0 lxo_vip_pass
            season_pass confirm purchase - upgrade_banner_rewards 3 - -
            rpp purchase_success purchase_dialog S base_rp 3 0 lxo_vip_pass
            season_pass purchase_success purchase_overlay S upgrade_banner_rewards 3 0 lxo_vip_pass
            season_pass view overlay S purchase_premium_success 3 - upgrade_banner_rewards
            season_pass claim reward S manual 3 3 season_radar_1
            season_pass click exit_screen S from_rewards - - -
            """.ReplaceLineEndings("\n"),
            string.Join('\n', FindCounts())
        );
    }

    [Fact]
    public void A_pass_that_the_store_does_not_know_is_missed_where_it_would_be_offered()
    {
        _app.Get<EconomyManager>().Model.PackageMap.Remove(RewardsPassManager.PremiumPass);
        _app.Answers.Answer("get_packages_index", "[]");
        OpenPrizes();
        _app.Until(() => FindCounts().Contains("season_pass package_not_found lxo_vip_pass S - - - -"));
        Assert.False(_app.Stage.Has("BuyPass"));
    }

    private IEnumerable<string> FindCounts()
    {
        string[] columns = ["counter", "kingdom", "phylum", "class", "family", "genus", "value", "attribute"];
        var season = $"{Pass.CurrentRewardsPassDooberChallenge!.Id}";
        return from one in _told.Events
            where one.Data.GetValueOrDefault("counter") is "season_pass" or "rpp"
            select string.Join(' ', columns.Select(column => $"{one.Data.GetValueOrDefault(column) ?? "-"}"))
                .Replace(season, "S", StringComparison.Ordinal);
    }

    private void OpenPrizes()
    {
        _app.Get<DialogManager>().SpawnDialogWithData<RewardsPassScreenViewModel>();
        _app.Run(1);
        _app.Stage.Tap("PrizesTab");
        _app.Run(0.5);
    }

    private void TakeAll()
    {
        _app.TakeAll("ClaimAll", "It’s among your stickers now.");
        _app.Stage.Tap("PassWon/Screen/Panel/Ok");
        _app.Run(1);
    }
}
