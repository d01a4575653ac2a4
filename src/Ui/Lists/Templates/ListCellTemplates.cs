/*
 * Loads the header, cell and button templates that the ProtoListCell rows of one list name, and
 * hands out their view models by kind. The constructor starts the loads without waiting for them;
 * Find waits for those of the kind it is asked for and builds a new definition on each call.
 * Release gives the handles back and empties the table, after which no kind is known.
 */
using Brisko.Core.QLogger;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The templates that rows name for the kinds of a list. All begin to load at once, so that nobody waits for one long.</summary>
internal sealed class ListCellTemplates
{
    private readonly Dictionary<string, Loads> _loads = [];
    private readonly FeatureList _list;

    /// <param name="rows">None before there are any.</param>
    public ListCellTemplates(FeatureList list, IProtoDatabase? rows)
    {
        _list = list;
        // Leaves the table empty, so Has is false and Find returns null for each kind.
        if (list == FeatureList.None || rows is null)
            return;
        foreach (var row in rows.GetDataByType<ProtoListCell>().Values)
        {
            if (row.List == list)
                _loads[row.Kind] = new(Load(row.HeaderPath), Load(row.PrefabPath), Load(row.ButtonPath));
        }
    }

    public bool Has(string kind) => _loads.ContainsKey(kind);

    /// <returns>None for a kind that has no row.</returns>
    public SectionPrefabDefinition? Find(string kind)
    {
        // The button's model is cast, so a button template whose view model is of another type
        // throws here.
        if (_loads.TryGetValue(kind, out var loads))
            return new()
            {
                CellType = kind,
                HeaderPrefab = ModelOf(loads.Header),
                CellPrefab = ModelOf(loads.Cell),
                CollapsibleSectionButtonPrefab = (CollapsibleSectionButtonViewModel?)ModelOf(loads.Button),
            };
        // With FeatureList.None no rows were read and a miss is expected, so it isn't logged.
        if (_list != FeatureList.None)
            Log<ProtoListCell>.Error("{0} can't be shown in the list {1}: it has no ProtoListCell", kind, _list);
        return null;
    }

    public void Release()
    {
        foreach (var (header, cell, button) in _loads.Values)
        {
            header.Release();
            cell.Release();
            button.Release();
        }
        _loads.Clear();
    }

    /// <summary>
    /// A row may leave out a path; that gives a default handle, which Find and Release go through
    /// like the others.
    /// </summary>
    private static Handle<SceneObject> Load(string? path) =>
        string.IsNullOrEmpty(path) ? default : Content.Load<SceneObject>(path);

    private static ViewModelBase? ModelOf(Handle<SceneObject> load)
    {
        var template = load.WaitInPlace();
        var model = template?.Get<ViewModelBase>();
        // Only a template that is there but lacks a view model is reported; a missing template
        // gives null without a word from here.
        if (template is not null && model is null)
            Log<ProtoListCell>.Error("{0} can't show entries of a list: it has no view model", template.Name);
        return model;
    }

    private readonly record struct Loads(
        Handle<SceneObject> Header,
        Handle<SceneObject> Cell,
        Handle<SceneObject> Button
    );
}
