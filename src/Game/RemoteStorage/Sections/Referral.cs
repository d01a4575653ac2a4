/*
 * A count of moves, stored as "movesCount" under "Domain.Referral".
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class Referral : SubModel
    {
        public Observable<long> MovesCount { get; } = new(0);
    }
}
