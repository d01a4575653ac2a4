/*
 * Remembers which tooltips and dialogs the player has seen, and the ids of the games and
 * challenges they concern, under "Domain.VadevIdeveUI".
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class VadevIdeveUI : SubModel
    {
        public Observable<bool> HasSeenStartFtue { get; } = new(false);
        /// <summary>
        /// Holds one id, as does the latest game's id below, so a new value replaces the one
        /// before. Both are 0 until set.
        /// </summary>
        public Observable<long> FtueAutoStartedGameId { get; } = new(0);
        public Observable<long> LatestAutoStartedGameId { get; } = new(0);
        public Observable<bool> HasSeenFeatureCarouselFtueTooltip { get; } = new(false);
        public Observable<bool> HasSeenSuperAbilityFtueTooltip { get; } = new(false);
        public Observable<bool> HasSeenMovesLeftFtueTooltip { get; } = new(false);
        public Observable<bool> HasSeenMysteryTileFtueTooltip { get; } = new(false);
        public Observable<bool> HasSeenPlayMysteryTileFtueTooltip { get; } = new(false);
        public Observable<bool> HasSeenPowerfulTileFtueTooltip { get; } = new(false);
        public Observable<bool> HasSeenFireTileFtueTooltip { get; } = new(false);
        public Observable<bool> HasSeenGamesCellFtueTooltip { get; } = new(false);
        public Observable<bool> HasSeenSwapFtueTooltip { get; } = new(false);
        public Observable<long> LastSeenFireTileLastTurnTooltip { get; } = new(0);
        public Observable<bool> HasSeenAutoresignFtueTooltip { get; } = new(false);
        public Observable<long> LastCheckAutoresignFtueChallengeId { get; } = new(0);
        /// <summary>
        /// Each dialog has its own last challenge id. If the start dialog stores 7, the other two
        /// keep what they had, so one dialog doesn't count as another.
        /// </summary>
        public Observable<long> LastShownEventStartDialogChallengeId { get; } = new(0);
        public Observable<long> LastShownEventEndingSoonDialogChallengeId { get; } = new(0);
        /// <summary>
        /// A bare count with no challenge id attached; nothing here sets it back when another
        /// challenge begins.
        /// </summary>
        public Observable<long> TimesSeenEndingSoonDialog { get; } = new(0);
        public Observable<long> LastShownEventEndDialogChallengeId { get; } = new(0);
        public Observable<long> MoveMadeForChallengeId { get; } = new(0);
    }
}
