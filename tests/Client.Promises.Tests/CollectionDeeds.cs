using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>What the tokens of a collection become.</summary>
internal static class CollectionDeeds
{
    private const string Link = "?lx_action=navigate&lx_screen=collections";

    private static readonly CollectionRun Run = CollectionRun.Of(new(2026, 12, 21, 12, 0, 0, TimeSpan.Zero));

    public static readonly Deed[] All =
    [
        new(
            "the last thing of a collection",
            OpenLastThing,
            Deeds.Tap("CollectionItemDialog/Screen/Panel/Unlock"),
            (Belonging.Tokens, -30),
            // And what all of them bring.
            (Belonging.CollectedThings, 2)
        )
        {
            // It ends meanwhile.
            Time = Run.End.AddDays(-2),
            Life = TimeSpan.FromDays(3),
        },
        new(
            "left-over tokens",
            OpenExchange,
            Deeds.Tap("CollectionExchange/Screen/Panel/Exchange"),
            (Belonging.Tokens, -20),
            (Belonging.Coins, 20)
        )
        {
            // Soon they are worth nothing.
            Time = Run.LastExchange.AddDays(-2),
            Life = TimeSpan.FromDays(3),
        },
    ];

    private static ModelRoot Root => ModelRoot.Instance!;

    private static void OpenLastThing(TestGame game)
    {
        Begin(game, tokens: 30, things: 7);
        _ = Root.DeepLinkManager.HandleLink(Link);
        game.Tap("CollectionItem_08");
    }

    private static void OpenExchange(TestGame game)
    {
        Begin(game, tokens: 20, things: 9);
        _ = Root.DeepLinkManager.HandleLink($"{Link}&lx_collection_id={Run.Id}");
        game.Tap("Excess");
        game.Tap("Prizes/Second");
    }

    private static void Begin(TestGame game, int tokens, int things)
    {
        Deeds.Begin(game);
        game.Until(static () => Root.CollectionsManager.Model.Collections.Count > 0);
        var player = Root.UserManager.CurrentUserId;
        game.Backend.Do(call =>
            {
                var wallet = call.Feature<Wallet>();
                wallet.Give(call, player, TokensOf(tokens), "gift");
                foreach (var item in Collections.ItemsOf(call, Run).Take(things))
                    wallet.Give(call, player, item.Product, $"gift {item.Product}");
            })
            .Finish();
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        Root.CollectionsUIManager.SetHasSeenMainIntroFTUE();
        Root.CollectionsUIManager.SetTooltipFTUESeen();
        Root.CollectionsUIManager.SetHasSeenCollectionCoinFTUE();
        // As if he had been there when it ran.
        Root.CollectionsManager.Model.CollectionsLastUpdatedInSecs = 0;
        var fetched = Root.CollectionsManager.FetchCollections(force: true);
        game.Until(() =>
            fetched.IsCompleted
            && Root.RewardsPassManager.IsFeatureUnlocked()
            && Root.CollectionsManager.GetCollectionModel($"{Run.Id}") is { } collection
            && Root.CollectionsManager.GetCoinBalance(collection) == tokens
        );
        Root.CollectionsManager.MarkReminderDialogSurfaced(Root.CollectionsManager.GetCollectionModel($"{Run.Id}")!);
    }

    private static PackageResponse TokensOf(int count) =>
        new()
        {
            PackageIdentifier = "",
            PackageProducts =
            [
                new()
                {
                    ProductIdentifier = Run.Token,
                    ProductType = new(CoinProductType.Durable),
                    Quantity = count,
                },
            ],
        };
}
