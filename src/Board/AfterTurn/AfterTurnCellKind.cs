namespace Lexaloo.Board;

/// <summary>Cards of one kind, as a feature offers them.</summary>
/// <param name="Build">Makes at most so many cards as it is told.</param>
public sealed record AfterTurnCellKind(
    AfterTurnCellType Type,
    AfterTurnSection Section,
    Func<bool> ShouldShow,
    Func<int, IEnumerable<AfterTurnCellModel>> Build
);
