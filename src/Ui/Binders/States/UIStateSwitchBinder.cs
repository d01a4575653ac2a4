using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows the objects of the state, and hides those of all others.</summary>
public sealed class UIStateSwitchBinder : UIStateSwitchBinderBase
{
    private readonly Dictionary<SceneObject, Tween> _fades = [];
    private bool _hasState;

    /// <summary>For what covers much of the screen, such as a veil. What fades out takes no tap any more.</summary>
    [Set]
    public float FadeSeconds { get; set; }

    protected override void OnStateChanged(object stateObject)
    {
        base.OnStateChanged(stateObject);
        _hasState = true;
    }

    protected override void Process(SceneObject go, bool active)
    {
        if (FadeSeconds > 0)
            Fade(go, active);
        else
            go.Active = active;
    }

    private void Fade(SceneObject go, bool active)
    {
        var group = go.Get<Group>() ?? go.Add<Group>();
        if (_fades.Remove(go, out var last))
            last.Kill();
        else if (_hasState && active && !go.Active)
            group.Alpha = 0;
        group.SwallowsTouches = !active;
        if (!_hasState)
            (go.Active, group.Alpha) = (active, 1);
        else if (active || go.Active)
        {
            go.Active = true;
            _fades[go] = group
                .FadeTo(active ? 1 : 0, FadeSeconds)
                .On(this)
                .WhenComplete(() =>
                {
                    _fades.Remove(go);
                    go.Active = active;
                });
        }
    }
}
