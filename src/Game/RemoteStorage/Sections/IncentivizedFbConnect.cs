/*
 * Stores when an offer was last accepted and a count of cold launches, both 0 at first.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class IncentivizedFbConnect : SubModel
    {
        public Observable<long> DateLastAcceptedOffer { get; } = new(0);
        public Observable<long> NumColdLaunches { get; } = new(0);
    }
}
