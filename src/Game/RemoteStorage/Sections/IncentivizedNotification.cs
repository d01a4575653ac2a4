/*
 * The date of the last accepted offer, 0 while none is stored.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class IncentivizedNotification : SubModel
    {
        public Observable<long> DateLastAcceptedOffer { get; } = new(0);
    }
}
