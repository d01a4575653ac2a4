namespace Lexaloo.People;

/// <summary>One of the ages to choose from.</summary>
public sealed class AgeGateButtonViewModel : ViewModelBase, IEventSubscriber<AgeGateRangeSelectedEvent>
{
    private AgeRange? _range;

    public string RangeString => _range?.ToString() ?? "";

    public bool IsSelected { get; private set; }

    public void OnButtonPressed() => GameEventBus.Instance.Dispatch(new AgeGateRangeSelectedEvent(_range!));

    public void OnEvent(AgeGateRangeSelectedEvent eventData)
    {
        IsSelected = eventData.SelectedRange == _range;
        NotifyPropertyChanged(nameof(IsSelected));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        (_range, IsSelected) = ((AgeRange)data[0]!, false);
        base.InitializeInternal(parent, data);
        Events.Add<AgeGateRangeSelectedEvent>(this);
        NotifyEverything();
    }
}
