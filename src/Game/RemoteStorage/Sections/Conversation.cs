/*
 * Opt-in records by string key, stored as "conversations" under "Domain.Conversation".
 */
using Lexaloo.Common.Observables;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class Conversation : SubModel
    {
        public NestedObservableDictionary<string, ConversationOptInfo> Conversations { get; } = [];
    }
}
