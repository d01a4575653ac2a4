namespace Lexaloo.Goals;

/// <summary>A section of the list. The goals of a chain share one cell.</summary>
public sealed class PersonalGoalsSectionModel(
    PersonalGoalsSection section,
    PersonalChallengeModel challenge,
    IReadOnlyList<ChallengeGoalModel> goals
) : IItemizedSection
{
    public PersonalGoalsSection Section => section;

    public PersonalChallengeModel Challenge => challenge;

    public string CellType =>
        challenge.IsChained ? "Chain"
        : section == PersonalGoalsSection.DailyGoals ? "Day"
        : "Goals";

    public int Count() => goals.Count;

    public object? GetItemAtIndex(int index) => goals.ElementAtOrDefault(index);
}
