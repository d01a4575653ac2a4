using Brisko.Core.QLogger;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;

namespace Lexaloo.Game;

// The pieces that make a style the player's.
public sealed partial class CustomTilesManager
{
    /// <summary>The next one that is complete, and of which the player hasn't heard.</summary>
    public string? Untold => Model.Untold.FirstOrDefault(id => GetOrAddUserDataForTileSet(id).Completed);

    /// <summary>The player has got pieces of these styles. How many he has now the back end tells.</summary>
    /// <returns>Ends with the first attempt to ask it.</returns>
    public Task Expect(IEnumerable<string> tilesetIds)
    {
        Model.Untold.UnionWith(tilesetIds.Where(id => !IsTilesetOwned(id)));
        Save();
        return FetchUserData();
    }

    /// <summary>Shows at once what the back end gave by another way, until it tells how everything stands.</summary>
    public void ProcessClaimedOrGrantedTile(string productIdentifier, int amount)
    {
        // To which style a piece for any has gone only the back end knows.
        if (
            productIdentifier != AnyPiece
            && GetOrAddUserDataForTileSet(productIdentifier) is { Completed: false } style
        )
        {
            Model.Untold.Add(productIdentifier);
            style.CollectionProgress += amount;
            if (style is { CollectionTarget: > 0, DoobersToGo: <= 0 })
                style.CompletedAt = TimeUtils.ServerUnix();
            Save();
            AnnounceCompleted();
        }
        FetchUserData().DoNotAwait(Log<CustomTilesManager>.Instance);
    }

    /// <summary>The player sees what he has got of it, or that all of it is his.</summary>
    public void MarkTold(string tilesetId)
    {
        if (!Model.Untold.Remove(tilesetId))
            return;
        if (IsTilesetOwned(tilesetId))
            CustomTilesTaxonomy.TrackTilesetCompleted(tilesetId);
        Save();
    }

    private void AnnounceCompleted()
    {
        if (Untold is not null)
            GameEventBus.Instance.Dispatch(CustomTilesCompletedEvent.Instance);
    }
}
