using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Shows the objects of the state, while those of the last one fade above them. Until these have gone they take the taps:
/// whoever has read them may be on his way.
/// </summary>
public sealed class UIFadeSwitchBinder : UIStateSwitchBinderBase
{
    private const float FadeSeconds = 0.4f;

    private readonly Dictionary<SceneObject, Tween> _fades = [];
    private bool _hasState;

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
        if (active || !_hasState || !go.IsActive)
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
