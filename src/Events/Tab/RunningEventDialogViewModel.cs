namespace Lexaloo.Events;

/// <summary>Shows an event that runs. When it ends, the dialog makes way for the one that says so.</summary>
public abstract class RunningEventDialogViewModel : DialogViewModelBase, IEventSubscriber<ChallengesUpdatedEvent>
{
    protected abstract bool IsEventOn { get; }

    public void OnEvent(ChallengesUpdatedEvent eventData)
    {
        if (IsEventOn)
        {
            ShowState();
            return;
        }
        Close();
        ShowEventEnded();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<ChallengesUpdatedEvent>(this);
    }

    /// <summary>When it opens, and after each change.</summary>
    protected virtual void ShowState() => NotifyEverything();

    protected abstract void ShowEventEnded();
}
