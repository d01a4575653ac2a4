/*
 * Tests that the coins and helpers shown by the app agree with the back end's Wallet when requests
 * are lost, repeated, refused or overtaken. The constructor runs Begin, so a test starts with 100
 * coins, 3 hindsights and both sides agreed. Tests change the Wallet directly through Backend.Do
 * to act behind the app's back, and steer requests through Answers, Connection and IsOnline. A
 * restart replaces _app, which Economy reads at each use. AssertAgreed is the common check at the
 * end: it waits for equal inventory versions before it compares.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

public sealed class EconomyManagerTest : IDisposable
{
    private const string Hindsight = EconomyManager.StoreHindsightProductId;

    private readonly RecordedLog _log = new();
    private TestApp _app = new(static table =>
    {
        table.AddLinks();
        table.AddLogin();
        table.AddPlayers();
        table.AddGames();
        table.AddExperiments();
        table.AddRemoteStorage();
        table.AddSettings();
        table.AddTileStyles();
        table.AddWallet();
        table.AddGameboard();
        table.AddPowerups();
        // Stands in the place of the real small store, so that a test can read which contexts it
        // was opened with.
        table.Add(static _ => new OpenedStore());
    });
    /// <summary>
    /// Set by Begin and used to reach the player's row in the back end; Restart checks that it is
    /// still the same player.
    /// </summary>
    private HqxId _player;

    public EconomyManagerTest() => Begin();

    private EconomyManager Economy => _app.Get<EconomyManager>();

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void A_new_player_has_coins_and_helpers_also_without_a_connection()
    {
        Assert.Equal((100, 3), (Economy.CoinBalance, Economy.GetRemainingUses(Hindsight)));
        // Gives the app time to store what it has before it is closed.
        _app.Run(seconds: 6);
        _app = _app.Restart();
        // Goes offline before the first use of Economy makes the new manager, so balance, helpers
        // and prices must all come from the device.
        _app.IsOnline.Value = false;
        _app.Until(() => Economy.IsInitialized.Value);
        Assert.Equal((100, 3), (Economy.CoinBalance, Economy.GetRemainingUses(Hindsight)));
        Assert.Equal(10, Economy.GetPackageModel("lxo2_hindsight_1")!.CoinCost);
    }

    [Fact]
    public void What_is_bought_shows_at_once_and_what_is_too_dear_costs_nothing()
    {
        var package = Economy.GetPackageModel("lxo3_word_finder_1");
        // Each round costs 30 and adds one to the 3 at hand: 70 and 4, then 40 and 5, then 10 and
        // 6. The fourth try needs 30 with 10 left and is turned down.
        for (var i = 1; i <= 3; i++)
        {
            Assert.True(_app.Wait(Economy.PurchasePackage(package)).IsSuccessful);
            Assert.Equal(
                (100 - (30 * i), 3 + i),
                (Economy.CoinBalance, Economy.GetRemainingUses(EconomyManager.StoreWordFinderProductId))
            );
        }
        Assert.Equal(PurchasePackageError.OutOfCoins, _app.Wait(Economy.PurchasePackage(package)).ErrorValue);
        AssertAgreed();
        Assert.Equal(10, Economy.CoinBalance);
    }

    /// <summary>Whoever shows any of it would make it anew each time, under the player's finger.</summary>
    [Fact]
    public void An_inventory_that_is_as_it_was_says_so()
    {
        // Brings the app up to date first; otherwise the fetch that is listened to could bring a
        // real change.
        _app.Wait(Economy.FetchCurrentUserInventory());
        var told = new Heard<InventoryUpdatedEvent>();
        _app.Wait(Economy.FetchCurrentUserInventory());
        Assert.NotEmpty(told.Events);
        // An event still comes with each fetch, but it has to say that nothing is different.
        Assert.DoesNotContain(told.Events, static news => news.HasChanged);
        // Takes all three hindsights without the app's knowing, so the next fetch does have news.
        _app.Backend.Do(call => call.Feature<Wallet>().Take(call, _player, Hindsight, 3, "elsewhere"));
        _app.Wait(Economy.FetchCurrentUserInventory());
        Assert.Contains(told.Events, static news => news.HasChanged);
    }

    [Fact]
    public void What_is_just_being_given_counts_for_who_has_too_few()
    {
        // Leaves 5 coins of 100, too few for the hindsight at 10.
        _app.Backend.Do(call => call.Feature<Wallet>().Take(call, _player, Wallet.Coins, 95, "elsewhere"));
        _app.Wait(Economy.FetchCurrentUserInventory());
        Assert.Equal(5, Economy.CoinBalance);
        var comes = new TaskCompletionSource();
        // Holds the answer to the gift alone, so that the purchase begins while the gift is still
        // under way.
        _app.Answers.Held = request => request.RequestId == "post_packages_grant" ? comes.Task : Task.CompletedTask;
        var gift = Economy.GrantPackage("lxo3_sku_migration_reward");
        var purchase = Economy.PurchasePackage(Economy.GetPackageModel("lxo2_hindsight_1"));
        _app.Run(seconds: 2);
        // Neither refused nor done: with coins on their way the purchase has to wait rather than
        // report too few.
        Assert.False(purchase.IsCompleted);
        comes.SetResult();
        Assert.True(_app.Wait(purchase).IsSuccessful);
        Assert.True(gift.IsCompleted);
    }

    [Fact]
    public void A_use_counts_at_once_and_is_told_when_the_connection_is_back()
    {
        _app.IsOnline.Value = false;
        // Offline, a use that may be queued succeeds and counts at once. One that may not be
        // queued fails and must leave the count alone, so 3 becomes 2 and not 1.
        Assert.True(_app.Wait(Economy.UseInventoryItem(queueIfNoNetwork: true, locallyDecrement: true, Use())));
        Assert.False(_app.Wait(Economy.UseInventoryItem(queueIfNoNetwork: false, locallyDecrement: true, Use())));
        Assert.Equal(2, Economy.GetRemainingUses(Hindsight));
        // The use hasn't been sent yet, so it has to outlive the restart before Return lets it
        // through.
        Restart();
        Return();
        AssertAgreed();
        Assert.Equal(2, Economy.GetRemainingUses(Hindsight));
    }

    [Fact]
    public void A_use_without_an_answer_counts_once_though_the_inventory_knows_it()
    {
        // The back end gets the request and carries it out; only its answer is lost, so the app
        // can't know and keeps the use for sending.
        _app.Answers.Lost = static request =>
            request.RequestId == "post_inventory_items_use" ? Loss.Answer : Loss.Nothing;
        Assert.True(_app.Wait(Economy.UseInventoryItem(queueIfNoNetwork: true, locallyDecrement: true, Use())));
        _app.Until(() => Count() == 2);
        // A minute leaves room for further tries and for an inventory that already has the use in
        // it. Taking the waiting use off that inventory again would show 1.
        _app.Run(seconds: 60);
        Assert.True(Economy.HasSomethingToSend);
        Assert.Equal(2, Economy.GetRemainingUses(Hindsight));

        // Reads the back end's own count, past anything the app has stored.
        int Count()
        {
            var count = 0;
            _app.Backend.Do(call => count = call.Feature<Wallet>().Count(call, _player, Hindsight));
            return count;
        }
    }

    /// <summary>Else a club would promise him the coins of the first one again.</summary>
    [Fact]
    public void What_the_player_has_had_is_asked_for_until_an_answer_comes()
    {
        const string gift = "lxo2_hindsight_ftue";
        // The first answer may be older than the gift.
        Fetch();
        Assert.True(Economy.GetPackageModel(gift)!.Purchased);
        // A fetch without an answer must not clear what an earlier one has established.
        LoseAnswer();
        Fetch();
        Assert.True(Economy.GetPackageModel(gift)!.Purchased);

        // A new device has nothing stored, so what was had must be learned from the back end. The
        // loss is set again because the restart gave another app.
        _app = _app.Restart(onNewDevice: true);
        LoseAnswer();
        _app.Get<EconomyManager>();
        _app.Play();
        _app.Wait(_app.Get<ConfigManager>().FetchConfig());
        // The packages themselves come with the config, so the gift is known here although nothing
        // has been said yet of what the player has had.
        _app.Until(() => Economy.GetPackageModel(gift) is not null);
        Assert.False(Economy.HasFetchedPackages.Value);
        _app.Answers.Lost = null;
        // Run moves the time on between checks, so that the app gets to its next try without being
        // told to.
        _app.Until(() =>
        {
            _app.Run(seconds: 1);
            return Economy.HasFetchedPackages.Value;
        });

        void Fetch()
        {
            var fetching = Economy.FetchPackages();
            _app.Until(() => fetching.IsCompleted);
        }

        void LoseAnswer() =>
            _app.Answers.Lost = static request =>
                request.RequestId == "get_packages_purchased" ? Loss.Answer : Loss.Nothing;
    }

    [Fact]
    public void A_gift_stays_had_though_an_older_answer_comes_after_it()
    {
        // The mark is set by hand below, so that the test doesn't depend on when the first fetch
        // was answered.
        const string gift = "lxo2_hindsight_ftue";
        // The first answer may be older than the gift, too.
        Economy.GetPackageModel(gift)!.Purchased = true;
        _app.Answers.Answer("get_packages_purchased", $"{{\"{gift}\": \"\"}}");
        var comes = new TaskCompletionSource();
        // Keeps the answer back until after a purchase, so that it arrives as the older of the
        // two.
        _app.Answers.Held = request => request.RequestId == "get_packages_purchased" ? comes.Task : Task.CompletedTask;
        var fetching = Economy.FetchPackages();
        _app.Until(() => _app.Answers.Asked.Count > 0);
        Assert.True(_app.Wait(Economy.PurchasePackage(Economy.GetPackageModel("lxo2_hindsight_1"))).IsSuccessful);
        comes.SetResult();
        _app.Until(() => fetching.IsCompleted);
        // One request only: the gift's mark was kept by the app itself and not put right by asking
        // again.
        Assert.Single(_app.Answers.Asked);
        Assert.True(Economy.GetPackageModel(gift)!.Purchased);
    }

    [Fact]
    public void What_comes_late_has_been_had_too()
    {
        const string gift = "lxo3_foresight_powerup_ftue";
        Assert.False(Economy.GetPackageModel(gift)!.Purchased);
        _app.Answers.Lost = static request => request.RequestId == "post_packages_grant" ? Loss.Request : Loss.Nothing;
        // The call reports failure as the request is lost, yet the wish stays behind to be sent
        // later. The loop below needs no second call for the package to be marked as had.
        Assert.False(_app.Wait(Economy.GrantPackage(gift, wish: new(gift))).IsSuccessful);
        _app.Answers.Lost = null;
        _app.Until(() =>
        {
            _app.Run(seconds: 1);
            return Economy.GetPackageModel(gift)!.Purchased;
        });
    }

    [Fact]
    public void What_the_back_end_refuses_to_use_isnt_used()
    {
        // One hindsight is left in the back end while the app still shows 3.
        _app.Backend.Do(call => call.Feature<Wallet>().Take(call, _player, Hindsight, 2, "elsewhere"));
        Task<bool>[] uses =
        [
            Economy.UseInventoryItem(queueIfNoNetwork: true, locallyDecrement: true, Use()),
            Economy.UseInventoryItem(queueIfNoNetwork: true, locallyDecrement: true, Use()),
        ];
        // Both uses succeed by the app's count, but the back end has only one to take. After its
        // refusal the app must come down to 0 and not stay at the 1 it had reckoned, 3 less 2.
        Assert.All(uses, use => Assert.True(_app.Wait(use)));
        _app.Until(() => !Economy.HasSomethingToSend);
        AssertAgreed();
        Assert.Equal(0, Economy.GetRemainingUses(Hindsight));
        // With none left the app refuses by itself, even for a use that may be queued.
        Assert.False(_app.Wait(Economy.UseInventoryItem(queueIfNoNetwork: true, locallyDecrement: true, Use())));
    }

    [Fact]
    public void An_inventory_that_comes_late_changes_nothing()
    {
        // Read before the purchase, so it still says 100 coins and 3 hindsights and carries the
        // older version.
        CurrentUserInventoryResponse early = null!;
        _app.Backend.Do(call => early = call.Feature<Wallet>().Read(call, _player));
        Assert.True(_app.Wait(Economy.PurchasePackage(Economy.GetPackageModel("lxo2_hindsight_1"))).IsSuccessful);
        GameEventBus.Instance.Dispatch(new InventoryUpdatedHubletEvent(early));
        Assert.Equal((90, 4), (Economy.CoinBalance, Economy.GetRemainingUses(Hindsight)));
        AssertAgreed();
        // The same old inventory once more, now that both sides agree: 90 and 4 must stand here as
        // well.
        GameEventBus.Instance.Dispatch(new InventoryUpdatedHubletEvent(early));
        Assert.Equal((90, 4), (Economy.CoinBalance, Economy.GetRemainingUses(Hindsight)));
    }

    [Fact]
    public void What_waits_is_claimed()
    {
        AddClaimable("goal 1");
        // The item was added in the back end alone, so the app sees it only after a fetch.
        _app.Wait(Economy.FetchCurrentUserInventory().ContinueWith(_ => true));
        var waiting = Assert.Single(Economy.UnclaimedPersonalGoalItems());
        var claimed = _app.Wait(Economy.ClaimClaimableInventoryItems([waiting.Id]));
        // The answer is keyed by the item's id and gives amounts as text. Three hindsights on top
        // of the first three make the 6 checked next.
        Assert.Equal("3", claimed![$"{waiting.Id}"][0].Package![Hindsight]);
        Assert.Equal((6, 0), (Economy.GetRemainingUses(Hindsight), Economy.UnclaimedPersonalGoalItems().Count()));
        AssertAgreed();
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void On_a_bad_connection_nothing_is_lost_or_counted_twice(int seed)
    {
        // A fixed seed makes the choices repeatable. The cuts draw from the same source as the
        // steps, so the number of requests made also shapes the steps that follow.
        var chance = new Random(seed);
        for (var step = 0; step < 25; step++)
        {
            _app.Connection.NextCut = _ => (Cut)chance.Next(3);
            // Of six numbers, 0 to 2 buy, add and claim. A 3 restarts one time in four and
            // otherwise falls to the default, which uses a hindsight as 4 and 5 do.
            switch (chance.Next(6))
            {
                // The tasks aren't awaited, here or below: steps should overlap, and a purchase
                // may well fail for want of coins.
                case 0:
                    Economy.PurchasePackage(Economy.GetPackageModel("lxo2_hindsight_1"));
                    break;
                case 1:
                    // The step in the name keeps each source different, so none can pass for a
                    // repetition of another.
                    AddClaimable($"goal {step}");
                    break;
                case 2:
                    Economy.ClaimClaimableInventoryItems([
                        .. Economy.UnclaimedPersonalGoalItems().Select(item => item.Id),
                    ]);
                    break;
                case 3 when chance.Next(4) == 0:
                    Restart();
                    break;
                default:
                    Economy.UseInventoryItem(queueIfNoNetwork: true, locallyDecrement: true, Use());
                    break;
            }
            _app.Run(seconds: 1);
        }
        Return();
        AssertAgreed();
        // Looks for a product whose count isn't the sum of its ledger entries. No such row means
        // no text, hence null. AssertAgreed alone would miss a mistake that both sides share.
        _app.Backend.Do(call =>
            Assert.Null(
                call.Data.Text(
                    $"""
                    select product from inventory where count <> (select sum(count) from ledger where ledger.product = inventory.product)
                    """
                )
            )
        );
    }

    [Fact]
    public void Who_has_used_all_helpers_is_shown_where_coins_come_from()
    {
        var powerups = _app.Get<PowerupManager>();
        Assert.Equal(10, powerups.GetPowerupCost(PowerupType.HindSight));
        // Uses up the three at hand. The fourth fails and opens the store, and just once, as the
        // list holds a single context.
        for (var i = 0; i < 3; i++)
            Assert.True(_app.Wait(powerups.UsePowerupFromInventory(PowerupType.HindSight)));
        Assert.False(_app.Wait(powerups.UsePowerupFromInventory(PowerupType.HindSight)));
        Assert.Equal(["hindsight"], _app.Get<OpenedStore>().Contexts);
    }

    [Fact]
    public void A_helper_can_be_used_where_the_back_end_never_hears_of_it()
    {
        var powerups = _app.Get<PowerupManager>();
        Assert.Contains(Hindsight, powerups.GetAllPowerupProductIds());
        // Counts down 3, 2, 1 in the app alone. The last check finds all 3 still in the back end.
        for (var left = 3; left > 0; left--)
        {
            Assert.Equal(left, powerups.GetRemainingUses(PowerupType.HindSight));
            Assert.True(powerups.UsePowerupLocally(PowerupType.HindSight));
        }
        Assert.False(powerups.UsePowerupLocally(PowerupType.HindSight));
        _app.Backend.Do(call => Assert.Equal(3, call.Feature<Wallet>().Count(call, _player, Hindsight)));
    }

    private static UseInventoryItemParams Use() => new() { ProductIdentifier = Hindsight };

    /// <summary>
    /// Puts a package of three hindsights into the back end to be claimed; the app isn't told.
    /// </summary>
    private void AddClaimable(string source) =>
        _app.Backend.Do(call =>
            call.Feature<Wallet>()
                .AddClaimable(
                    call,
                    _player,
                    "lxo2_hindsight_ftue",
                    source,
                    new() { ClaimType = new(ClaimType.PersonalGoals) }
                )
        );

    /// <summary>
    /// Makes the manager before Play, as Begin does, but doesn't wait for packages or coins, since
    /// it is also used offline and on a bad connection.
    /// </summary>
    private void Restart()
    {
        _app = _app.Restart();
        _app.Get<EconomyManager>();
        Assert.Equal(_player, _app.Play());
    }

    /// <summary>Has a good connection again.</summary>
    private void Return()
    {
        _app.Connection.NextCut = _ => Cut.None;
        // Going off first makes coming back a change even where IsOnline was true all along, as in
        // the test with random cuts.
        _app.IsOnline.Value = false;
        _app.IsOnline.Value = true;
        _app.Until(() =>
        {
            _app.Run(seconds: 1);
            return !Economy.HasSomethingToSend;
        });
        // What others gave him meanwhile comes with the games.
        _ = Economy.FetchCurrentUserInventory();
    }

    private void Begin()
    {
        _app.Get<EconomyManager>();
        _player = _app.Play();
        _app.Wait(_app.Get<ConfigManager>().FetchConfig());
        // The first coins are a gift that comes after the start, so a balance above 0 shows that
        // it is there.
        _app.Until(() => Economy.HasFetchedPackages.Value && Economy.CoinBalance > 0);
        AssertAgreed();
    }

    /// <summary>Waits until app and back end have told each other everything, and compares.</summary>
    private void AssertAgreed()
    {
        CurrentUserInventoryResponse told = null!;
        // Reads the back end anew in each round, because its version can still rise while the app
        // sends what is left.
        _app.Until(() =>
        {
            _app.Run(seconds: 0.1);
            _app.Backend.Do(call => told = call.Feature<Wallet>().Read(call, _player));
            return Economy.Model.InventoryVersion == told.InventoryVersion;
        });
        Assert.Equal(told.Coins, Economy.CoinBalance);
        // Goes through the products the back end lists. The product is part of both sides so that
        // a failure names it.
        foreach (var (product, item) in told.InventoryItems!)
            Assert.Equal((product, item.Uses), (product, Economy.GetRemainingUses(product)));
    }

    private sealed class OpenedStore : IMiniStore
    {
        public List<string> Contexts { get; } = [];

        public void Show(string context, string source, string productKey, bool shouldShowFullStoreButton) =>
            Contexts.Add(context);
    }
}
