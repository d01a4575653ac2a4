namespace Lexaloo.Clubs;

/// <summary>Shows members of a club what other clubs there are. Who joins one leaves his own.</summary>
public sealed class GuildsOthersViewModel
    : DialogViewModelBase,
        IBackButtonHandler,
        IEventSubscriber<GuildsIdChangedEvent>
{
    public bool OnBackButton() => ModelRoot.GuildsUIManager.LeaveSearch();

    /// <summary>The next search begins anew.</summary>
    public override void WillClose() => ModelRoot.GuildsUIManager.ClearSearchResults();

    public void OnEvent(GuildsIdChangedEvent eventData) => Close();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GuildsIdChangedEvent>(this);
    }
}
