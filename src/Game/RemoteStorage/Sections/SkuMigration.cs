/*
 * Keeps the start and the completion of a migration as separate flags, so one begun but not
 * completed can be recognized.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class SkuMigration : SubModel
    {
        public Observable<bool> HasCompletedMigration { get; } = new(false);
        public Observable<long> LastSeenMigrationDialog { get; } = new(0);
        public Observable<bool> MigrationInitiated { get; } = new(false);
    }
}
