/*
 * The last grant time seen for this store, 0 at first.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class UIQStore : SubModel
    {
        public Observable<long> LastGrantTimeSeen { get; } = new(0);
    }
}
