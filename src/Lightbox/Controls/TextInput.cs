namespace Lightbox;

/// <summary>A text that the player writes. It gets what is typed while its object is the <see cref="Selection"/>.</summary>
public abstract class TextInput : Control, IPointerClick, IDrag
{
    private readonly TextEditor _editor = new();
    private readonly TextInputView _view;

    protected TextInput() => _view = new TextInputView(this, _editor);

    /// <summary>A change is told to those who listen, whoever makes it.</summary>
    [Set]
    public string Text
    {
        get => _editor.Text;
        set
        {
            value ??= "";
            if (value == _editor.Text)
                return;
            _editor.Reset(value);
            TakeChange();
        }
    }

    /// <summary>Shows the text; it should lie in something that clips it.</summary>
    [Set]
    public TextGraphic? Display { get; set; }

    /// <summary>Shows only while the field is empty.</summary>
    [Set]
    public SceneObject? Hint { get; set; }

    [Set]
    public TextKind Kind { get; set; }

    /// <summary>The most characters; 0 for any number.</summary>
    [Set]
    public int Limit { get; set; }

    /// <summary>The platform's own input line above its keyboard isn't wanted.</summary>
    [Set]
    public bool HideInputLine { get; set; }

    [Set]
    public Signal<string> Changed { get; set; } = new();

    /// <summary>The enter key was pressed in a field of one line.</summary>
    [Set]
    public Signal<string> Submitted { get; set; } = new();

    /// <summary>It doesn't get what is typed any more.</summary>
    [Set]
    public Signal<string> Ended { get; set; } = new();

    /// <summary>Of the letters.</summary>
    public Color Color
    {
        get => Display.OrNull()?.Color ?? Color.Black;
        set
        {
            if (Display.IsAlive())
                Display.Color = value;
        }
    }

    public int LineCount => Display.OrNull()?.LineCount ?? 1;

    /// <summary>Before how many characters the caret stands.</summary>
    public int Caret => _editor.Caret;
    public bool IsSelected { get; private set; }

    public void Select() => Selection.Object = Object;

    public void Deselect()
    {
        if (IsSelected)
            Selection.Object = null;
    }

    public void MoveCaretToEnd() => MoveCaret(Text.Length);

    public override string Describe() => IsSelected ? $"{base.Describe()} selected" : base.Describe();

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!IsReactive)
            return;
        Select();
        MoveCaret(_view.CaretAt(e));
    }

    /// <summary>Two quick clicks take a word, three everything.</summary>
    public void OnPointerClick(PointerEvent e)
    {
        if (!IsSelected || e.ClickCount < 2)
            return;
        if (e.ClickCount == 2)
            _editor.SelectWord();
        else
            _editor.Select(0, Text.Length);
        _view.ShowCaret();
    }

    public void OnDrag(PointerEvent e) => MoveCaret(_view.CaretAt(e), select: true);

    protected override void OnReset() => Display ??= Object.Below<TextGraphic>().FirstOrDefault();

    protected override void OnCreated()
    {
        _view.ShowText();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Object.Stage!.Selection.Changed += TakeSelection;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Deselect();
        Object.Stage!.Selection.Changed -= TakeSelection;
    }

    private void TakeSelection()
    {
        var selected = Selection.Object == Object;
        if (selected == IsSelected)
            return;
        IsSelected = selected;
        var keys = Object.Stage!.Keys;
        if (selected)
        {
            keys.Typed += Write;
            keys.Pressed += Press;
            _view.ShowCaret();
            return;
        }
        keys.Typed -= Write;
        keys.Pressed -= Press;
        _view.HideCaret();
        Ended.Raise(Text);
    }

    private void Write(string text)
    {
        var wanted = Kind switch
        {
            TextKind.Lines => text.Replace("\r", ""),
            TextKind.Digits => string.Concat(text.Where(char.IsAsciiDigit)),
            _ => string.Concat(text.Where(character => !char.IsControl(character))),
        };
        if (wanted.Length > 0)
            Edit(() => _editor.Insert(wanted, Limit));
    }

    private void Press(KeyPress press)
    {
        var isSecret = Kind == TextKind.Password;
        switch (press.Key)
        {
            case Key.Backspace:
                Edit(() => _editor.Delete(-1, press.Command));
                break;
            case Key.Delete:
                Edit(() => _editor.Delete(1, press.Command));
                break;
            case Key.Left or Key.Right:
                var direction = press.Key == Key.Left ? -1 : 1;
                MoveCaret(_editor.Beside(direction, press.Command), press.Shift);
                break;
            case Key.Up or Key.Down when Kind == TextKind.Lines:
                MoveCaret(_view.CaretInNextLine(press.Key == Key.Up ? -1 : 1), press.Shift);
                break;
            case Key.Home or Key.Up:
                MoveCaret(0, press.Shift);
                break;
            case Key.End or Key.Down:
                MoveCaret(Text.Length, press.Shift);
                break;
            case Key.Enter when Kind == TextKind.Lines:
                Write("\n");
                break;
            case Key.Enter:
                Submitted.Raise(Text);
                Deselect();
                break;
            case Key.Tab:
                SelectNext(press.Shift ? -1 : 1);
                break;
            case Key.A when press.Command:
                _editor.Select(0, Text.Length);
                _view.ShowCaret();
                break;
            case Key.C or Key.X when press.Command && !isSecret && _editor.Selected.Length > 0:
                Clipboard.Text = _editor.Selected;
                if (press.Key == Key.X)
                    Edit(() => _editor.Insert("", Limit));
                break;
            case Key.V when press.Command:
                Write(Clipboard.Text);
                break;
        }
    }

    private void Edit(Action edit)
    {
        if (!IsReactive)
            return;
        var before = Text;
        edit();
        if (Text == before)
            _view.ShowCaret();
        else
            TakeChange();
    }

    private void TakeChange()
    {
        if (!IsAwake)
            return;
        _view.ShowText();
        Changed.Raise(Text);
    }

    private void MoveCaret(int to, bool select = false)
    {
        _editor.Move(to, select);
        _view.ShowCaret();
    }

    private void SelectNext(int direction)
    {
        var top = Object;
        while (top.Parent is { } parent)
            top = parent;
        var fields = top.Below<TextInput>().Where(field => field == this || field.IsReactive).ToList();
        fields[(fields.IndexOf(this) + direction + fields.Count) % fields.Count].Select();
    }
}
