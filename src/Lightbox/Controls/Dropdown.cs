namespace Lightbox;

/// <summary>Shows one of several options, and all of them when it is clicked. A press anywhere else closes it.</summary>
public class Dropdown : Control, IPointerClick
{
    private readonly List<SceneObject> _entries = [];
    private int _value;

    [Set]
    public List<DropdownOption> Options
    {
        get;
        set
        {
            field = value;
            ShowOptions();
        }
    } = [];

    /// <summary>Which option is chosen, from 0 on; a change is told to those who listen.</summary>
    [Set]
    public int Value
    {
        get => _value;
        set
        {
            if (_value == value)
                return;
            _value = value;
            if (!IsAwake)
                return;
            ShowChoice();
            Changed.Raise(value);
        }
    }

    [Set]
    public Signal<int> Changed { get; set; } = new();

    /// <summary>Shows the chosen option in what is called Text and Picture below it; so do the entries.</summary>
    [Set]
    public SceneObject? Caption { get; set; }

    /// <summary>Shows only while it is open; needs a canvas with an order of its own to lie over everything.</summary>
    [Set]
    public SceneObject? List { get; set; }

    /// <summary>Stands in the list for one option, and is copied for each. It has a toggle, checked for the chosen one.</summary>
    [Set]
    public SceneObject? Entry { get; set; }

    public bool IsOpen => List is { Active: true };

    public void AddOptions(IEnumerable<DropdownOption> options) => Options = [.. Options, .. options];

    /// <summary>Leaves none, and the first of the next ones chosen.</summary>
    public void ClearOptions()
    {
        _value = 0;
        Options = [];
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (IsOpen)
            Close();
        else if (IsReactive)
            Open();
    }

    public void Open()
    {
        if (!List.IsAlive())
            return;
        for (var i = 0; i < _entries.Count; i++)
            _entries[i].Get<Toggle>()?.SetQuietly(i == Value);
        List.Active = true;
        Selection.Object = Object;
    }

    public void Close()
    {
        if (!IsOpen)
            return;
        List!.Active = false;
        if (Selection.Object == Object)
            Selection.Object = null;
    }

    public override string Describe() => IsOpen ? $"{base.Describe()} open" : base.Describe();

    protected override void OnCreated()
    {
        if (List.IsAlive())
            List.Active = false;
        if (Entry.IsAlive())
            Entry.Active = false;
        ShowOptions();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Object.Stage!.Selection.Changed += TakeSelection;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Object.Stage!.Selection.Changed -= TakeSelection;
        Close();
    }

    private void TakeSelection()
    {
        if (Selection.Object != Object)
            Close();
    }

    // The entries sleep until the list opens, and show with it.
    private void ShowOptions()
    {
        if (!IsAwake)
            return;
        foreach (var entry in _entries)
            entry.Destroy();
        _entries.Clear();
        for (var i = 0; i < Options.Count && Entry.IsAlive(); i++)
            _entries.Add(MakeEntry(Entry, i));
        ShowChoice();
    }

    private SceneObject MakeEntry(SceneObject template, int index)
    {
        var entry = template.Clone(template.Parent);
        entry.Name = $"{template.Name}{index + 1}";
        entry.IsRemade = true;
        entry.Active = true;
        Fill(entry, Options[index]);
        if (entry.Get<Toggle>() is { } toggle)
            toggle.Changed.Raised += _ => Choose(index);
        return entry;
    }

    private void Choose(int index)
    {
        Close();
        Value = index;
    }

    private void ShowChoice()
    {
        if (Caption.IsAlive())
            Fill(Caption, Value >= 0 && Value < Options.Count ? Options[Value] : new DropdownOption());
    }

    private static void Fill(SceneObject shown, DropdownOption option)
    {
        if (shown.Find("Text")?.Get<TextGraphic>() is { } text)
            text.Text = option.Text;
        if (shown.Find("Picture")?.Get<Picture>() is not { } picture)
            return;
        (picture.Sprite, picture.Color) = (option.Picture, option.Color);
        picture.Enabled = option.Picture is not null;
    }
}
