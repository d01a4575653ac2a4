namespace Lexaloo.Events;

/// <summary>The button for a letter. It beckons whoever doesn't get on.</summary>
public sealed class WordWheelHintViewModel : ViewModelBase, IEventSubscriber<WordWheelChangedEvent>
{
    private const float PulseCountdownSeconds = 10;
    private const float LargestPulse = 1.14f;
    private const float PulseSeconds = 0.45f;

    // Then it rests, and with it the whole screen.
    private const int Pulses = 4;

    private Routine? _countdown;
    private Tween? _pulse;

    public static bool IsHintFree => ModelRoot.WordWheelManager.IsHintFree;

    public static int HintCoinCost => ModelRoot.WordWheelManager.Settings.WordWheelHintCost;

    public void OnHintButtonClicked()
    {
        StopPulsing();
        Object.Above<WordWheelScreenViewModel>()!.StartPurchaseHintFlow();
    }

    public void OnEvent(WordWheelChangedEvent eventData) => NotifyEverything();

    internal void StartPulsing()
    {
        StopPulsing();
        _pulse = Place
            .ScaleTo(LargestPulse, PulseSeconds)
            .Ease(Ease.InOutSine)
            .Loops(2 * Pulses, LoopKind.BackAndForth)
            .On(this);
    }

    internal void StopPulsing()
    {
        StopRoutine(_countdown);
        _pulse?.Kill();
        _pulse = null;
        Place.LocalScale = System.Numerics.Vector3.One;
    }

    internal void StartPulseCountdown()
    {
        StopRoutine(_countdown);
        _countdown = StartRoutine(PulseLater());
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<WordWheelChangedEvent>(this);
        NotifyEverything();
        if (IsHintFree)
            StartPulsing();
        else
            StartPulseCountdown();
    }

    private IEnumerator<object?> PulseLater()
    {
        yield return Wait.Seconds(PulseCountdownSeconds);
        StartPulsing();
    }
}
