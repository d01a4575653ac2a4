/*
 * Turns the points of the staged word into a strength from the manager and moves the bar to it.
 * UpdateStrength stores the new value and starts the slide, and the slide writes width and colour.
 * HandleActivated plays a demonstration first, during which new strengths are stored but not
 * shown; SetActivating(false) then slides to the latest one. Both paths share _slide, so whoever
 * starts a new sequence there while one may still run has to kill that first. The hints are
 * independent of the bar and come by event.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.Board;

// A bar below the line says how good the staged word is.
public partial class WordStrengthMeterViewModel
    : IEventSubscriber<WordStrengthHintEvent>,
        IEventSubscriber<WordStrengthMeterFtueEvent>
{
    private const float SlideSeconds = 0.35f;

    private float _strength;
    private bool _isActivating;
    private Sequence? _slide;
    private Moments? _moments;

    /// <summary>Grows from the left.</summary>
    [Set, RequireField]
    public Box? ProgressBar { get; set; }

    /// <summary>Colours the bar, the better the more.</summary>
    [Set, RequireField]
    public Graphic? Warmth { get; set; }

    /// <summary>Around the bar.</summary>
    [Set, RequireField]
    public Group? Track { get; set; }

    [Set, RequireField]
    public Placement? ActivatedText { get; set; }

    /// <summary>The player has just switched it on, and is shown what it does.</summary>
    public bool IsActivating => _isActivating && IsMeterOn;

    /// <summary>
    /// &amp;&amp; binds tighter than ||, so the demonstration shows the bar even with no word
    /// staged; otherwise it takes points, a strength above zero and a meter that is on.
    /// </summary>
    public bool ShouldShowWordStrength => IsActivating || Points > 0 && _strength > 0 && IsMeterOn;

    /// <summary>The player could have it, or see it again.</summary>
    public bool ShouldEnableWsmButton =>
        Points > 0
        && Meter.IsEnabled
        && (Meter.IsActive ? Meter.IsHidden : Meter.ActivationType is not WordStrengthActivationType.None);

    /// <summary>There is no better word.</summary>
    public bool IsBest => ShouldShowWordStrength && (IsActivating ? ProgressBar!.AnchorMax.X : _strength) >= 1;

    public TooltipData MeterHint { get; private set; } = TooltipData.Hide;

    public string MeterHintKey { get; private set; } = "";

    public IReadOnlyDictionary<string, object?> MeterHintReplacements =>
        new Dictionary<string, object?>
        {
            ["time"] = LocTimeUtils.SecondsAsFormattedString(Meter.ActivationDurationSeconds, 1),
        };

    private static bool IsMeterOn => Meter is { IsActive: true, IsHidden: false };

    private static WordStrengthManager Meter => ModelRoot.WordStrengthManager;

    /// <summary>
    /// Worked out from the field at each read, so it gives the old tier before _strength is
    /// assigned and the new one after.
    /// </summary>
    private WordStrengthThreshold Strength => Meter.GetWordStrengthThreshold(_strength);

    public void OnWordStrengthButtonClicked() => ModelRoot.WordStrengthUIManager.HandleMeterClicked();

    public void OnEvent(WordStrengthHintEvent eventData) => ShowMeterHint(eventData.TextKey);

    public void OnEvent(WordStrengthMeterFtueEvent eventData) => ShowMeterHint("gb_meter_ftue");

    public void OnMeterHintCtaClicked()
    {
        HideMeterHint();
        OnWordStrengthButtonClicked();
    }

    private void ShowMeterHint(string text)
    {
        (MeterHintKey, MeterHint) = (text, TooltipData.Show());
        NotifyPropertyChanged(nameof(MeterHint));
    }

    private void HideMeterHint()
    {
        MeterHint = TooltipData.Hide;
        NotifyPropertyChanged(nameof(MeterHint));
    }

    /// <summary>It fills once, so that the player sees where it is.</summary>
    private void HandleActivated()
    {
        // A slide still running would go on writing the bar's width while the demonstration fills
        // it.
        _slide?.Kill();
        Slide(0);
        SetActivating(true);
        (Track!.Alpha, ActivatedText!.LocalScale) = (0, default);
        // The bar fills from 1 to 1.35 s, when the text pops up. IsBest is announced at 1.4 s
        // because during the demonstration it reads the bar's real width, which has reached 1 by
        // then. At 3 s the bar empties, the text shrinks from 3.35 s, and the end at 3.55 s hands
        // over to the real strength.
        _slide = new Sequence()
            .Append(Track.FadeTo(1, 0.7f))
            .Insert(1, SlideTo(1, Ease.OutSine))
            .CallAt(1.4f, () => NotifyPropertyChanged(nameof(IsBest)))
            .Insert(1.35f, ActivatedText.ScaleTo(1, 0.5f).Ease(Ease.OutElastic))
            .Insert(3, SlideTo(0, Ease.OutSine))
            .Insert(3.35f, ActivatedText.ScaleTo(0, 0.2f))
            .WhenComplete(() => SetActivating(false));
    }

    private void SetActivating(bool isActivating)
    {
        _isActivating = isActivating;
        NotifyMeter();
        // The demonstration has left the bar empty, so it climbs from 0 to whatever UpdateStrength
        // has stored meanwhile.
        if (!isActivating)
            _slide = new Sequence().Append(SlideTo(_strength, Ease.OutElastic));
    }

    private void NotifyMeter()
    {
        NotifyPropertyChanged(nameof(IsActivating));
        NotifyPropertyChanged(nameof(IsAboutMove));
        NotifyPropertyChanged(nameof(ShouldShowWordStrength));
        NotifyPropertyChanged(nameof(ShouldEnableWsmButton));
        NotifyPropertyChanged(nameof(IsBest));
        // Names the moment one second after the meter runs out, with 60 seconds left that is now
        // plus 61. HandleTime listens to _moments and comes back here, so the properties are
        // announced again once the time is over.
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
        // Has to be read before _strength changes, or the comparison below would set the new tier
        // against itself.
        var tier = Strength;
        _strength = now;
        // The demonstration owns the bar now; the stored value is picked up when it ends.
        if (_isActivating)
            return;
        NotifyMeter();
        _slide?.Kill();
        _slide = new Sequence().Append(SlideTo(now, Ease.OutElastic));
        // The sound comes when a strength first appears or moves to another tier. A change within
        // a tier just slides, and a bar that isn't shown stays silent.
        if (ShouldShowWordStrength && (before == 0 || Strength != tier))
            ModelRoot.Find<ISoundSystem>()?.OnAudioEvent(SoundOf(Strength));
    }

    /// <summary>
    /// Starts from the bar's present width, so a slide that replaces a killed one goes on from
    /// there without a jump.
    /// </summary>
    private Tween SlideTo(float strength, Ease ease) =>
        Tweens.Value(() => ProgressBar!.AnchorMax.X, Slide, strength, SlideSeconds).Ease(ease);

    // It swings to its place, but never out of the track.
    private void Slide(float strength)
    {
        // Elastic easing overshoots its target. One value sets both width and opacity: 0.6 fills
        // 60% of the track at alpha 0.6.
        strength = Math.Clamp(strength, 0, 1);
        ProgressBar!.AnchorMax = ProgressBar.AnchorMax with { X = strength };
        Warmth!.Color = Warmth.Color.WithAlpha(strength);
    }

    private static string SoundOf(WordStrengthThreshold strength) =>
        strength switch
        {
            WordStrengthThreshold.High => "wordStrengthHigh",
            WordStrengthThreshold.Medium => "wordStrengthMed",
            _ => "wordStrengthLow",
        };
}
