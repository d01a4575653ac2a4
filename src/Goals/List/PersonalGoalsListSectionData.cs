namespace Lexaloo.Goals;

/// <summary>The challenge of a section that runs now.</summary>
public sealed record PersonalGoalsListSectionData(PersonalGoalsSection Key, PersonalChallengeModel Challenge);
