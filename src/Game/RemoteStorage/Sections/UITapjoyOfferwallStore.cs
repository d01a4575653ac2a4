/*
 * Has the same member as UIQStore, but its own observable and section name.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class UITapjoyOfferwallStore : SubModel
    {
        public Observable<long> LastGrantTimeSeen { get; } = new(0);
    }
}
