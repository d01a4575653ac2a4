/*
 * Flags and two times for the clubs' daily puzzle, stored under "Screen.GuildsDailyPuzzle", apart
 * from the other club sections.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class UIGuildsDailyPuzzle : SubModel
    {
        public Observable<bool> HasSeenOneClickJoinDialog { get; } = new(false);
        public Observable<bool> HasSeenIntroMainFTUE { get; } = new(false);
        public Observable<bool> HasSeenInvalidWordStateTooltip { get; } = new(false);
        public Observable<bool> HasSeenForesightFTUE { get; } = new(false);
        /// <summary>
        /// This and SharedTimestamp are plain numbers that start at 0, unlike the nullable times in
        /// some other sections, so a reader has to handle 0.
        /// </summary>
        public Observable<long> EnableIntroDialogAt { get; } = new(0);
        public Observable<long> SharedTimestamp { get; } = new(0);
        public Observable<bool> HasReceivedStreakRewardsInboxMessage { get; } = new(false);
        public Observable<bool> HasSeenStreakRewardsAnnouncement { get; } = new(false);
    }
}
