using System.Numerics;

namespace Lightbox;

/// <summary>A text that the player writes. It gets what is typed while its object is the <see cref="Selection"/>.</summary>
public abstract class TextInput : Control, IPointerClick, IDrag, IDragPasser
{
    private readonly TextEditor _editor = new();
    private readonly TextInputView _view;
    private readonly TextInputKeys _keys;
    private bool _isWriting;

    protected TextInput()
    {
        _view = new TextInputView(this, _editor);
        _keys = new TextInputKeys(this, _editor, _view);
    }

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
            _editor.Replace(value, corrects: _isWriting);
            TakeChange();
        }
    }

    /// <summary>Shows the text; it should lie in something that clips it.</summary>
    [Set]
    public TextGraphic? Display
    {
        get;
        set
        {
            field = value;
            if (!IsAwake)
                return;
            _view.ShowText();
            if (IsOn)
                _view.Follow();
        }
    }

    /// <summary>Shows only while the field is empty.</summary>
    [Set]
    public SceneObject? Hint { get; set; }

    [Set]
    public TextKind Kind
    {
        get;
        set
        {
            field = value;
            if (IsAwake)
                _view.ShowText();
        }
    }

    [Set]
    public SubmitKey Submits { get; set; }

    /// <summary>After one text comes the next: once submitted it stays selected, and gives way to what is typed.</summary>
    [Set]
    public bool Searches { get; set; }

    /// <summary>The most characters; 0 for any number.</summary>
    [Set]
    public int Limit { get; set; }

    /// <summary>The platform's own input line above its keyboard isn't wanted.</summary>
    [Set]
    public bool HideInputLine { get; set; }

    [Set]
    public Signal<string> Changed { get; set; } = new();

    /// <summary>It gets what is typed from now on.</summary>
    [Set]
    public Signal<string> Began { get; set; } = new();

    /// <summary>The player is done with the text. Unless a listener selects it again, the field is left.</summary>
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

    public override string Describe() => IsSelected ? $"{base.Describe()} selected" : base.Describe();

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        // A finger that goes down on another field may want to move the list in which that lies.
        if (IsReactive && IsSelected)
            MoveCaret(e.Position, e, select: Object.Stage!.Keys.IsDown(Key.Shift));
    }

    /// <summary>Two quick clicks take a word, three everything.</summary>
    public void OnPointerClick(PointerEvent e)
    {
        if (!IsReactive || e.Dragging)
            return;
        if (!IsSelected)
            Begin(e);
        if (e.ClickCount == 2)
            _editor.SelectWord();
        else if (e.ClickCount > 2)
            _editor.Select(0, Text.Length);
    }

    bool IDragPasser.PassesOn(PointerEvent e)
    {
        var way = e.Position - e.PressPosition;
        return !IsSelected || Math.Abs(way.Y) > Math.Abs(way.X);
    }

    public void OnDrag(PointerEvent e)
    {
        if (!IsReactive)
            return;
        if (!IsSelected)
            Begin(e);
        MoveCaret(e.Position, e, select: true);
    }

    internal void Edit(Action edit)
    {
        if (!IsReactive)
            return;
        var before = Text;
        // They are often shown one by one, without the caret: the next one comes last.
        if (Kind == TextKind.Digits)
            _editor.Move(Text.Length);
        edit();
        if (Text == before)
            return;
        _isWriting = true;
        TakeChange();
        _isWriting = false;
    }

    internal void Submit()
    {
        if (!IsReactive)
            return;
        var selection = Object.Stage!.Selection;
        var choices = selection.Choices;
        Submitted.Raise(Text);
        if (selection.Choices != choices)
            return;
        if (Searches)
            _editor.Select(0, Text.Length);
        else
            Deselect();
    }

    internal void SelectNext(int direction)
    {
        var top = Object;
        while (top.Parent is { } parent)
            top = parent;
        var fields = top.Below<TextInput>()
            .Where(field => field == this || field.CanBeTouched || field.IsReactive && IsInOneListWith(field))
            .ToList();
        var next = fields[(fields.IndexOf(this) + direction + fields.Count) % fields.Count];
        next.Select();
        if (next.Kind != TextKind.Lines)
            next._editor.Select(0, next.Text.Length);
    }

    protected override void OnReset() => Display ??= Object.Below<TextGraphic>().FirstOrDefault();

    protected override void OnCreated() => _view.ShowText();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _view.Follow();
        Object.Stage!.Selection.Changed += TakeSelection;
        // The field may have been selected while it slept.
        TakeSelection();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Deselect();
        Object.Stage!.Selection.Changed -= TakeSelection;
        _view.StopFollowing();
    }

    private bool CanBeTouched =>
        IsReactive
        && Object.Stage!.Pointers.FindHit(new() { Position = StageTouch.CenterOf(Object) }) is { } hit
        && Object.Holds(hit.Object);

    /// <summary>It may only be scrolled out of sight.</summary>
    private bool IsInOneListWith(TextInput field) =>
        Object.Above<Clip2D>(self: false) is { } list && list == field.Object.Above<Clip2D>(self: false);

    private void TakeSelection()
    {
        var selected = Selection.Object == Object;
        if (selected == IsSelected)
            return;
        IsSelected = selected;
        var keys = Object.Stage!.Keys;
        if (selected)
        {
            keys.Typed += _keys.Write;
            keys.Pressed += _keys.Press;
            keys.Composing += _view.Compose;
            keys.FindCaret = _view.FindCaret;
            _view.ShowCaret();
            Began.Raise(Text);
            return;
        }
        keys.Typed -= _keys.Write;
        keys.Pressed -= _keys.Press;
        keys.Composing -= _view.Compose;
        keys.FindCaret = null;
        LeaveComposed();
        _view.HideCaret();
        Ended.Raise(Text);
    }

    // The text stays where it is when the place that was pressed is known first.
    private void Begin(PointerEvent e)
    {
        MoveCaret(e.PressPosition, e, select: false);
        Select();
    }

    private void MoveCaret(Vector2 point, PointerEvent e, bool select)
    {
        // It would be written where the caret goes.
        LeaveComposed();
        _view.ForgetColumn();
        var place = _view.PlaceAt(point, e.PressCamera);
        _editor.Move(place.Character, select, place.IsAtLineEnd);
    }

    private void LeaveComposed()
    {
        Object.Stage!.Keys.LeaveComposed();
        _view.Compose(ComposedText.None);
    }

    private void TakeChange()
    {
        if (!IsAwake)
            return;
        _view.ShowText();
        Changed.Raise(Text);
    }
}
