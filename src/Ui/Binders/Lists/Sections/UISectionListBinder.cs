/*
 * Flattens the bound sections into the one row of entries that the scroll driver indexes. Each
 * bind clears the entries, finds the templates of each section's kind, and adds header, cells with
 * separators, and button in that order. A section with a CollapsibleModel is wrapped in a
 * decorator, whose count limits the cells and whose toggle binds this list again. When the driver
 * later fills a cell, DataFor turns its entry into the arguments of the cell's view model, reading
 * items from the section at that moment.
 */
using Brisko.Core.QLogger;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Shows a list of sections of the view model: each with a header, its items and a button that shows more of them, as far
/// as there are templates for its kind.
/// </summary>
public sealed class UISectionListBinder : UIListBinderBase
{
    /// <summary>
    /// By kind; filled from PrefabDefinitions at creation, then by ResolversOf as other kinds turn
    /// up.
    /// </summary>
    private readonly Dictionary<string, Resolvers> _resolvers = [];
    private ListCellTemplates? _templates;
    /// <summary>
    /// Runs on across the sections of one bind, so that cells are numbered through the whole list
    /// for their names.
    /// </summary>
    private int _cells;

    [Set, RequireField, BindableProperty]
    public string SectionsProperty { get; set; } = "";

    /// <summary>The last one for a kind counts.</summary>
    [Set]
    public SectionPrefabDefinition[] PrefabDefinitions { get; set; } = [];

    /// <summary>Features bring their sections to this list: rows name the templates of all kinds that aren't defined here.</summary>
    [Set]
    public FeatureList List { get; set; }

    /// <summary>Cells get the section and its index behind their item and the index of that.</summary>
    [Set]
    public bool PassSectionIndexIntoInitialize { get; set; } = true;

    /// <summary>Items get the section, but not its index.</summary>
    [Set]
    public bool PassSectionDataToItemizedInitialize { get; set; }

    /// <summary>Of the item in its section; -1 for a header, -2 for a button.</summary>
    public int GetSubDataIndex(int index) => Find(index)?.SubDataIndex ?? -1;

    /// <summary>
    /// Without an itemIndex this finds the section's first entry, its header if it has one.
    /// Separators are passed over because they carry the SubDataIndex of the cell before them.
    /// Gives -1 if nothing matches.
    /// </summary>
    public override int GetConcreteItemIndex(int dataIndex, int itemIndex = -1) =>
        Entries.FindIndex(entry =>
            entry.DataIndex == dataIndex
            && entry.Type != CellType.Separator
            && (itemIndex < 0 || entry.SubDataIndex == itemIndex)
        );

    protected override void OnCreated()
    {
        foreach (var definition in PrefabDefinitions)
            _resolvers[definition.CellType] = new(definition);
        // Must exist before the first bind, as ResolversOf finds no kinds beyond the local ones
        // without it.
        _templates = new(List, ModelRoot?.Plenk.Get<IProtoDatabase>());
        base.OnCreated();
    }

    protected override void OnDestroyed()
    {
        Entries.Clear();
        _templates?.Release();
        base.OnDestroyed();
    }

    protected override void OnBind()
    {
        if (ScrollPoolDriver is null || SectionsProperty == "")
            return;
        Entries.Clear();
        _cells = 0;
        // Counts only sections that AddSection accepts. With null or a kind without templates
        // between two sections, these still get 0 and 1, so DataIndex may differ from the place in
        // the bound list.
        var index = 0;
        foreach (var section in GetPropertyValue<IEnumerable<ISection?>>(SectionsProperty) ?? [])
        {
            if (section is not null && ResolversOf(section.CellType) is { } resolvers)
                AddSection(section, resolvers, ref index);
        }
        ShowEntries();
    }

    // Sections are made anew with each change, and their items are not.
    private protected override object? EntityOf(ListEntry entry) =>
        entry is { Type: CellType.Cell or CellType.Separator, Data: IItemizedSection section }
        && entry.SubDataIndex < section.Count()
            ? section.GetItemAtIndex(entry.SubDataIndex)
            : ((ISection)entry.Data).CellType;

    private protected override object?[]? DataFor(ListEntry entry)
    {
        if (entry.Data is IItemizedSection section && entry.Type is CellType.Cell or CellType.Separator)
        {
            // A separator has the index of the item above it, and so gets that item's data.
            var index = entry.SubDataIndex;
            // The section has changed since, and will say so.
            if (index >= section.Count())
                return null;
            var item = section.GetItemAtIndex(index);
            return PassSectionIndexIntoInitialize ? [item, index, section, entry.DataIndex]
                : PassSectionDataToItemizedInitialize ? [item, index, section]
                : [item, index];
        }
        // Headers, buttons and the single cell of a section without items get the section itself,
        // which for a collapsible one is the decorator that the button's view model expects.
        return PassSectionIndexIntoInitialize ? [entry.Data, entry.DataIndex] : [entry.Data];
    }

    private Resolvers? ResolversOf(string kind)
    {
        // Templates defined here win, as the feature list is asked only for kinds not yet known. A
        // kind it doesn't have isn't remembered, and is looked up again at the next bind.
        if (!_resolvers.TryGetValue(kind, out var resolvers) && _templates?.Find(kind) is { } definition)
            _resolvers[kind] = resolvers = new(definition);
        return resolvers;
    }

    private void AddSection(ISection section, Resolvers resolvers, ref int index)
    {
        if (resolvers is { Cell: null, Header: null })
        {
            Log<UISectionListBinder>.Error("No prefab defined for cell type {0}", section.CellType);
            return;
        }
        // Null for a section that can't collapse or shows everything anyway; such a section goes
        // in undecorated and gets no button.
        var model = (section as ICollapsibleSection)?.CollapsibleModel;
        var shown = model is null
            ? section
            : new CollapsibleSectionDecorator((ICollapsibleSection)section, model, this, index);
        if (resolvers.Header?.ResolvePrefab(shown) is { } header)
            Entries.Add(new(CellType.Header, header, shown, index, -1, index));
        if (shown is IItemizedSection itemized)
            AddItems(itemized, resolvers, index);
        else if (resolvers.Cell?.ResolvePrefab(shown) is { } cell)
            Entries.Add(new(CellType.Cell, cell, shown, index, 0, _cells++));
        // Compares with the full count and not the decorator's, so the button stays while the
        // section is expanded. With 3 collapsed cells, 5 items give a button and 3 give none; a
        // null on either side makes the comparison false.
        if (
            model?.CollapsedStateCellCount < (section as IItemizedSection)?.Count()
            && resolvers.Button?.ResolvePrefab(shown) is { } button
        )
            Entries.Add(new(CellType.CollapseButton, button, shown, index, -2, index));
        index++;
    }

    private void AddItems(IItemizedSection section, Resolvers resolvers, int index)
    {
        if (resolvers.Cell is null)
            return;
        // For a decorated section this is the count to be shown: 3 of 5 items while collapsed to
        // 3, and 5 once expanded.
        var count = section.Count();
        for (var i = 0; i < count; i++)
        {
            if (resolvers.Cell.ResolvePrefab(section.GetItemAtIndex(i)) is not { } cell)
                continue;
            // Added only once the next cell is certain, so none trails after the last one. Three
            // items give cell 0, separator 0, cell 1, separator 1, cell 2.
            if (i > 0 && resolvers.Separator?.ResolvePrefab(section.GetItemAtIndex(i - 1)) is { } separator)
                Entries.Add(new(CellType.Separator, separator, section, index, i - 1, _cells - 1));
            Entries.Add(new(CellType.Cell, cell, section, index, i, _cells++));
        }
    }

    private sealed class Resolvers(SectionPrefabDefinition definition)
    {
        public PrefabResolverReference<ViewModelBase>? Header { get; } = For(definition.HeaderPrefab);
        public PrefabResolverReference<ViewModelBase>? Cell { get; } = For(definition.CellPrefab);
        public PrefabResolverReference<Box>? Separator { get; } = For(definition.CellSeparatorPrefab);
        /// <summary>
        /// The type argument is spelled out because inference would pick the button's own type, and
        /// a reference to that doesn't convert to one of ViewModelBase.
        /// </summary>
        public PrefabResolverReference<ViewModelBase>? Button { get; } =
            For<ViewModelBase>(definition.CollapsibleSectionButtonPrefab);

        private static PrefabResolverReference<T>? For<T>(T? prefab)
            where T : Component => prefab is null ? null : new(prefab);
    }
}
