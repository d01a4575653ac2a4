/*
 * Flags, times and move counts for the word strength meter, stored under
 * "Domain.WordStrengthMeter".
 */
using Brisko.ObservableFramework;
using Newtonsoft.Json;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class WordStrengthMeter : SubModel
    {
        public Observable<bool> HasSeenFreeTrial { get; } = new(false);
        public Observable<bool> HasSeenFtue { get; } = new(false);

        /// <summary>
        /// Milliseconds, though the document's name doesn't say so; null until an activation is
        /// stored.
        /// </summary>
        [JsonProperty("lastActivationTime")]
        public Observable<long?> LastActivationTimeMS { get; } = new(null);

        [JsonProperty("lastReminderTime")]
        public Observable<long?> LastSeenReminderTimeMS { get; } = new(null);
        /// <summary>
        /// Moves with the meter expanded and without it are counted apart, so a total is the sum of
        /// this and the next.
        /// </summary>
        public Observable<long> NumMovesMadeWithWordStrengthExpanded { get; } = new(0);
        public Observable<long> NumMovesMadeWithoutWordStrengthExpanded { get; } = new(0);
        public Observable<long> NumMovesWithMaxScoreMadeWithWordStrengthExpanded { get; } = new(0);
        public Observable<long> ReminderScheduleIndex { get; } = new(0);
    }
}
