namespace Lexaloo.Events;

/// <summary>A step on a racer's lane, bright once it is made.</summary>
public sealed class DoziRodoStepViewModel : ViewModelBase
{
    private DoziRodoStep _step = new(0, false);

    public bool IsReached => _step.IsReached;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _step, out int _))
            return;
        base.InitializeInternal(parent, data);
        Object.Box!.AnchoredPosition = new(DoziRodoLeaderboardCellViewModel.Way * _step.Share, 0);
        NotifyEverything();
    }
}
