/*
 * Two flags for the clubs' store, and the length of an earlier item list, which is 0 until one is
 * stored.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class UIGuildsStore : SubModel
    {
        public Observable<bool> HasBeenGrantedFreeCoins { get; } = new(false);
        public Observable<bool> HasSeenGuildsStoreFTUE { get; } = new(false);
        public Observable<long> PreviousPurchasableItemsLength { get; } = new(0);
    }
}
