namespace Lightbox;

/// <summary>Keeps what the host tells of the keys until the frame begins.</summary>
internal sealed class KeyboardState
{
    private readonly List<(KeyPress? Press, Key? Release, string? Text)> _inputs = [];
    private readonly HashSet<Key> _down = [];
    private readonly HashSet<Key> _wentDown = [];

    public event Action<KeyPress>? Pressed;
    public event Action<string>? Typed;

    public bool HasWork => _inputs.Count > 0 || _wentDown.Count > 0;

    public bool WentDown(Key key) => _wentDown.Contains(key);

    public bool IsDown(Key key) => _down.Contains(key);

    public void Press(KeyPress press) => _inputs.Add((press, null, null));

    public void Release(Key key) => _inputs.Add((null, key, null));

    public void Type(string text) => _inputs.Add((null, null, text));

    public void BeginFrame()
    {
        _wentDown.Clear();
        for (var i = 0; i < _inputs.Count; i++)
            Take(_inputs[i].Press, _inputs[i].Release, _inputs[i].Text);
        _inputs.Clear();
    }

    private void Take(KeyPress? press, Key? release, string? text)
    {
        if (press is { } pressed)
        {
            _down.Add(pressed.Key);
            if (!pressed.IsRepeat)
                _wentDown.Add(pressed.Key);
            Listeners.Call(Pressed, pressed);
        }
        if (release is { } released)
            _down.Remove(released);
        if (text is not null)
            Listeners.Call(Typed, text);
    }
}
