namespace Lexaloo.Board;

/// <summary>
/// Plays a celebration from its beginning to its end, or to the player's tap, and removes it. The tap also counts for what
/// lies there: he may want to go on.
/// </summary>
public sealed class CelebratoryMomentsController : WidgetBase, IStep
{
    private const float FadeSeconds = 0.2f;

    // Figures rest a little when their clip is over.
    private const float RestingTime = 1.1f;

    private CelebrationType _type;

    // A finger that was down before doesn't end it.
    private bool _isTouched;

    /// <summary>Dims what lies behind.</summary>
    [Set, RequireField]
    public Graphic? Background { get; set; }

    [Set]
    public float BackgroundOpacity { get; set; } = 0.35f;

    /// <summary>Without it, all figures come to their end.</summary>
    [Set]
    public float CloseDialogDurationOverride { get; set; }

    [Set]
    public List<AnimationGroup> AnimationGroups { get; set; } = [];

    /// <returns>Is over with the celebration, also when the player ends it.</returns>
    public Sequence StartAnimation(ProtoCelebratoryMoments record)
    {
        _type = record.CelebrationType;
        _isTouched = Touches.Count > 0;
        if (!string.IsNullOrEmpty(record.SoundKey))
            ModelRoot?.Find<ISoundSystem>()?.OnAudioEvent(record.SoundKey);
        var sequence = new Sequence().On(Object);
        var end = 0f;
        foreach (var group in AnimationGroups)
            end = Math.Max(end, Add(group, sequence));
        if (CloseDialogDurationOverride > 0)
            end = CloseDialogDurationOverride;
        return sequence
            .Insert(0, Background!.FadeTo(BackgroundOpacity, FadeSeconds))
            .Insert(Math.Max(end - FadeSeconds, FadeSeconds), Background!.FadeTo(0, FadeSeconds))
            .Call(Object.Destroy);
    }

    void IStep.Step()
    {
        var wasTouched = _isTouched;
        _isTouched = Touches.Count > 0;
        if (!_isTouched || wasTouched)
            return;
        IraTaxonomy.TrackTapToSkipPressed(
            "celebratory_moments",
            _type.ToString(),
            ModelRoot?.GameboardManager.GameSimulation?.Game as GameModel
        );
        Object.Destroy();
    }

    /// <returns>When it is over.</returns>
    private static float Add(AnimationGroup group, Sequence sequence)
    {
        if (group is not { AnimationGraphic: { Default: { } clip } figure, AnimationContainer: { } container })
            return 0;
        var end = (group.Delay + clip.Length) * RestingTime;
        container.Active = false;
        sequence
            .CallAt(group.Delay, () =>
            {
                container.Active = true;
                figure.Play();
            })
            .CallAt(end, () => container.Active = false);
        return end;
    }
}
