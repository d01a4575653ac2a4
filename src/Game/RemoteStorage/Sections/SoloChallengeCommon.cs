/*
 * Flags under "Domain.SoloChallengeCommon", all false at first.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class SoloChallengeCommon : SubModel
    {
        /// <summary>
        /// SoloChallenge has a flag of the same name. They are two observables under two section
        /// names, so setting one leaves the other as it was.
        /// </summary>
        public Observable<bool> HasReceivedTokensFTUEGrant { get; } = new(false);
        public Observable<bool> HasSeenSoloChallengeMaxCapTooltip { get; } = new(false);
        public Observable<bool> HasSeenSoloChallengeOverTheCapTooltipFTUE { get; } = new(false);
        public Observable<bool> HasSeenTokensCellFTUE { get; } = new(false);
        public Observable<bool> HasSeenTokensFTUE { get; } = new(false);
        public Observable<bool> IsTokensFTUEDataMigrated { get; } = new(false);
    }
}
