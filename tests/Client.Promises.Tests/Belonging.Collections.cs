using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.People;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

internal sealed partial record Belonging
{
    /// <summary>Of all collections.</summary>
    public static readonly Belonging Tokens = new(
        "tokens",
        static root =>
            root.EconomyManager.Model.InventoryItemMap.Values.Where(static item =>
                    EconomyManager.IsProductCollectionCoin(item.ProductIdentifier)
                )
                .Sum(static item => item.Uses),
        static (call, player) =>
            call.Data.Number(
                $"select sum(count) from inventory where player = {player.Value} and product like {CollectionRun.AnyToken + "%"}"
            ) ?? 0
    );

    public static readonly Belonging CollectedThings = new(
        "collected things",
        static root =>
            root.CollectionsManager.Model.Collections.Values.Sum(static collection =>
                collection.CapstoneUnlockProgress + (collection.Capstone?.Unlocked == true ? 1 : 0)
            ),
        static (call, player) =>
            call
                .Options.Content.Rows<CollectionItem>()
                .Count(item =>
                    call.Feature<Wallet>().Has(call, player, item.Product)
                    || TileStyles.FinishedAt(call, player, item.Product) > 0
                )
    );

    /// <summary>In the reading room.</summary>
    public static readonly Belonging Pages = new(
        "pages",
        static root => root.UserManager.CurrentUser?.UserData.Xp ?? 0,
        static (call, player) => call.Data.Number($"select pages from experience where player = {player.Value}") ?? 0
    );

    public static readonly Belonging Frames = new(
        "frames",
        static root => root.ProfileFramesManager.OwnedProfileFrames.Count(static frame => frame.Product is not null),
        static (call, player) =>
            call.Data.Number(
                $"select count(*) from inventory where player = {player.Value} and count > 0 and product like 'profile_frame_%'"
            ) ?? 0
    );
}
