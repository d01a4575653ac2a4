using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// How the game's buttons stand: pressed, the face sinks onto its edge and is a shade darker; disabled, all is grey and
/// flat. One that takes no click yet is pale.
/// </summary>
public sealed class ButtonFace : Component, IButtonLook
{
    private const float PressSeconds = 0.06f;
    private const float PressedShade = 0.94f;

    private readonly Dictionary<Graphic, Color> _colors = [];
    private Tween? _sinking;
    private float? _top;

    /// <summary>The part that sinks.</summary>
    [Set]
    public Box? Face { get; set; }

    /// <summary>How deep, in units.</summary>
    [Set]
    public float Sink { get; set; } = 3;

    /// <summary>Shows only on a button that can be pressed.</summary>
    [Set]
    public SceneObject? Edge { get; set; }

    [Set]
    public Graphic[] Grounds { get; set; } = [];

    [Set]
    public Graphic[] Marks { get; set; } = [];

    [Set]
    public Color DisabledGround { get; set; } = new(0xD5, 0xDE, 0xEB);

    [Set]
    public Color DisabledMark { get; set; } = new(0x7C, 0x8B, 0xA1);

    public void Show(bool isEnabled, bool isPressed)
    {
        Edge.OrNull()?.Active = isEnabled;
        foreach (var ground in Grounds)
            Paint(
                ground,
                !isEnabled ? DisabledGround
                    : isPressed ? Darker(ground)
                    : null
            );
        foreach (var mark in Marks)
            Paint(mark, isEnabled ? null : DisabledMark);
        if (Face.OrNull() is not { } face)
            return;
        _top ??= face.AnchoredPosition.Y;
        _sinking?.Kill();
        _sinking = face.SlideTo(Axis.Y, _top.Value - (isPressed ? Sink : 0), PressSeconds);
    }

    protected override void OnStarted()
    {
        if (Object.Get<Costly>() is not null)
            Object.GetOrAddComponent<ReadingTime>();
    }

    protected override void OnDisabled() => _sinking?.Complete();

    private Color Darker(Graphic ground)
    {
        var own = _colors.GetValueOrDefault(ground, ground.Color);
        return new((byte)(own.R * PressedShade), (byte)(own.G * PressedShade), (byte)(own.B * PressedShade), own.A);
    }

    /// <param name="color">None for the graphic's own.</param>
    private void Paint(Graphic graphic, Color? color)
    {
        if (!graphic.IsAlive())
            return;
        if (color is { } other)
        {
            _colors.TryAdd(graphic, graphic.Color);
            graphic.Color = other;
        }
        else if (_colors.Remove(graphic, out var own))
        {
            graphic.Color = own;
        }
    }
}
