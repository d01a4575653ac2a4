namespace Lexaloo.Goals;

/// <summary>A section of the list. The goals of a chain share one cell.</summary>
/// <param name="hasStreak">The streak of days stands below its title.</param>
public sealed class PersonalGoalsSectionModel(
    PersonalGoalsSection section,
    PersonalChallengeModel challenge,
    IReadOnlyList<ChallengeGoalModel> goals,
    bool hasStreak = false
) : IItemizedSection
{
    public PersonalGoalsSection Section => section;

    public PersonalChallengeModel Challenge => challenge;

    public string CellType =>
        challenge.IsChained ? "Chain"
        : hasStreak ? "Day"
        : "Goals";

    public int Count() => goals.Count;

    public object? GetItemAtIndex(int index) => goals.ElementAtOrDefault(index);
}
