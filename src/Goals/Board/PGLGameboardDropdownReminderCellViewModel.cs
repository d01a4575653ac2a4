namespace Lexaloo.Goals;

/// <summary>A goal over the board.</summary>
public sealed class PGLGameboardDropdownReminderCellViewModel : GoalViewModelBase
{
    /// <summary>From where its keys fly.</summary>
    [Set, RequireField]
    public Placement Keys { get; set; } = null!;

    public bool IsNew => IsOpen && Goal.LocalState.IsNew;

    /// <summary>Of goals that outlast today's.</summary>
    public string Section =>
        GoalsList.GetSections().Find(section => section.Challenge == Challenge) is { } section
        && Challenge.EndedAtTimestamp > GoalsList.ActiveDailyGoalChallenge?.EndedAtTimestamp
            ? GetShortName(section.Key)
            : "";

    private static PersonalGoalsListUIManager GoalsList => ModelRoot.PersonalGoalsListUIManager;

    /// <summary>There is room for few letters, and a week is a week.</summary>
    private static string GetShortName(PersonalGoalsSection section) =>
        PersonalGoalsListUIManager.GetSectionName(
            section == PersonalGoalsSection.ExtWeeklyChallenge ? PersonalGoalsSection.WeeklyChallenge : section
        );

    /// <summary>Claims its keys, or leads to where that can be done.</summary>
    public void OnCtaPress()
    {
        if (!ModelRoot.IRAManager.IsGoalClaimingEnabled)
        {
            GoalsList.ShowPersonalGoals(new(Challenge, Goal));
            return;
        }
        if (!Claim("gameboard_hud"))
            return;
        PersonalGoalsTaxonomy.TrackGameboardClaimButtonClicked(Challenge, Goal);
        Object.Above<PersonalGoalsListGameboardDialogViewModel>()?.FlyKeys(Keys);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        var found = (PersonalChallengeGoalDefinition)data[0]!;
        base.InitializeInternal(parent, data);
        Show(found.Challenge, found.Goal);
    }
}
