namespace Lightbox;

/// <summary>Keeps what the host tells of the keys until the frame begins.</summary>
internal sealed class KeyboardState
{
    private readonly List<(
        KeyPress? Press,
        Key? Release,
        (string Text, bool IsRepeat)? Text,
        ComposedText? Composed
    )> _inputs = [];
    private readonly HashSet<Key> _down = [];
    private readonly HashSet<Key> _wentDown = [];

    public event Action<KeyPress>? Pressed;
    public event Action<string>? Typed;
    public event Action<ComposedText>? Composing;

    public ComposedText Composed { get; private set; } = ComposedText.None;

    /// <inheritdoc cref="Keyboard.IsRepeating"/>
    public bool IsRepeating { get; private set; }

    /// <summary>Where on the screen the text goes on, for the system to lay its own windows beside.</summary>
    public Func<Area?>? FindCaret { get; set; }

    /// <summary>Has the system forget what it composes.</summary>
    public Action? DropComposed { get; set; }

    public bool HasWork => _inputs.Count > 0 || _wentDown.Count > 0;

    public bool WentDown(Key key) => _wentDown.Contains(key);

    public bool IsDown(Key key) => _down.Contains(key);

    public void Press(KeyPress press) => _inputs.Add((press, null, null, null));

    public void Release(Key key) => _inputs.Add((null, key, null, null));

    public void Type(string text, bool isRepeat = false) => _inputs.Add((null, null, (text, isRepeat), null));

    public void Compose(ComposedText text) => _inputs.Add((null, null, null, text));

    /// <summary>Nobody wants it any more.</summary>
    public void LeaveComposed()
    {
        if (Composed.Text == "")
            return;
        Composed = ComposedText.None;
        DropComposed?.Invoke();
    }

    /// <summary>The player has turned to another window. Some systems forget what was composed, and tell nobody.</summary>
    public void LeaveWindow()
    {
        Compose(ComposedText.None);
        DropComposed?.Invoke();
    }

    /// <param name="isDeaf">The keys that do something come to nothing. What is written isn't lost.</param>
    public void BeginFrame(bool isDeaf = false)
    {
        _wentDown.Clear();
        if (isDeaf)
            _inputs.RemoveAll(static input => input.Press is { Key: Key.Back or Key.Enter });
        for (var i = 0; i < _inputs.Count; i++)
            Take(_inputs[i].Press, _inputs[i].Release, _inputs[i].Text, _inputs[i].Composed);
        _inputs.Clear();
    }

    private void Take(KeyPress? press, Key? release, (string Text, bool IsRepeat)? text, ComposedText? composed)
    {
        // Until a text is composed, the system itself goes through it by keys.
        if (press is { } pressed && Composed.Text == "")
        {
            _down.Add(pressed.Key);
            if (!pressed.IsRepeat)
                _wentDown.Add(pressed.Key);
            IsRepeating = pressed.IsRepeat;
            Listeners.Call(Pressed, pressed);
        }
        if (release is { } released)
            _down.Remove(released);
        if (text is not null)
            composed = ComposedText.None;
        if (composed is { } now && now != Composed)
        {
            Composed = now;
            Listeners.Call(Composing, now);
        }
        if (text is not var (typed, isRepeat))
            return;
        IsRepeating = isRepeat;
        Listeners.Call(Typed, typed);
    }
}
