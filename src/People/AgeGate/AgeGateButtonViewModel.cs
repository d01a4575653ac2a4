using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;
using Lexaloo.Ui;

namespace Lexaloo.People;

/// <summary>One of the ages to choose from.</summary>
public sealed class AgeGateButtonViewModel : ViewModelBase, IEventSubscriber<AgeGateRangeSelectedEvent>
{
    private AgeRange? _range;
    private EventHandle<AgeGateRangeSelectedEvent>? _rangeSelected;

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
        if (_rangeSelected is null)
            GameEventBus.Instance.Subscribe(this, ref _rangeSelected);
        NotifyPropertyChanged(nameof(RangeString));
        NotifyPropertyChanged(nameof(IsSelected));
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _rangeSelected);
        base.OnDestroyed();
    }
}
