using System.Numerics;
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Store;

public sealed class RewardsShowTest : IDisposable
{
    private const string Box = "mystery_box_week_platinum";

    private readonly RecordedLog _log = new();
    private readonly SilentTrackService _told = new();
    private readonly TestApp _app;
    private readonly HqxId _player;
    private readonly List<RewardContentModelBase> _shown = [];

    public RewardsShowTest()
    {
        _app = new TestApp(table =>
            table
                .AddAllBelowFeatures()
                .AddFeaturesBeside<GameboardViewModel>()
                .AddStore()
                .Add(root => new AnalyticsManager(_told, root.ExvoManager, static () => default))
        );
        _app.Get<RewardsUIManager>();
        _player = _app.Play();
        _app.Until(() => Economy.HasFetchedPackages.Value && Economy.CoinBalance == 100);
    }

    private EconomyManager Economy => _app.Get<EconomyManager>();

    private RewardsUIManager Shows => _app.Get<RewardsUIManager>();

    private RewardsDialogViewModel? Dialog => _app.Get<DialogManager>().DialogStack.GetDialog<RewardsDialogViewModel>();

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void Whatever_a_box_may_hold_has_a_name_and_a_picture()
    {
        PreviewItem[] items =
        [
            .. from type in Enum.GetValues<PreviewItemType>()
            where type != PreviewItemType.Invalid
            select new PreviewItem
            {
                Name = new(type),
                Min = 1,
                Max = 2,
            },
        ];
        Assert.All(items, static item => Assert.NotEqual("", item.Replacements["item_name"]));
        Assert.All(items, static item => Assert.True(Content.Load<Sprite>(item.Icon!.Path!).WaitInPlace() is not null));
        Assert.DoesNotContain(_log.Messages, static one => one.Level >= LogLevel.Error);
    }

    [Fact]
    public void Whatever_can_be_won_is_called_by_a_name_and_has_a_picture()
    {
        ShippedPackage[] packages = [];
        _app.Backend.Do(call => packages = [.. call.Options.Content.Economy.Packages]).Finish();
        var won = _app.Get<RewardsManager>()
            .GenerateMysteryBoxRewardsData(packages.SelectMany(static one => one.Package.PackageProducts!));
        MysteryBoxNormalReward[] things = [.. won.NormalRewards, .. won.SpecialRewards];
        Assert.NotEmpty(things);
        Assert.All(things, thing =>
        {
            Assert.NotEqual("", Shows.GetRewardName(thing));
            foreach (
                var key in new[]
                {
                    StoreManager.GetNameKey(thing.ProductIdentifier),
                    StoreManager.GetDescriptionKey(thing.ProductIdentifier),
                }
            )
                Assert.True(LocUtils.Packages!.Translator.Exists(LocMain.Package, key), key);
            Assert.NotNull(Content.Load<Sprite>(Shows.GetRewardIcon(thing)?.Path ?? "").WaitInPlace());
        });
    }

    [Theory]
    [InlineData(1, "Coin")]
    [InlineData(2, "Coins")]
    public void One_coin_is_called_a_coin(int count, string name) =>
        Assert.Equal(name, Shows.GetRewardName(Rewards(("mystery_box_coin", count)).NormalRewards.Single()));

    [Fact]
    public void Whoever_taps_as_fast_as_he_can_sees_every_page_and_the_last_one_stays()
    {
        var claim = Task.FromResult<MysteryBoxRewardsData?>(
            Rewards(("mystery_box_coin", 20), ("tile_swap_plus_timed_powerup", 60), ("hindsight_timed_powerup", 60))
        );
        var show = Shows.ShowClaimRewards(["mystery_box_gold_04"], claim);
        Watch(() => Dialog?.CurrentConfig is RewardContentSummaryModel, TapNext);
        _app.Run(5);
        Assert.False(show.IsCompleted);
        Assert.Equal(
            [
                typeof(RewardContentCongratulationsModel),
                typeof(RewardContentReceivedModel),
                typeof(RewardTimedPowerupModel),
                typeof(RewardTimedPowerupModel),
                typeof(RewardContentSummaryModel),
            ],
            _shown.Select(page => page.GetType())
        );
        Assert.Equal(
            ["view tpu_swap_plus", "click tpu_swap_plus", "view tpu_hindsight", "click tpu_hindsight"],
            from one in _told.Counts
            where one.Taxonomy.Phylum is "award_overlay" or "award_overlay_tooltip"
            select $"{one.Taxonomy.Kingdom} {one.Taxonomy.Genus}"
        );
        _app.Stage.Tap(text: "Continue");
        Watch(() => show.IsCompleted);
    }

    [Theory]
    [InlineData("SkipClub", true)]
    [InlineData("JoinClub", false)]
    public void Whoever_has_no_club_reads_that_his_trophies_wait_for_one(string answer, bool isWithout)
    {
        _ = Shows.SpawnRewardsDialogAsync<RewardsDialogViewModel>(
            new([
                Shows.GenerateSummaryModel(
                    [new("mystery_box_coin") { GrantedCount = 5 }, new(EconomyManager.GuildsTrophy)],
                    show: new() { Club = new("Join Bees", static () => Task.CompletedTask) }
                ),
            ])
        );
        _app.Until(() => Dialog is { ShowJoinClub: true });
        _app.Run(1);
        Assert.True(_app.Stage.Has("RewardSummary/Card/Description"));
        _app.Stage.Tap(answer);
        _app.Run(1);
        Assert.Equal(isWithout, _app.Stage.Has("RewardSummary/Card/Description"));
    }

    [Fact]
    public void Whoever_taps_on_and_on_in_one_place_watches_no_video()
    {
        var hasWatched = false;
        var show = Shows.ShowRewards(
            [
                new() { ProductIdentifier = "mystery_box_coin", Quantity = 20 },
                new() { ProductIdentifier = "hindsight_timed_powerup", Quantity = 60 },
            ],
            "mystery_box_gold_04",
            new() { WatchToEarnButtonAction = () => hasWatched = true, WatchToEarnRewardAmount = 5 }
        );
        _app.Until(() => _app.Stage.Has("Next"));
        _app.Run(1);
        var place = new Vector2(187, 62);
        for (var tap = 0; tap < 9 && !show.IsCompleted; tap++)
        {
            _app.Stage.Tap(place);
            _app.Run(1.5);
        }
        Assert.Equal((true, false), (show.IsCompleted, hasWatched));
    }

    [Fact]
    public void Whoever_taps_on_a_button_that_has_just_come_goes_on()
    {
        var show = Shows.ShowSummary(Task.FromResult<MysteryBoxRewardsData?>(Rewards(("tile_swap_plus", 7))));
        Watch(() => _app.Stage.HasText("Continue"));
        // Nobody is faster.
        _app.Run(0.2);
        _app.Stage.Tap(text: "Continue");
        _app.Run(1);
        Assert.True(show.IsCompleted);
    }

    [Fact]
    public void Whoever_is_in_a_hurry_sees_what_was_in_a_box_and_has_it()
    {
        _ = _app.Get<ExternalAssetManager>();
        for (var seconds = 0; seconds < 6; seconds++)
        {
            var show = Shows.ClaimMysteryBoxAndSurfaceRewards(Win());
            _app.Until(() => Dialog is not null);
            _app.Run(0.5 + seconds);
            while (Dialog!.CurrentConfig is not RewardContentSummaryModel)
            {
                GoBack();
                Watch(() => true);
            }
            _app.Run(1);
            GoBack();
            Watch(() => show.IsCompleted);
        }
        AssertAgreed();
        Assert.InRange(Economy.CoinBalance, 100 + (6 * 20), int.MaxValue);

        void GoBack() => _app.Get<BackButtonManager>().BackButtonStack.OnBackButton();
    }

    [Fact]
    public void Who_turns_the_phone_and_logs_out_on_any_page_leaves_nothing_open()
    {
        for (var seconds = 0; seconds < 6; seconds++)
        {
            var claim = Task.FromResult<MysteryBoxRewardsData?>(
                Rewards(("mystery_box_coin", 20), ("hindsight_timed_powerup", 60))
            );
            var show = Shows.ShowClaimRewards(["mystery_box_gold_04"], claim);
            _app.Until(() => Dialog is not null);
            _app.Run(seconds);
            Display.SetSize(Display.Height, Display.Width, fullScreen: false);
            TapNext();
            _app.Run(0.5);
            _app.Wait(_app.Get<LoginManager>().Logout());
            // As the game does before it begins anew.
            var closing = _app.Get<DialogManager>().ForceCloseAllDialogsAsync();
            Watch(() => closing.IsCompleted && show.IsCompleted);
            Assert.False(_app.Get<DialogManager>().HasDialogs);
            _app.Play();
        }
    }

    [Fact]
    public void Minutes_in_which_a_helper_costs_nothing_open_by_themselves()
    {
        _app.Until(() => _app.Get<TimedPowerUpManager>().IsInitialized.Value);
        Grant("mystery_box_hindsight_15m");
        Watch(() => Dialog is not null);
        _app.Until(() => _app.Get<PowerupManager>().GetTimeLeftInSeconds(PowerupType.HindSight) > 800);
        _app.Until(() => _app.Get<TimedPowerUpManager>().GetLatestDurationInSeconds(PowerupType.HindSight) == 900);
        AssertAgreed();
    }

    [Fact]
    public void A_prize_that_cant_be_fetched_waits_and_comes_later()
    {
        var box = Win();
        _app.Connection.NextCut = url =>
            url.Contains("inventory_items", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        var show = Shows.ClaimMysteryBoxAndSurfaceRewards(box);
        Watch(() => _app.Stage.HasText("Your prize is waiting"));
        _app.Run(1);
        _app.Stage.Tap(text: "OK");
        Watch(() => show.IsCompleted);
        Assert.Equal(100, Economy.CoinBalance);

        _app.Connection.NextCut = _ => Cut.None;
        show = Shows.ClaimMysteryBoxAndSurfaceRewards(
            _app.Get<MysteryBoxManager>().GetUnclaimedMysteryBoxes().Single()
        );
        Watch(() => _app.Stage.HasText("All yours"), TapNext);
        Assert.False(show.IsCompleted);
        AssertAgreed();
    }

    /// <param name="isClaimed">Its show is on its way then, and it doesn't wait any more.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_box_that_opens_by_itself_while_the_player_taps_its_card_shows_once(bool isClaimed)
    {
        _app.Connection.NextCut = static url =>
            url.Contains("inventory_items", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        var won = Shows.OpenWonBox(FindBox);
        Watch(() => _app.Stage.HasText("Your prize is waiting"));
        _app.Connection.NextCut = static _ => Cut.None;
        Win();
        _app.Run(1);
        _app.Stage.Tap(text: "OK");
        Task<bool>? tapped = null;
        Watch(() =>
        {
            if (won.IsCompleted && (!isClaimed || FindBox() is null))
                tapped = Shows.OpenWonBox(FindBox);
            return tapped is not null;
        });
        Watch(() => _app.Stage.CanTapText("Continue"));
        _app.Run(1);
        _app.Stage.Tap(text: "Continue");
        Assert.True(_app.Wait(tapped!));
        _app.Run(1);
        Assert.Null(Dialog);
        AssertAgreed();

        MysteryBoxModel? FindBox() => _app.Get<MysteryBoxManager>().GetUnclaimedMysteryBoxes().SingleOrDefault();
    }

    [Theory]
    [InlineData(Cut.BeforeRequest)]
    [InlineData(Cut.BeforeAnswer)]
    public void What_was_in_a_box_shows_once_when_its_answer_comes_late(Cut cut)
    {
        var (first, second) = (Win(), Win());
        _app.Connection.NextCut = url => url.Contains("inventory_items", StringComparison.Ordinal) ? cut : Cut.None;
        _app.Wait(_app.Get<MysteryBoxManager>().Claim([first.Id]));
        _app.Wait(_app.Get<MysteryBoxManager>().Claim([first.Id, second.Id]));
        _app.Connection.NextCut = _ => Cut.None;
        var shown = 0;
        _app.Until(() =>
        {
            _app.Run(1);
            if (Dialog?.CurrentConfig is RewardContentSummaryModel page && _shown.LastOrDefault() != page)
            {
                _shown.Add(page);
                shown += page
                    .Rewards.Where(one => Economy.IsProductCoinType(one.ProductIdentifier))
                    .Sum(static one => one.GrantedCount);
                _app.Stage.Tap(text: "Continue");
            }
            return shown > 0 && Economy.CoinBalance == 100 + shown && !_app.Get<Outbox>().HasSomethingToSend;
        });
        AssertAgreed();
    }

    [Fact]
    public void What_the_player_has_seen_with_others_doesnt_show_once_more()
    {
        var (first, second) = (Win(), Win());
        _app.Connection.NextCut = static url =>
            url.Contains("inventory_items", StringComparison.Ordinal) ? Cut.BeforeAnswer : Cut.None;
        Assert.Null(_app.Wait(_app.Get<MysteryBoxManager>().Claim([first.Id])));
        _app.Connection.NextCut = static _ => Cut.None;
        Assert.NotNull(_app.Wait(_app.Get<MysteryBoxManager>().Claim([first.Id, second.Id])));
        _app.Run(30);
        _app.Until(() => !_app.Get<Outbox>().HasSomethingToSend);
        _app.Run(1);
        Assert.Null(Dialog);
    }

    [Fact]
    public void A_show_waits_until_the_one_before_has_closed()
    {
        var late = new TaskCompletionSource<MysteryBoxRewardsData?>();
        var first = Shows.ShowSummary(late.Task);
        var second = Shows.ShowSummary(Task.FromResult<MysteryBoxRewardsData?>(Rewards(("tile_swap_plus", 7))));
        _app.Run(5);
        Assert.Null(Dialog!.CurrentConfig);
        late.SetResult(Rewards(("tile_swap_plus", 3)));
        foreach (var (show, count) in new[] { (first, "3"), (second, "7") })
        {
            Watch(() => _app.Stage.HasText(count));
            _app.Run(1);
            _app.Stage.Tap(text: "Continue");
            Watch(() => show.IsCompleted);
        }
    }

    [Fact]
    public void Many_things_stand_on_pages_to_turn_below_the_name_of_what_they_were_in()
    {
        var turned = new List<int>();
        string[] things =
        [
            "tile_swap_plus",
            "hindsight_product",
            "heat_map_product",
            "word_finder_product",
            .. from season in new[] { "forest", "mountain" }
            from thing in new[] { $"sticker_{season}", $"profile_frame_{season}" }
            select thing,
            "lxo2_store_iap_coin",
            "season_key",
        ];
        _ = Shows.ShowSummary(
            Task.FromResult<MysteryBoxRewardsData?>(Rewards([.. things.Select(static thing => (thing, 1))])),
            new RewardsShow { Package = Economy.GetPackageModel("lxo_vip_pass"), OnPageTurned = turned.Add }
        );
        Watch(() => _app.Stage.HasText("All yours"));
        _app.Run(1);
        Assert.True(_app.Stage.HasText("Gold pass"));
        _app.Stage.Drag("RewardSummary/Pages", new(-250, 0));
        _app.Run(2);
        Assert.Equal([2], turned);
    }

    [Fact]
    public void A_feature_shows_pages_of_its_own_when_its_turn_has_come()
    {
        var before = Shows.ShowSummary(Task.FromResult<MysteryBoxRewardsData?>(Rewards(("tile_swap_plus", 7))));
        var opening = Shows.SpawnRewardsDialogAsync<RewardsDialogViewModel>(
            new([Shows.GenerateIntroModel("stickers/trophy")], ExpectsMore: true)
        );
        Watch(() => _app.Stage.HasText("7"));
        _app.Run(1);
        Assert.False(opening.IsCompleted);
        _app.Stage.Tap(text: "Continue");
        Watch(() => before.IsCompleted && opening.IsCompleted);
        var dialog = _app.Wait(opening)!;
        dialog.AddToFlow(Shows.GenerateSummaryModel([new("tile_swap_plus") { GrantedCount = 3 }]));
        dialog.EndFlow();
        Watch(() => _app.Stage.HasText("3"), dialog.GoToNext);
        _app.Run(1);
        _app.Stage.Tap(text: "Continue");
        Watch(() => !_app.Get<DialogManager>().HasDialogs);
    }

    [Fact]
    public void A_box_doesnt_open_below_another_dialog()
    {
        var claim = Task.FromResult<MysteryBoxRewardsData?>(Rewards(("tile_swap_plus", 7)));
        _ = Shows.ShowClaimRewards(["mystery_box_gold_04"], claim);
        _app.Until(() => Dialog is not null);
        _app.Get<DialogManager>().SpawnStandardDialog("PrizeWaitsDialog");
        _app.Until(() => _app.Stage.HasText("Your prize is waiting"));
        _app.Run(10);
        Assert.IsType<RewardContentCongratulationsModel>(Dialog!.CurrentConfig);
        _app.Stage.Tap(text: "OK");
        Watch(() => _app.Stage.HasText("All yours"));
    }

    [Theory]
    [InlineData(Loss.Nothing)]
    [InlineData(Loss.Answer)]
    public void Pieces_of_a_tile_style_that_came_by_another_way_are_counted_too(Loss loss)
    {
        _ = _app.Get<ExternalAssetManager>();
        _app.Answers.Lost = _ => loss;
        GivePiecesOfOak(2);
        _ = Shows.ShowClaimRewards(
            ["mystery_box_gold_04"],
            Task.FromResult<MysteryBoxRewardsData?>(Rewards(("tileset_oak", 2)))
        );
        Watch(() => Dialog?.CurrentConfig is RewardContentSpecialModel, TapNext);
        var page = Assert.IsType<RewardContentSpecialModel>(Dialog!.CurrentConfig);
        Assert.Equal((2, 3), (page.Progress, page.TotalQuantity));
    }

    [Fact]
    public void Tiles_that_a_box_completes_have_a_dialog_of_their_own()
    {
        _ = (_app.Get<ExternalAssetManager>(), _app.Get<CustomTilesUIManager>());
        _app.Until(() => _app.Get<CustomTilesManager>().HasUserData);
        GivePiecesOfOak(3);
        var show = Shows.ShowRewards(
            [new() { ProductIdentifier = "tileset_oak", Quantity = 3 }],
            "mystery_box_gold_04"
        );
        Watch(() => Dialog?.CurrentConfig is RewardContentSummaryModel);
        _app.Run(1);
        _app.Stage.Tap(text: "Continue");
        Watch(() => show.IsCompleted);
        _app.Until(() => _app.Stage.Has("TileStyleCompleted"));
    }

    private void TapNext()
    {
        if (Dialog is { ShowNext: true } dialog)
            dialog.GoToNext();
    }

    private MysteryBoxRewardsData Rewards(params (string Product, int Count)[] lines) =>
        _app.Get<RewardsManager>()
            .GenerateMysteryBoxRewardsData(
                lines.Select(static line => new PackageProductInstanceModel(line.Product, line.Count))
            );

    private MysteryBoxModel Win()
    {
        var id = Grant(Box);
        return _app.Get<MysteryBoxManager>().GetUnclaimedMysteryBoxes().Single(box => box.Id == id);
    }

    /// <summary>It waits for the player, and the app knows.</summary>
    private long Grant(string package)
    {
        long id = 0;
        _app.Backend.Do(call =>
            id = call.Feature<Wallet>().AddClaimable(call, _player, package, $"{Guid.NewGuid()}", new())
        );
        _app.Wait(Economy.FetchCurrentUserInventory().ContinueWith(_ => true));
        return id;
    }

    private void GivePiecesOfOak(int count)
    {
        var pieces = new PackageResponse
        {
            PackageIdentifier = "",
            PackageProducts =
            [
                new()
                {
                    ProductIdentifier = "tileset_oak",
                    ProductType = new(CoinProductType.Tileset),
                    Quantity = count,
                },
            ],
        };
        _app.Backend.Do(call => call.Feature<Wallet>().Give(call, _player, pieces, "prize"));
    }

    /// <summary>Lets time pass, and notes the pages that show.</summary>
    private void Watch(Func<bool> done, Action? inEachFrame = null) =>
        _app.Until(() =>
        {
            _app.Run(0.02);
            if (Dialog?.CurrentConfig is { } page && _shown.LastOrDefault() != page)
                _shown.Add(page);
            Assert.InRange(Dialog?.ContentContainer!.Object.Children.Count ?? 0, 0, 1);
            inEachFrame?.Invoke();
            return done();
        });

    private void AssertAgreed()
    {
        var coins = 0;
        _app.Backend.Do(call => coins = call.Feature<Wallet>().Count(call, _player, Wallet.Coins));
        _app.Until(() => Economy.CoinBalance == coins);
    }
}
