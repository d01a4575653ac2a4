using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Turns something to the angles that the view model says, the shorter way.</summary>
public sealed class UIRotationBinder : UIBinderBase
{
    private const float SameAngle = 0.001f;

    private Tween? _turning;
    private Vector3 _targetValue;

    [Set]
    public Placement? Target { get; set; }

    [Set, BindableProperty]
    public string BindXRotation { get; set; } = "";

    [Set, BindableProperty]
    public string BindYRotation { get; set; } = "";

    [Set, BindableProperty]
    public string BindZRotation { get; set; } = "";

    [Set]
    public Ease EaseType { get; set; } = Ease.InOutQuad;

    [Set]
    public float Duration { get; set; } = 0.25f;

    protected override void OnBind()
    {
        if (Target is null)
        {
            Target = Place;
            _targetValue = Place.LocalEuler;
        }
        if (Target.OrNull() is not { } target)
            return;
        var now = target.LocalEuler;
        var wanted = new Vector3(
            GetPropertyValueOrDefault(BindXRotation, now.X),
            GetPropertyValueOrDefault(BindYRotation, now.Y),
            GetPropertyValueOrDefault(BindZRotation, now.Z)
        );
        if (Vector3.DistanceSquared(wanted, _targetValue) < SameAngle)
            return;
        _targetValue = wanted;
        _turning?.Kill();
        _turning = target.TurnTo(wanted, Duration).Ease(EaseType);
    }
}
