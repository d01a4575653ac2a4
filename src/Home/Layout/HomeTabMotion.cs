namespace Lexaloo.Home;

/// <summary>Lights a tab of the home screen up, and lets it go out again.</summary>
public sealed class HomeTabMotion : Component
{
    private const float CircleScale = 2.7f;
    private const float IconScale = 1.33f;

    private Sequence? _sequence;

    /// <summary>Runs out from the finger.</summary>
    [Set, RequireField]
    public Picture? ClickedGradient { get; set; }

    /// <summary>Stays behind the icon.</summary>
    [Set, RequireField]
    public Picture? CircleBackground { get; set; }

    [Set, RequireField]
    public Placement? Icon { get; set; }

    /// <param name="isTapped">Else it was there from the start.</param>
    public void Select(bool isTapped)
    {
        _sequence?.Kill();
        _sequence = new Sequence();
        if (isTapped)
            _sequence
                .Insert(0, ClickedGradient!.Place.ScaleTo(CircleScale, 0.6f).Ease(Ease.OutQuad).From(1f))
                .Insert(0.4f, ClickedGradient.FadeTo(0, 0.4f).Ease(Ease.OutQuad).From(1f));
        var start = isTapped ? 0.2f : 0;
        _sequence
            .Insert(start, CircleBackground!.FadeTo(1, 0.2f).Ease(Ease.OutQuad).From(0f))
            .Insert(
                start,
                CircleBackground!.Place.ScaleTo(CircleScale, 0.85f).Ease(Ease.OutElastic, 0.61f, 0.65f).From(0f)
            )
            .Insert(start, Icon!.ScaleTo(IconScale, 0.7f).Ease(Ease.OutElastic, 0.57f, 0.63f).From(1f));
    }

    public void Deselect()
    {
        _sequence?.Kill();
        _sequence = new Sequence()
            .Insert(0, ClickedGradient!.FadeTo(0, 0))
            .Insert(0, CircleBackground!.FadeTo(0, 0.2f).Ease(Ease.OutQuad))
            .Insert(0, CircleBackground!.Place.ScaleTo(0, 0.7f).Ease(Ease.OutExpo))
            .Insert(0, Icon!.ScaleTo(1, 0.6f).Ease(Ease.OutExpo));
    }

    protected override void OnDestroyed() => _sequence?.Kill();
}
