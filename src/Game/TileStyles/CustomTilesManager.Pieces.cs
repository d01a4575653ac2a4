using Brisko.Core.QLogger;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;

namespace Lexaloo.Game;

// The pieces that make a style the player's.
public sealed partial class CustomTilesManager
{
    /// <summary>The player got pieces of them, and hasn't heard that they are complete.</summary>
    private readonly HashSet<string> _unannounced = [];

    /// <summary>Shows at once what the back end gave by another way, until it tells how everything stands.</summary>
    public void ProcessClaimedOrGrantedTile(string productIdentifier, int amount)
    {
        var style = GetOrAddUserDataForTileSet(productIdentifier);
        if (!style.Completed)
        {
            _unannounced.Add(productIdentifier);
            style.CollectionProgress += amount;
            if (style is { CollectionTarget: > 0, DoobersToGo: <= 0 })
                style.CompletedAt = TimeUtils.ServerUnix();
            Save();
            AnnounceCompleted();
        }
        FetchUserData().DoNotAwait(Log<CustomTilesManager>.Instance);
    }

    private void AnnounceCompleted()
    {
        foreach (var id in _unannounced.Where(id => GetOrAddUserDataForTileSet(id).Completed).ToList())
        {
            _unannounced.Remove(id);
            CustomTilesTaxonomy.TrackTilesetCompleted(id);
            GameEventBus.Instance.Dispatch(new CustomTilesCompletedEvent(id));
        }
    }
}
