namespace Lexaloo.Wire;

/// <summary>A board on which some squares hide a surprise. Written like a <see cref="SoloBoard"/>.</summary>
public sealed class SuperScoreBoard : IBackendRow
{
    public string Id { get; set; } = "";

    public string[] Squares { get; set; } = [];

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem => SoloBoard.ProblemOf(Id, Squares);

    public int[][] ToLayout() => SoloBoard.ToLayout(Squares);
}
