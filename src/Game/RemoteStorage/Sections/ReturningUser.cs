using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class ReturningUser : SubModel
    {
        /// <summary>On any device, in seconds of Unix time; 0 if the player was never here.</summary>
        public Observable<long> LastSeen { get; } = new(0);
    }
}
