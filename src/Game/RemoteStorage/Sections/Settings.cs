using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class Settings : SubModel
    {
        public ChatNotifsManualOptIn ChatNotifsManualOptIn { get; } = new();
        public Observable<bool> GlobalChatEnabled { get; } = new(true);

        /// <summary>Chat is off, and with it came the end of notices that the player wants again with it.</summary>
        public Observable<bool> ChatNotifsComeBack { get; } = new(false);
    }
}
