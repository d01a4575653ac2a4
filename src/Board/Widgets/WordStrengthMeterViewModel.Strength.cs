using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Board;

// A bar below the line says how good the staged word is.
public partial class WordStrengthMeterViewModel
{
    private const float SlideSeconds = 0.35f;

    private float _strength;
    private Sequence? _slide;

    /// <summary>Grows from the left.</summary>
    [Set, RequireField]
    public Box? ProgressBar { get; set; }

    public bool ShouldShowWordStrength => Points > 0 && _strength > 0 && ModelRoot.WordStrengthManager.IsEnabled;

    public WordStrengthThreshold Strength => ModelRoot.WordStrengthManager.GetWordStrengthThreshold(_strength);

    private void UpdateStrength()
    {
        var (before, now) = (_strength, ModelRoot.WordStrengthManager.GetStrength(Points));
        if (now == before)
            return;
        var tier = Strength;
        _strength = now;
        NotifyPropertyChanged(nameof(ShouldShowWordStrength));
        NotifyPropertyChanged(nameof(Strength));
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
