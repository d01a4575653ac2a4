using System.Collections;
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Shows a list of the view model: a cell for each entry, with separators between them. Each cell's view model gets its
/// entry, the place of that in the list and the list's length.
/// </summary>
public sealed class UIFlatListBinder : UIListBinderBase
{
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

    /// <summary>Without the separators.</summary>
    public int OriginalDataLength { get; private set; }

    /// <param name="itemIndex">Has no meaning here.</param>
    public override int GetConcreteItemIndex(int dataIndex, int itemIndex = -1) =>
        Entries.FindIndex(entry => entry.DataIndex == dataIndex && entry.Type == CellType.Cell);

    protected override void OnCreated()
    {
        if (CellPrefab is null)
            Log<UIFlatListBinder>.Error("UIFlatListBinder must have a cellPrefab defined! path={0}", TraceSource);
        else
            _cellPrefabResolver = new(CellPrefab);
        _separatorPrefabResolver = SeparatorPrefab is null ? null : new(SeparatorPrefab);
        _dependentModules = [.. Object.GetAll<IFlatListModule>()];
        base.OnCreated();
    }

    protected override void OnBind()
    {
        if (ScrollPoolDriver is null || DataProperty == "" || _cellPrefabResolver is null)
            return;
        Entries.Clear();
        OriginalDataLength = 0;
        object? previous = null;
        foreach (var item in GetPropertyValue<IEnumerable>(DataProperty) ?? Array.Empty<object>())
        {
            if (item is null)
                continue;
            var index = OriginalDataLength++;
            if (index > 0 && _separatorPrefabResolver?.ResolvePrefab(previous) is { } separator)
                Entries.Add(new(CellType.Separator, separator, previous!, index - 1, 0, index - 1));
            if (_cellPrefabResolver.ResolvePrefab(item) is { } cell)
                Entries.Add(new(CellType.Cell, cell, item, index, 0, index));
            previous = item;
        }
        foreach (var module in _dependentModules)
            module.ForceBind();
        ShowEntries();
    }

    private protected override object?[] DataFor(ListEntry entry) =>
        (PassIndexIntoInitialize, PassTotalLengthIntoInitialize, PassCellMetaDataIntoInitialize) switch
        {
            (true, true, _) => [entry.Data, entry.DataIndex, OriginalDataLength],
            (true, false, _) => [entry.Data, entry.DataIndex],
            (_, _, true) => [entry.Data, new CellMetaData(ScrollPoolDriver!, entry.DataIndex)],
            _ => [entry.Data],
        };
}
