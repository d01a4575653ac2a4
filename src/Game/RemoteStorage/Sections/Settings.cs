using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class Settings : SubModel
    {
        public ChatNotifsManualOptIn ChatNotifsManualOptIn { get; } = new();
        public Observable<bool> GlobalChatEnabled { get; } = new(true);
    }
}
