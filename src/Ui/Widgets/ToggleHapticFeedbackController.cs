using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets the player feel each change of the toggle beside it.</summary>
public sealed class ToggleHapticFeedbackController : WidgetBase
{
    private Toggle? _toggle;

    [Set]
    public bool IsEnabled { get; set; } = true;

    /// <summary>Seconds.</summary>
    [Set]
    public float Delay { get; set; }

    protected override void OnStarted()
    {
        _toggle = Object.Get<Toggle>();
        _toggle?.Changed.Raised += HearChanged;
    }

    protected override void OnDestroyed() => _toggle?.Changed.Raised -= HearChanged;

    private void HearChanged(bool isOn)
    {
        if (IsEnabled)
            ModelRoot?.Find<HapticsManager>()?.Selection(Delay);
    }
}
