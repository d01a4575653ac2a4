/*
 * A single progress index under "Domain.GuildsTrophy", which starts at 0.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class GuildsTrophy : SubModel
    {
        public Observable<long> SoloChallengeMasteryTrophyProgressIndex { get; } = new(0);
    }
}
