using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>How an <see cref="AdvancedButton"/> looks in one state.</summary>
public sealed class AdvancedButtonState
{
    /// <summary>Without one, that of the default state.</summary>
    [Set]
    public Sprite? Image { get; set; }

    [Set]
    public Color Color { get; set; } = Color.White;

    [Set]
    public Color IconColor { get; set; } = Color.White;

    [Set]
    public Color TextColor { get; set; } = Color.White;

    [Set]
    public Color DecalColor { get; set; } = Color.White;

    [Set]
    public Vector3 Scale { get; set; } = Vector3.One;

    /// <summary>Of the way into this state.</summary>
    [Set]
    public Ease Easing { get; set; } = Ease.Linear;

    [Set]
    public Signal OnStateEnter { get; set; } = new();

    [Set]
    public Signal OnStateExit { get; set; } = new();
}
