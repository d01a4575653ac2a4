namespace Lexaloo.Goals;

/// <summary>A goal over the board.</summary>
public sealed class PGLGameboardDropdownReminderCellViewModel : GoalViewModelBase
{
    public bool CanClaimGoal => IsClaimable && ModelRoot.IRAManager.IsGoalClaimingEnabled;

    public void OnCtaPress()
    {
        if (CanClaimGoal && Claim())
            ModelRoot.SoundSystem.OnAudioEvent("tierUpDooberFly");
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        var found = (PersonalChallengeGoalDefinition)data[0]!;
        base.InitializeInternal(parent, data);
        Show(found.Challenge, found.Goal);
    }
}
