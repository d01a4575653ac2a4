namespace Lexaloo.Goals;

/// <summary>One day of the streak.</summary>
public sealed class PersonalGoalListDailyGoalStreakCellViewModel : ViewModelBase
{
    public bool IsCompleted { get; private set; }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        IsCompleted = (bool)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(IsCompleted));
    }
}
