using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Time;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Board;

// A bar below the line says how good the staged word is.
public partial class WordStrengthMeterViewModel : IEventSubscriber<WordStrengthHintEvent>
{
    private const float SlideSeconds = 0.35f;

    private float _strength;
    private Sequence? _slide;
    private Moments? _moments;

    /// <summary>Grows from the left.</summary>
    [Set, RequireField]
    public Box? ProgressBar { get; set; }

    public bool ShouldShowWordStrength => Points > 0 && _strength > 0 && Meter is { IsActive: true, IsHidden: false };

    /// <summary>The player could have it, or see it again.</summary>
    public bool ShouldEnableWsmButton =>
        Points > 0
        && Meter.IsEnabled
        && (Meter.IsActive ? Meter.IsHidden : Meter.ActivationType is not WordStrengthActivationType.None);

    /// <summary>There is no better word.</summary>
    public bool IsBest => ShouldShowWordStrength && _strength >= 1;

    public TooltipData MeterHint { get; private set; } = TooltipData.Hide;

    public string MeterHintKey { get; private set; } = "";

    public IReadOnlyDictionary<string, object?> MeterHintReplacements =>
        new Dictionary<string, object?>
        {
            ["time"] = LocTimeUtils.SecondsAsFormattedString(Meter.ActivationDurationSeconds, 1),
        };

    private static WordStrengthManager Meter => ModelRoot.WordStrengthManager;

    public WordStrengthThreshold Strength => Meter.GetWordStrengthThreshold(_strength);

    public void OnWordStrengthButtonClicked() => ModelRoot.WordStrengthUIManager.HandleMeterClicked();

    public void OnEvent(WordStrengthHintEvent eventData)
    {
        (MeterHintKey, MeterHint) = (eventData.TextKey, TooltipData.Show);
        NotifyPropertyChanged(nameof(MeterHint));
    }

    public void OnMeterHintCtaClicked()
    {
        MeterHint = TooltipData.Hide;
        NotifyPropertyChanged(nameof(MeterHint));
        OnWordStrengthButtonClicked();
    }

    /// <summary>It fills once, so that the player sees where it is.</summary>
    private void HandleActivated()
    {
        NotifyMeter();
        _slide?.Kill();
        _slide = new Sequence()
            .Append(Tweens.Value(() => ProgressBar!.AnchorMax.X, Slide, 1, SlideSeconds).Ease(Ease.OutSine))
            .Gap(SlideSeconds)
            .Append(Tweens.Value(() => ProgressBar!.AnchorMax.X, Slide, _strength, SlideSeconds).Ease(Ease.OutSine));
    }

    private void NotifyMeter()
    {
        NotifyPropertyChanged(nameof(ShouldShowWordStrength));
        NotifyPropertyChanged(nameof(ShouldEnableWsmButton));
        NotifyPropertyChanged(nameof(Strength));
        NotifyPropertyChanged(nameof(IsBest));
        if (Meter is { IsActive: true, TimeRemainingSeconds: > 0 and var seconds })
            _moments?.HasCome(TimeUtils.ServerUnix() + seconds + 1);
    }

    private void HandleTime(object? sender, EventArgs? e)
    {
        NotifyMeter();
        if (Meter.HasExpired)
            ModelRoot.WordStrengthUIManager.ShowExpiry();
    }

    private void UpdateStrength()
    {
        var (before, now) = (_strength, Meter.GetStrength(Points));
        if (now == before)
            return;
        var tier = Strength;
        _strength = now;
        NotifyMeter();
        _slide?.Kill();
        _slide = new Sequence().Append(
            Tweens.Value(() => ProgressBar!.AnchorMax.X, Slide, now, SlideSeconds).Ease(Ease.OutBack)
        );
        if (ShouldShowWordStrength && (before == 0 || Strength != tier))
            ModelRoot.Find<ISoundSystem>()?.OnAudioEvent(SoundOf(Strength));
    }

    private void Slide(float strength) => ProgressBar!.AnchorMax = ProgressBar.AnchorMax with { X = strength };

    private static string SoundOf(WordStrengthThreshold strength) =>
        strength switch
        {
            WordStrengthThreshold.High => "wordStrengthHigh",
            WordStrengthThreshold.Medium => "wordStrengthMed",
            _ => "wordStrengthLow",
        };
}
