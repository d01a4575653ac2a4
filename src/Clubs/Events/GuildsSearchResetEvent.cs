namespace Lexaloo.Clubs;

/// <summary>The next search begins without anything of the last one.</summary>
public sealed class GuildsSearchResetEvent : SingletonEvent<GuildsSearchResetEvent>;
