using System.Collections;
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Shows a list of the view model in the <see cref="ScrollPoolDriver"/> beside it: a cell for each entry, with separators
/// between them. Each cell's view model gets its entry, the place of that in the list and the list's length.
/// </summary>
public sealed class UIFlatListBinder
    : UIBinderBase,
        IScrollPoolDelegate,
        IScrollPoolCellInitDelegate,
        IScrollPoolMultiCellDelegate,
        IScrollDataTransformer
{
    private readonly List<Entry> _entries = [];
    private PrefabResolverReference<ViewModelBase>? _cellPrefabResolver;
    private PrefabResolverReference<Box>? _separatorPrefabResolver;
    private IFlatListModule[] _dependentModules = [];

    [Set, RequireField, BindableProperty]
    public string DataProperty { get; set; } = "";

    /// <summary>A resolver on it may choose others.</summary>
    [Set, RequireField]
    public ViewModelBase? CellPrefab { get; set; }

    [Set]
    public Box? SeparatorPrefab { get; set; }

    [Set]
    public bool PassIndexIntoInitialize { get; set; } = true;

    /// <summary>Comes behind the index.</summary>
    [Set]
    public bool PassTotalLengthIntoInitialize { get; set; } = true;

    /// <summary>Instead of the index a <see cref="CellMetaData"/>.</summary>
    [Set]
    public bool PassCellMetaDataIntoInitialize { get; set; }

    public ScrollPoolDriver? ScrollPoolDriver { get; private set; }

    public int RenderedListLength => _entries.Count;

    /// <summary>Without the separators.</summary>
    public int OriginalDataLength { get; private set; }

    public int GetCellCount() => _entries.Count;

    public ViewModelBase? GetHostViewModel() => HostViewModel;

    public IEnumerable<(SceneObject Prefab, int Size)> GetInitialPoolSizes() => [];

    public SceneObject? GetPrefabAtIndex(int index) =>
        Find(index, "Missing index {0} requested by scroller")?.Prefab.Object;

    public object? GetCellData(int index) => Find(index)?.Data;

    public int GetCellDataOriginalIndex(int index) => Find(index)?.DataIndex ?? -1;

    public void SetCellData(SceneObject cell, int index)
    {
        if (Find(index) is not { } entry)
            return;
        cell.Name = CellNames.Of(entry.Prefab.Object, entry.DataIndex);
        cell.Get<ViewModelBase>()?.Initialize(HostViewModel, DataFor(entry));
    }

    /// <param name="itemIndex">Has no meaning here.</param>
    public int GetConcreteItemIndex(int dataIndex, int itemIndex = -1) =>
        _entries.FindIndex(entry => entry.DataIndex == dataIndex && !entry.IsSeparator);

    protected override void OnCreated()
    {
        base.OnCreated();
        if (CellPrefab is null)
        {
            Log<UIFlatListBinder>.Error("UIFlatListBinder must have a cellPrefab defined! path={0}", TraceSource);
            return;
        }
        _cellPrefabResolver = new(CellPrefab);
        _separatorPrefabResolver = SeparatorPrefab is null ? null : new(SeparatorPrefab);
        ScrollPoolDriver = Object.Get<ScrollPoolDriver>();
        ScrollPoolDriver?.InitWithDelegate(this);
        _dependentModules = [.. Object.GetAll<IFlatListModule>()];
    }

    protected override void OnBind()
    {
        if (ScrollPoolDriver is not { } driver || DataProperty == "")
            return;
        _entries.Clear();
        OriginalDataLength = 0;
        object? previous = null;
        foreach (var item in GetPropertyValue<IEnumerable>(DataProperty) ?? Array.Empty<object>())
        {
            if (item is null)
                continue;
            var index = OriginalDataLength++;
            if (index > 0 && _separatorPrefabResolver?.ResolvePrefab(previous) is { } separator)
                _entries.Add(new(index - 1, previous!, separator, IsSeparator: true));
            if (_cellPrefabResolver?.ResolvePrefab(item) is { } cell)
                _entries.Add(new(index, item, cell, IsSeparator: false));
            previous = item;
        }
        foreach (var module in _dependentModules)
            module.ForceBind();
        driver.Redraw();
    }

    private Entry? Find(int index, string problem = "Out of range index {0} created")
    {
        if (index >= 0 && index < _entries.Count)
            return _entries[index];
        Log<UIFlatListBinder>.Error(problem, index);
        return null;
    }

    private object?[] DataFor(Entry entry) =>
        (PassIndexIntoInitialize, PassTotalLengthIntoInitialize, PassCellMetaDataIntoInitialize) switch
        {
            (true, true, _) => [entry.Data, entry.DataIndex, OriginalDataLength],
            (true, false, _) => [entry.Data, entry.DataIndex],
            (_, _, true) => [entry.Data, new CellMetaData(ScrollPoolDriver!, entry.DataIndex)],
            _ => [entry.Data],
        };

    /// <summary>A separator belongs to the entry before it.</summary>
    private readonly record struct Entry(int DataIndex, object Data, Component Prefab, bool IsSeparator);
}
