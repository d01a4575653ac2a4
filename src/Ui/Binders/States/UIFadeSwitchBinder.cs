using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Fades the objects of the state in, and those of the last one out. What has only just come changes at once.</summary>
public sealed class UIFadeSwitchBinder : UIStateSwitchBinderBase
{
    private readonly Dictionary<SceneObject, Tween> _fades = [];
    private bool _hasState;
    private double _since;

    [Set]
    public float Seconds { get; set; } = 0.15f;

    /// <summary>
    /// For a button that takes another's place by itself. It is there at once, and until the last one has gone above it, that
    /// takes the taps: whoever has read it may be on his way.
    /// </summary>
    [Set]
    public bool LastTakesTaps { get; set; }

    protected override void OnEnabled()
    {
        _since = Clock.Now;
        base.OnEnabled();
    }

    protected override void OnStateChanged(object stateObject)
    {
        base.OnStateChanged(stateObject);
        _hasState = true;
    }

    protected override void Process(SceneObject go, bool active)
    {
        var group = go.GetOrAddComponent<Group>();
        if (_fades.Remove(go, out var last))
            last.Kill();
        var alpha = active ? 1 : 0;
        var isSeen = _hasState && Object.IsActive && Clock.Now - _since >= Seconds;
        if (!isSeen || active && LastTakesTaps)
            group.Alpha = alpha;
        group.SwallowsTouches = !active && !LastTakesTaps;
        go.Active = active || group.Alpha > 0;
        if (group.Alpha == alpha)
            return;
        if (LastTakesTaps)
            go.Order = int.MaxValue;
        _fades[go] = group
            .FadeTo(alpha, Seconds * MathF.Abs(alpha - group.Alpha))
            .On(this)
            .WhenComplete(() =>
            {
                _fades.Remove(go);
                go.Active = active;
            });
    }
}
