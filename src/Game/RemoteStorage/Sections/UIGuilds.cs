/*
 * Flags for what the player has seen of the club screens, and times for messages, join requests
 * and a badge, stored under "Screen.Guilds". Names in the document follow the members in camel
 * case unless an attribute gives another.
 */
using Brisko.ObservableFramework;
using Newtonsoft.Json;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class UIGuilds : SubModel
    {
        public Observable<bool> HasSeenChatTooltip { get; } = new(false);

        /// <summary>
        /// Camel case changes only the start of a name and would give
        /// "hasSeenCommunityGuidelineFtue" here. HasSeenContextMenuFTUE needs no attribute, as its
        /// capitals already stand in the member.
        /// </summary>
        [JsonProperty("hasSeenCommunityGuidelineFTUE")]
        public Observable<bool> HasSeenCommunityGuidelineFtue { get; } = new(false);
        public Observable<bool> HasSeenContextMenuFTUE { get; } = new(false);
        public Observable<bool> HasSeenCreateCelebration { get; } = new(false);
        public Observable<bool> HasSeenEditTooltip { get; } = new(false);
        public Observable<bool> HasSeenFirstRejectDialog { get; } = new(false);
        public Observable<bool> HasSeenFriendsRelocationTooltip { get; } = new(false);
        public Observable<bool> HasSeenGuildScreen { get; } = new(false);
        public Observable<bool> HasSeenGuildsDailyGoalInlineNotif { get; } = new(false);
        public Observable<bool> HasSeenGuildsFirstJoinRequest { get; } = new(false);
        public Observable<bool> HasSeenGuildsIntroMainFTUE { get; } = new(false);
        public Observable<bool> HasSeenGuildsIntroSlidesFTUE { get; } = new(false);
        public Observable<bool> HasSeenInfoTooltip { get; } = new(false);
        public Observable<bool> HasSeenJoinWelcomeOverlay { get; } = new(false);
        public Observable<bool> HasSeenPGLUnlockAnimation { get; } = new(false);
        public Observable<bool> HasSeenPromotionCelebration { get; } = new(false);

        /// <summary>
        /// The document's name leaves out the unit, which the member's name gives as milliseconds.
        /// </summary>
        [JsonProperty("lastSeenJoinRequestTimestamp")]
        public Observable<long> LastSeenJoinRequestTimestampMillis { get; } = new(0);

        [JsonProperty("lastSeenMessageTimestamp")]
        public Observable<long> LastSeenMessageTimestampMillis { get; } = new(0);

        /// <summary>
        /// Null means that no time for hiding is stored. The resurfacing time below starts at 0
        /// instead, so the two need different checks for a missing value.
        /// </summary>
        [JsonProperty("permHideNewJoinBadgeTimeAt")]
        public Observable<long?> PermanentlyHideNewJoinBadgeTimestampMillis { get; } = new(null);

        [JsonProperty("resurfaceNewJoinBadgeTimeAt")]
        public Observable<long> ResurfaceNewJoinBadgeTimestampMillis { get; } = new(0);
    }
}
