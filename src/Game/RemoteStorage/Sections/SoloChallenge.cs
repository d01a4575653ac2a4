/*
 * A single grant flag, separate from the one of the same name in SoloChallengeCommon.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class SoloChallenge : SubModel
    {
        public Observable<bool> HasReceivedTokensFTUEGrant { get; } = new(false);
    }
}
