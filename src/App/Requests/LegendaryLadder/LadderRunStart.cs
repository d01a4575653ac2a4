namespace Lexaloo.App;

/// <param name="Ladder">The challenge's id. On another ladder nobody has asked for a run.</param>
public sealed record LadderRunStart(int Ladder);
