namespace Lexaloo.Backend;

/// <summary>A kind of conversation, which its id tells. It says who takes part.</summary>
public abstract class TalkKind
{
    public abstract bool Is(string id);

    /// <summary>Who may read and write.</summary>
    public abstract IReadOnlyList<HqxId> MembersOf(Call call, string id);
}
