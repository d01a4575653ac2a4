/*
 * One flag for a dialog already seen, stored under "Domain.NewUserAdsFreePackage".
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class NewUserAdsFreePackage : SubModel
    {
        public Observable<bool> HasSeenAdsFreeDialog { get; } = new(false);
    }
}
