using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Ui;
using Collections = Lexaloo.Backend.Collections;

namespace Lexaloo.Tests;

public sealed class CollectionGameTest : IDisposable
{
    private const string Link = "?lx_action=navigate&lx_screen=collections";

    private const string Season = "?lx_action=navigate&lx_screen=season_pass";

    private static readonly CollectionRun Run = CollectionRun.Of(new(2026, 3, 2, 12, 0, 0, TimeSpan.Zero));

    private readonly TestGame _game = new(time: Run.Start.AddDays(20));

    private static ModelRoot Root => ModelRoot.Instance!;

    private static CollectionModel? Collection => Root.CollectionsManager.GetCollectionModel($"{Run.Id}");

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_levels_of_two_seasons_buy_all_and_what_is_left_in_the_end_becomes_coins()
    {
        var player = Begin();
        // What is explained comes at a time of its own.
        Root.CollectionsUIManager.SetHasSeenMainIntroFTUE();
        Root.CollectionsUIManager.SetTooltipFTUESeen();
        Root.CollectionsUIManager.SetHasSeenCollectionCoinFTUE();
        ReachLevels(player);
        _ = Root.DeepLinkManager.HandleLink(Season);
        _game.TapText("Let’s go");
        ClaimAll(tokens: 70);

        ReturnInNextSeason();
        ReachLevels(player);
        _ = Root.DeepLinkManager.HandleLink(Season);
        ClaimAll(tokens: 140);

        // He spends them another time, and knows of the collection.
        Root.CollectionsManager.MarkReminderDialogSurfaced(Collection!);
        _game.Open();
        _game.Until(() => ModelRoot.Instance is not null && Root.CollectionsManager.GetCoinBalance(Collection) == 140);

        _ = Root.DeepLinkManager.HandleLink(Link);
        _game.Tap("CollectionItem_01");
        _game.Until(() => _game.Stage.Has("InventoryBar/Tokens"));
        Assert.Equal("140", _game.Stage.Text("InventoryBar/Tokens"));
        for (var place = 1; place <= Collection!.CapstoneUnlockGoal; place++)
        {
            if (place > 1)
                _game.Tap($"CollectionItem_{place:00}");
            _game.Tap("CollectionItemDialog/Screen/Panel/Unlock");
            _game.Tap("CollectionUnlocked/Screen/Panel/Later");
            Assert.Equal(place, Collection.CapstoneUnlockProgress);
        }
        _game.Tap("CollectionComplete/Screen/Panel/PutOn");
        var worn = Collection.Capstone!.ProductIdentifier;
        _game.Until(() => !Root.Get<Outbox>().HasSomethingToSend && Root.CustomTilesManager.EquippedTilesetId == worn);
        Assert.True(_game.Stage.HasText("8 of 8"));
        _game
            .Backend.Do(call =>
            {
                for (var i = 0; i < 2; i++)
                    call.Feature<Wallet>().Give(call, player, "season_tokens_10", $"gift {i}");
            })
            .Finish();

        ReturnInNextSeason();
        // An answer from before may have come late, with the time of then.
        _game.Until(() => ModelRoot.Instance is not null && Collection is not null);
        TimeUtils.ShouldRevalidateClientServerOffset = true;
        _game.Until(() => !Collection.IsActive() && Root.CollectionsManager.GetCoinBalance(Collection) == 20);
        _ = Root.DeepLinkManager.HandleLink($"{Link}&lx_collection_id={Run.Id}");
        _game.Tap("Excess");
        var coins = Root.EconomyManager.CoinBalance;
        _game.Tap("Prizes/Second");
        _game.Tap("CollectionExchange/Screen/Panel/Exchange");
        _game.Until(() => Root.EconomyManager.CoinBalance == coins + 20);
        Assert.Equal(worn, Root.CustomTilesManager.EquippedTilesetId);
        Assert.Equal(0, Root.CollectionsManager.GetCoinBalance(Collection));
    }

    [Fact]
    public void Whoever_knows_the_next_collection_still_hears_of_the_tokens_that_the_last_one_has_left()
    {
        var player = Begin();
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        Root.CollectionsUIManager.SetHasSeenMainIntroFTUE();
        Root.CollectionsUIManager.SetTooltipFTUESeen();
        _game
            .Backend.Do(call =>
            {
                var wallet = call.Feature<Wallet>();
                for (var gift = 0; gift < 8; gift++)
                    wallet.Give(call, player, "season_tokens_10", $"gift {gift}");
                foreach (var item in Collections.ItemsOf(call, Run))
                    wallet.Give(call, player, item.Product, $"gift {item.Product}");
            })
            .Finish();
        Root.CollectionsManager.Model.CollectionsLastUpdatedInSecs = 0;
        _ = Root.CollectionsManager.FetchCollections(force: true);
        _game.Until(static () =>
            Collection is { IsCapstoneUnlocked: true } && Root.CollectionsManager.GetCoinBalance(Collection) == 80
        );
        Root.CollectionsManager.MarkCapstoneUnlockAnimationSeen(Collection!);
        _game.Close();

        _game.Clock.Jump(Run.End.AddHours(6) - _game.Clock.GetUtcNow());
        _game.Open(link: Link);
        _game.Until(static () =>
            ModelRoot.Instance is not null
            && Root.CollectionsManager.ActiveCollections.Any(static next =>
                next is { HasBeenViewed: true } && next.Id != $"{Run.Id}"
            )
        );
        _game.Settle();
        _game.VisitGamesUntil("Left over");
    }

    [Fact]
    public void A_link_leads_to_the_collection_that_has_begun_while_he_was_away_also_on_a_slow_line()
    {
        Begin();
        _game.Close();
        _game.Clock.Jump(Run.End.AddHours(6) - _game.Clock.GetUtcNow());
        SlowLine.Steady = 1.5;
        _game.Open(link: Link);
        _game.Until(() => _game.Stage.Has("Collection/Screen"));
    }

    [Fact]
    public void Each_collection_says_once_that_it_is_there_and_once_that_it_ends()
    {
        Begin();
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        Root.CollectionsUIManager.SetHasSeenMainIntroFTUE();
        Root.CollectionsManager.MarkReminderDialogSurfaced(Collection!);
        var heard = new List<(int, string)>();
        foreach (var day in new[] { 50, 52, 58, 60, 106, 108 })
        {
            _game.Close();
            _game.Clock.Jump(Run.Start.AddDays(day).AddHours(6) - _game.Clock.GetUtcNow());
            _game.Open();
            _game.Until(() => ModelRoot.Instance is not null && Root.CollectionsManager.ActiveCollections.Any());
            _game.CloseGreetings();
            for (var visit = 0; visit < 5; visit++)
            {
                _game.VisitGames();
                heard.AddRange(
                    from text in new[] { "A new collection", "It ends soon" }
                    where _game.Stage.HasText(text)
                    select (day, text)
                );
            }
        }
        Assert.Equal([(50, "It ends soon"), (58, "A new collection"), (106, "It ends soon")], heard);
    }

    /// <summary>The last one says good-bye at home, without being asked for, and the next one greets him where he opens it.</summary>
    private void ReturnInNextSeason()
    {
        _game.Clock.Jump(TimeSpan.FromDays(20));
        _game.Open();
        _game.Tap("SeasonEnd/Screen/Panel/Ok");
        _ = Root.DeepLinkManager.HandleLink(Season);
        _game.TapText("Let’s go");
    }

    private void ReachLevels(HqxId player)
    {
        _game.Backend.Do(call => call.Feature<Seasons>().AddKeys(call, player, 2000)).Finish();
        _game.Until(() => Root.RewardsPassManager is { Claimables.Count: > 30 } pass && pass.IsFeatureUnlocked());
    }

    private void ClaimAll(int tokens)
    {
        // Else the game says at once what they are enough for.
        Root.CollectionsUIManager.SetItemUnlockableDialogDisplayed();
        _game.Tap("ClaimAll");
        _game.CloseRewards();
        // Some things show once more by themselves. What he hasn't looked at would come again at the next start.
        _game.CloseGreetings();
        _game.Until(() => Root.CollectionsManager.GetCoinBalance(Collection) == tokens);
    }

    private HqxId Begin()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => Collection is not null);
        return Root.UserManager.CurrentUserId;
    }
}
