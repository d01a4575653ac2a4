namespace Lexaloo.Goals;

/// <summary>A goal wherever it is shown: in the list, or over the board.</summary>
public abstract class GoalViewModelBase : ViewModelBase
{
    public PersonalChallengeModel Challenge { get; private set; } = null!;

    public ChallengeGoalModel Goal { get; private set; } = null!;

    public string GoalText => IsMystery ? LocMain.Text("pgl_mystery_goal") : GoalTexts.GetDescriptionForGoal(Goal);

    public string CurrentProgressAsNumbers =>
        IsMystery
            ? "?"
            : $"{StringFormatUtility.FormatLong(Progress)} / {StringFormatUtility.FormatLong(Goal.GoalValue)}";

    public float PercentComplete => Math.Clamp((float)Progress / Math.Max(Goal.GoalValue, 1), 0, 1);

    /// <summary>Its letters stand where others have their bar.</summary>
    public bool IsLettersFromWordGoal => Goal.Type == ChallengeGoalType.PlayLettersFromWord;

    public IReadOnlyList<LetterDescription> PlayedLetters =>
        IsLettersFromWordGoal && Goal.SubTypeString is { } word
            ?
            [
                .. word.Select(
                    (letter, place) =>
                        new LetterDescription(letter, Goal.WordToSpellProgress?.ElementAtOrDefault(place) == letter)
                ),
            ]
            : [];

    public int RewardKeys => Goal.Rewards?.PersonalPoints ?? 0;

    /// <summary>It also brings tokens of a collection that runs.</summary>
    public bool ShouldShowCollectionsRewards => Collection is not null;

    public int CollectionRewardsAmount => Tokens.Value;

    public string CollectionId => Collection?.Id ?? "";

    public bool IsClaimable => Goals.IsClaimable(Challenge, Goal);

    /// <summary>What the gold pass would bring isn't done with, however far the player has come.</summary>
    public bool IsClaimed =>
        !ModelRoot.PersonalGoalsListUIManager.IsLocked(Challenge) && Goals.IsClaimed(Challenge, Goal);

    public bool IsOpen => !Goal.IsGoalComplete();

    protected CollectionModel? Collection =>
        Tokens.Key is { } token
            ? ModelRoot.CollectionsManager.GetActiveCollectionByCollectionCoinIdentifier(token)
            : null;

    protected static PersonalGoalsListManager Goals => ModelRoot.PersonalGoalsListManager;

    protected bool IsMystery => ModelRoot.PersonalGoalsListUIManager.IsMystery(Challenge);

    private KeyValuePair<string?, int> Tokens => PersonalGoalsListUIManager.CollectionCoinRewardForGoal(Goal.Rewards);

    private int Progress => Math.Min(Goal.Progress, Goal.GoalValue);

    protected void Show(PersonalChallengeModel challenge, ChallengeGoalModel goal)
    {
        (Challenge, Goal) = (challenge, goal);
        NotifyEverything();
    }

    /// <param name="location">Where the player has tapped, for statistics.</param>
    /// <returns>Whether its keys are on their way.</returns>
    protected bool Claim(string location)
    {
        if (!Goals.Claim(Challenge, Goal))
            return false;
        PersonalGoalsTaxonomy.TrackClaimClicked(Challenge, Goal, location);
        NotifyEverything();
        return true;
    }
}
