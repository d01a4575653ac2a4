/*
 * Two flags about achievements, stored under "Domain.Achievements" and false until a feature sets
 * them.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class Achievements : SubModel
    {
        public Observable<bool> AchievementLaunchFTUEShown { get; } = new(false);
        public Observable<bool> HasSeenAchievementCompleteFTUE { get; } = new(false);
    }
}
