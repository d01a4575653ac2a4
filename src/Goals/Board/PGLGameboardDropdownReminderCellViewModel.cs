namespace Lexaloo.Goals;

/// <summary>A goal over the board.</summary>
public sealed class PGLGameboardDropdownReminderCellViewModel : GoalViewModelBase
{
    /// <summary>From where its keys fly.</summary>
    [Set, RequireField]
    public Placement Keys { get; set; } = null!;

    public bool IsNew => IsOpen && Goal.LocalState.IsNew;

    public bool CanClaimGoal => IsClaimable && ModelRoot.IRAManager.IsGoalClaimingEnabled;

    public void OnCtaPress()
    {
        if (!CanClaimGoal || !Claim("gameboard_hud"))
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
