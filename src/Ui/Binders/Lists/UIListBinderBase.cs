/*
 * Answers the scroll driver's questions about count, templates and data from one list of entries.
 * A subclass fills Entries in its OnBind and then calls ShowEntries; the driver comes back with
 * indices into that list, and SetCellData initializes the cell's view model with what the
 * subclass's DataFor returns. Indices here count separators and headers too, so
 * GetConcreteItemIndex translates from places in the data.
 */
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Tells the <see cref="ScrollPoolDriver"/> beside it what to show, and fills its cells.</summary>
public abstract class UIListBinderBase
    : UIBinderBase,
        IScrollPoolDelegate,
        IScrollPoolCellInitDelegate,
        IScrollPoolMultiCellDelegate,
        IScrollDataTransformer
{
    /// <summary>
    /// True only during OnStarted, where ShowEntries rearranges instead of redrawing.
    /// </summary>
    private bool _isStarting;

    public ScrollPoolDriver? ScrollPoolDriver { get; private set; }

    public int RenderedListLength => Entries.Count;

    /// <summary>The player leaves for a game that is about to cover the list.</summary>
    public bool KeepsStill => ModelRoot.Instance?.Find<IGameUIManager>() is { IsLeavingForGame: true };

    private protected List<ListEntry> Entries { get; } = [];

    public int GetCellCount() => Entries.Count;

    public ViewModelBase? GetHostViewModel() => HostViewModel;

    public IEnumerable<(SceneObject Prefab, int Size)> GetInitialPoolSizes() => [];

    public SceneObject? GetPrefabAtIndex(int index) =>
        Find(index, "Missing index {0} requested by scroller")?.Prefab.Object;

    public object? GetCellData(int index) => Find(index)?.Data;

    public object? GetCellEntry(int index) => Find(index) is { } entry ? EntityOf(entry) : null;

    public int GetCellDataOriginalIndex(int index) => Find(index)?.DataIndex ?? -1;

    /// <summary>
    /// An index out of range leaves the cell untouched. If DataFor gives null, the cell is renamed
    /// but its view model keeps its earlier data.
    /// </summary>
    public void SetCellData(SceneObject cell, int index)
    {
        if (Find(index) is not { } entry)
            return;
        cell.Name = CellNames.Of(entry.Prefab.Object, entry.Number);
        if (cell.Get<ViewModelBase>() is { } viewModel && DataFor(entry) is { } data)
            viewModel.Initialize(HostViewModel, data);
    }

    public abstract int GetConcreteItemIndex(int dataIndex, int itemIndex = -1);

    /// <summary>
    /// The driver's indices all pass through here: one outside Entries is logged and gives null,
    /// which callers turn into null, -1 or no action.
    /// </summary>
    private protected ListEntry? Find(int index, string problem = "Out of range index {0} created")
    {
        if (index >= 0 && index < Entries.Count)
            return Entries[index];
        Log<UIListBinderBase>.Error(problem, index);
        return null;
    }

    private protected virtual object? EntityOf(ListEntry entry) => entry.Data;

    /// <summary>What the cell's view model gets; nothing for one that keeps what it has.</summary>
    private protected abstract object?[]? DataFor(ListEntry entry);

    private protected void ShowEntries()
    {
        if (_isStarting)
            ScrollPoolDriver?.Rearrange();
        else
            ScrollPoolDriver?.Redraw();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Null if there is no driver on the same object; the subclasses then skip binding. They
        // prepare their templates before calling this, as the driver knows the binder from here
        // on.
        ScrollPoolDriver = Object.Get<ScrollPoolDriver>();
        ScrollPoolDriver?.InitWithDelegate(this);
    }

    // The view model has often told of the entries by then.
    protected override void OnStarted()
    {
        _isStarting = true;
        base.OnStarted();
        _isStarting = false;
    }
}
