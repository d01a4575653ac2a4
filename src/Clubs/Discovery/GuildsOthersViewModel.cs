namespace Lexaloo.Clubs;

/// <summary>Shows members of a club what other clubs there are. Who joins one leaves his own.</summary>
public sealed class GuildsOthersViewModel
    : DialogViewModelBase,
        IBackButtonHandler,
        IEventSubscriber<GuildsIdChangedEvent>
{
    public bool OnBackButton() => ModelRoot.GuildsUIManager.LeaveSearch();

    /// <summary>Whoever leaves his club for one that he has to ask still looks for one.</summary>
    public void OnEvent(GuildsIdChangedEvent eventData)
    {
        if (eventData.NewGuildId is not null)
            Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // Whoever comes back from one of them still looks for the same.
        if (Visit?.Part is null)
            ModelRoot.GuildsUIManager.ResetSearch();
        Visit?.Part = true;
        Events.Add<GuildsIdChangedEvent>(this);
    }
}
