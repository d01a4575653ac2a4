namespace Lightbox;

/// <summary>Switches between two states with each click.</summary>
public class Toggle : Control, IPointerClick
{
    private const float SwitchSeconds = 0.12f;

    private bool _checked;
    private float? _offPlace;

    /// <summary>A change is told to those who listen.</summary>
    [Set]
    public bool Checked
    {
        get => _checked;
        set => Switch(value, tell: true);
    }

    [Set]
    public Signal<bool> Changed { get; set; } = new();

    /// <summary>Shows only while this is checked.</summary>
    [Set]
    public SceneObject? Mark { get; set; }

    /// <summary>Slides to the right by <see cref="Travel"/> while this is checked.</summary>
    [Set]
    public Box? Knob { get; set; }

    [Set]
    public float Travel { get; set; }

    public void SetQuietly(bool value) => Switch(value, tell: false);

    public override string Describe() => $"{base.Describe()} {(Checked ? "checked" : "unchecked")}";

    public void OnPointerClick(PointerEvent e)
    {
        if (IsReactive && !e.IsSecondHalf)
            Checked = !Checked;
    }

    protected override void OnCreated()
    {
        _offPlace ??= Knob?.AnchoredPosition.X ?? 0;
        Show(seconds: 0);
    }

    // Its knob may lie at the other end, or be on the way.
    internal override void GoOnLike(Component other, Cloner cloner)
    {
        base.GoOnLike(other, cloner);
        _offPlace = ((Toggle)other)._offPlace;
    }

    // Settings are made before it lives, and are no news.
    private void Switch(bool value, bool tell)
    {
        if (_checked == value)
            return;
        _checked = value;
        if (!IsAwake)
            return;
        Show(SwitchSeconds);
        if (tell)
            Changed.Raise(value);
    }

    private void Show(float seconds)
    {
        if (Mark.IsAlive())
            Mark.Active = _checked;
        var place = _offPlace!.Value + (_checked ? Travel : 0);
        if (!Knob.IsAlive())
            return;
        if (seconds > 0)
            Knob.SlideTo(Axis.X, place, seconds);
        else
            Knob.AnchoredPosition = Knob.AnchoredPosition with { X = place };
    }
}
