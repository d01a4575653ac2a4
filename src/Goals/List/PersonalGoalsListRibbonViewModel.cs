namespace Lexaloo.Goals;

/// <summary>What a section of goals is called, and how long they can be reached.</summary>
public sealed class PersonalGoalsListRibbonViewModel : ViewModelBase
{
    private PersonalGoalsSectionModel _section = null!;

    /// <summary>Goals of a season bring theirs along.</summary>
    public string Title =>
        _section.Section == PersonalGoalsSection.SeasonalChallenge
        && _section
            .Challenge.GetChallengeConfigData<PersonalGoalsTitleData>()
            ?.GetTexts(LocUtils.GetCurrentLocaleCode())
            is { Title: { } title }
            ? title
            : PersonalGoalsListUIManager.GetSectionName(_section.Section);

    /// <summary>The player sees some of its goals for the first time.</summary>
    public bool IsNew => !IsTimerShowingNext && _section.Challenge.HasNewGoals;

    /// <summary>All is done here, so it says when the next goals come.</summary>
    public bool IsTimerShowingNext => ModelRoot.PersonalGoalsListUIManager.IsCompleteAndClaimed(_section.Challenge);

    public bool IsTimerShowingEnd => !IsTimerShowingNext;

    public long TimeLeft => _section.Challenge.TimeLeftSeconds;

    public long TimeForNextChallenge =>
        ModelRoot.PersonalGoalsListUIManager.GetTimeUntilNext(_section.Challenge.Type) ?? TimeLeft;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _section = (PersonalGoalsSectionModel)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
