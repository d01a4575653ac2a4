using Lexaloo.Board;

namespace Lexaloo.Home;

/// <summary>Each kind of card has its template.</summary>
public sealed class AfterTurnDialogCellResolver() : ListCellResolver(FeatureList.AfterTurn)
{
    protected override string? KindOf(object? data) => (data as AfterTurnCellModel)?.CellType.ToString();
}
