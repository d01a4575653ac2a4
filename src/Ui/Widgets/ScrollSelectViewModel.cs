namespace Lexaloo.Ui;

/// <summary>Lets the player choose one text of many.</summary>
public sealed class ScrollSelectViewModel : DialogViewModelBase
{
    private const float MostHeight = 460;
    private const float OptionHeight = 44;
    private const float Edges = 32;

    private IReadOnlyList<string> _options = [];
    private int _initialSelectedIndex;
    private Action<int> _resultHandler = static _ => { };

    public IReadOnlyList<string> Options => _options;

    /// <summary>-1 for none.</summary>
    public int InitialSelectedIndex => _initialSelectedIndex;

    /// <summary>A short list needs no more room than it has texts.</summary>
    public float Height => Math.Min(_options.Count * OptionHeight + Edges, MostHeight);

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        // The list scrolls there.
        if (_initialSelectedIndex >= 0)
            NotifyPropertyChanged(nameof(InitialSelectedIndex));
    }

    public void Choose(int index)
    {
        _resultHandler(index);
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _options, out _initialSelectedIndex, out _resultHandler))
            base.InitializeInternal(parent, data);
    }
}
