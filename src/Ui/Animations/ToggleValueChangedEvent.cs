using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Tells apart whether a toggle went on or off, and whether that was the player.</summary>
public sealed class ToggleValueChangedEvent : Component, IPointerClick
{
    private Toggle? _toggle;
    private bool _lastStateIsOn;

    /// <summary>A tap has switched it.</summary>
    [Set]
    public Signal OnClickEvent { get; set; } = new();

    [Set]
    public Signal ToggledOnEvent { get; set; } = new();

    [Set]
    public Signal ToggledOffEvent { get; set; } = new();

    public void OnPointerClick(PointerEvent eventData)
    {
        if (_toggle?.Checked != _lastStateIsOn)
            OnClickEvent.Raise();
    }

    protected override void OnStarted()
    {
        _toggle = Object.Get<Toggle>();
        _lastStateIsOn = _toggle?.Checked ?? false;
        _toggle?.Changed.Raised += _ => StartRoutine(Tell());
    }

    // What a tap switches and something else switches back at once was no change.
    private IEnumerator<object?> Tell()
    {
        yield return Wait.Frame;
        if (_toggle!.Checked == _lastStateIsOn)
            yield break;
        _lastStateIsOn = _toggle.Checked;
        (_lastStateIsOn ? ToggledOnEvent : ToggledOffEvent).Raise();
    }
}
