using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Shows the objects of the state, while those of the last one fade above them. Until these have gone they take the taps:
/// whoever has read them may be on his way. Nobody has read what has only just come.
/// </summary>
public sealed class UIFadeSwitchBinder : UIStateSwitchBinderBase
{
    private const float FadeSeconds = 0.4f;

    private readonly Dictionary<SceneObject, Tween> _fades = [];
    private bool _hasState;
    private float _since;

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
        if (!active && _fades.ContainsKey(go))
            return;
        if (_fades.Remove(go, out var fade))
            fade.Kill();
        var group = go.Get<Group>() ?? go.Add<Group>();
        group.Alpha = 1;
        if (active || !_hasState || !go.IsActive || Clock.Now - _since < FadeSeconds)
        {
            go.Active = active;
            return;
        }
        go.Order = int.MaxValue;
        _fades[go] = group
            .FadeTo(0, FadeSeconds)
            .On(this)
            .WhenComplete(() =>
            {
                _fades.Remove(go);
                go.Active = false;
            });
    }
}
