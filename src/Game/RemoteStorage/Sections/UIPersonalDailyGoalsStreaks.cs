/*
 * One flag under "Screen.PersonalDailyGoalsStreaks", written as "hasSeenFTUE".
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class UIPersonalDailyGoalsStreaks : SubModel
    {
        public Observable<bool> HasSeenFTUE { get; } = new(false);
    }
}
