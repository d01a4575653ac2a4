using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A kind of conversation, which its id tells. It says who takes part.</summary>
public abstract class TalkKind
{
    public abstract bool Is(string id);

    /// <summary>Who may read and write.</summary>
    public abstract IReadOnlyList<HqxId> MembersOf(Call call, string id);

    /// <summary>For what isn't a talk between players and keeps its messages itself.</summary>
    /// <returns>Null for a talk.</returns>
    public virtual Reply? Show(Call call, string id) => null;

    /// <inheritdoc cref="Show"/>
    public virtual Reply? Write(Call call, string id, ConversationParams sent) => null;
}
