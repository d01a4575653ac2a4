namespace Lexaloo.Clubs;

/// <summary>Shows what a button says for a few seconds each time it appears. Then only its picture is left.</summary>
public sealed class PassingWords : Component
{
    private const float GrowSeconds = 0.2f;
    private const float ShownSeconds = 3;

    private Tween? _tween;
    private float _share;

    [Set, RequireField]
    public Label Words { get; set; } = null!;

    /// <summary>Gets as wide as the words and what lies around them.</summary>
    [Set, RequireField]
    public LayoutElement Room { get; set; } = null!;

    [Set]
    public float Margins { get; set; }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Show(0);
        _tween = new Sequence()
            .Append(Tweens.Value(() => _share, Show, 1, GrowSeconds))
            .Gap(ShownSeconds)
            .Append(Tweens.Value(() => _share, Show, 0, GrowSeconds))
            .On(this);
    }

    protected override void OnDisabled()
    {
        _tween?.Kill();
        base.OnDisabled();
    }

    // The words may change meanwhile.
    private void Show(float share)
    {
        _share = share;
        Room.PreferredWidth = share * (Margins + (Words.Measure(0).Preferred ?? 0));
    }
}
