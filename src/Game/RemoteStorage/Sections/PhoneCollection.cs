/*
 * Whether a phone was submitted, and a surface count beside it that starts at 0.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class PhoneCollection : SubModel
    {
        public Observable<bool> IsPhoneSubmitted { get; } = new(false);
        public Observable<long> SurfaceCount { get; } = new(0);
    }
}
