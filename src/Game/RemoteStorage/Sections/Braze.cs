/*
 * Keeps hashes of attributes by string key, a first name that is null until known, and a time in
 * milliseconds.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class Braze : SubModel
    {
        public ObservableDictionary<string, string> CustomAttributeHashes { get; } = [];
        public Observable<string?> FirstName { get; } = new(null);
        public Observable<long> NextEligibleGuildsScreenViewTimeInMillis { get; } = new(0);
    }
}
