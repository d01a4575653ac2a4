namespace Lexaloo.Clubs;

/// <summary>Tells players without a club now and then that they may play today.</summary>
public sealed class GuildsDailyPuzzleNonMemberIntroDialogViewModel : DialogViewModelBase
{
    /// <summary>How many days lie between two puzzles of theirs.</summary>
    public int NonMemberCooldownDays => ModelRoot.GuildsDailyPuzzleManager.NonMemberCooldownDays;

    public bool HasToWaitLonger => NonMemberCooldownDays > 1;

    public void OnCtaPress()
    {
        Close();
        ModelRoot.GuildsDailyPuzzleUIManager.Open();
    }

    public void OnClosePress() => Close();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
