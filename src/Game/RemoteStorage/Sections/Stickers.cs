/*
 * Times and counts for moves with stickers and for the reminder, stored under "Domain.Stickers".
 * All start at 0, so a reader can't tell a stored 0 from a value never set.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class Stickers : SubModel
    {
        public Observable<long> LastTimeMovePlayedWithSticker { get; } = new(0);
        public Observable<long> LastTimeReminderPromptShowed { get; } = new(0);
        public Observable<long> MovesPlayedWithSticker { get; } = new(0);
        public Observable<long> MovesUntilNextFtue { get; } = new(0);
        public Observable<long> ReminderPromptCurrentCooldown { get; } = new(0);
    }
}
