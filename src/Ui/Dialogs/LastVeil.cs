using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// What is left of the veil where it lay before. It gets brighter as that gets darker at its new place, so only the dialog
/// between both changes.
/// </summary>
public sealed class LastVeil : Component, ILateStep
{
    /// <summary>Before all that a dialog shows.</summary>
    private const int Before = 100;

    /// <summary>The dialog's behind which it lies.</summary>
    private Camera? _place;
    private Canvas _canvas = null!;

    /// <summary>How dark both are, from 0 to 1.</summary>
    private float _own;
    private float _other;

    [Set, RequireField]
    public Picture Veil { get; set; } = null!;

    [Set, RequireField]
    public Picture Picture { get; set; } = null!;

    private Group Group => Veil.Object.Get<Group>()!;

    private float Darkest => Veil.Color.A / 255f;

    private float Darkness => Group.Alpha * Darkest;

    /// <summary>The veil goes from one dialog to another.</summary>
    /// <param name="isBack">To one that lay below.</param>
    /// <returns>How much of it is there already, from 0 to 1.</returns>
    public float Follow(Camera from, Camera to, bool isBack)
    {
        var (veil, left) = (Darkness, Object.Active ? _own : 0);
        // On the way back it lies there still.
        (_own, _other) = _place == to ? (veil, left) : (1 - (1 - veil) * (1 - left), 0);
        _place = from;
        _canvas ??= Object.Get<Canvas>()!;
        // The upper dialog may be gone before it.
        (_canvas.Camera, _canvas.SortingOrder) = isBack ? (to, Before) : (from, -1);
        Object.Active = true;
        Show();
        return Darkest == 0 ? 1 : _other / Darkest;
    }

    public void End()
    {
        Object.Active = false;
        _place = null;
    }

    public void LateStep()
    {
        var now = Darkness;
        _own = now < _other ? _own * now / _other : 1 - (1 - _other) * (1 - _own) / (1 - now);
        _other = now;
        // Nothing is left between them.
        _canvas.Camera ??= Veil.Object.Above<Canvas>()!.Camera;
        if (_own <= 0 || Group.Alpha >= 1 || !Veil.Object.Active)
            End();
        else
            Show();
    }

    private void Show() => Picture.Color = Veil.Color.WithAlpha(_own);
}
