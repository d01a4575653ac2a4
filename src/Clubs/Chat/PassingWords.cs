namespace Lexaloo.Clubs;

/// <summary>
/// Shows what a button says for a few seconds each time the player comes to it and nothing lies over it. Then only its
/// picture is left.
/// </summary>
public sealed class PassingWords : Component
{
    private const float GrowSeconds = 0.2f;
    private const float ShownSeconds = 8;

    private readonly EventSubscriptions _events = new();
    private Tween? _tween;
    private Routine? _wait;
    private float _share;

    [Set, RequireField]
    public Label Words { get; set; } = null!;

    /// <summary>Gets as wide as the words and what lies around them.</summary>
    [Set, RequireField]
    public LayoutElement Room { get; set; } = null!;

    [Set]
    public float Margins { get; set; }

    private bool IsCovered => Object.Above<ClubPageViewModel>() is { IsCovered: true };

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _events.Add<GuildsScreenReachedEvent>(Begin);
        Begin();
    }

    protected override void OnDisabled()
    {
        _events.End();
        _tween?.Kill();
        base.OnDisabled();
    }

    private void Begin()
    {
        _tween?.Kill();
        Show(0);
        StopRoutine(_wait);
        _wait = StartRoutine(Pass());
    }

    private IEnumerator<object?> Pass()
    {
        yield return Wait.Until(() => !IsCovered);
        var passing = _tween = new Sequence()
            .Append(Tweens.Value(() => _share, Show, 1, GrowSeconds))
            .Gap(ShownSeconds)
            .Append(Tweens.Value(() => _share, Show, 0, GrowSeconds))
            .On(this);
        while (passing.IsActive)
        {
            // A welcome may come a moment later.
            if (IsCovered)
                passing.Pause();
            else
                passing.Play();
            yield return Wait.Frame;
        }
    }

    // The words may change meanwhile.
    private void Show(float share)
    {
        _share = share;
        Room.PreferredWidth = share * (Margins + (Words.Measure(0).Preferred ?? 0));
    }
}
