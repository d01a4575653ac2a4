namespace Lexaloo.Solo;

/// <summary>The opponents of a ladder. It is climbed from below, so the last one comes first.</summary>
public sealed class SoloChallengeMiniLadderGoalsSectionModel(SoloChallenge ladder) : IItemizedSection
{
    private readonly IReadOnlyList<SoloChallengeMiniLadderSectionCellModel> _cells =
    [
        .. ladder.Goals.Reverse().Select(goal => new SoloChallengeMiniLadderSectionCellModel(goal.Index, ladder)),
    ];

    public string CellType => $"{MiniLadderSectionType.MiniLadderSection}";

    public int Count() => _cells.Count;

    public object? GetItemAtIndex(int index) => _cells.ElementAtOrDefault(index);
}
