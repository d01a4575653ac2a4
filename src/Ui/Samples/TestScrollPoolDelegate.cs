/*
 * Feeds a scroll pool from a fixed list of prefabs. OnCreated builds the entries from the
 * templates and separators and then hands itself to the driver on its own object; OnStarted has
 * the driver redraw.
 */
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The least that a long list needs: an entry for each of some templates, and one between them.</summary>
public sealed class TestScrollPoolDelegate
    : Component,
        IScrollPoolDelegate,
        IScrollPoolMultiCellDelegate,
        IScrollDataTransformer
{
    private readonly List<SceneObject> _entries = [];

    [Set, RequireField]
    public SceneObject[] Templates { get; set; } = [];

    [Set]
    public SceneObject? Separator { get; set; }

    public ScrollPoolDriver? ScrollPoolDriver { get; private set; }

    public int RenderedListLength => _entries.Count;

    public int GetCellCount() => _entries.Count;

    public IEnumerable<(SceneObject Prefab, int Size)> GetInitialPoolSizes() => [];

    public SceneObject? GetPrefabAtIndex(int index)
    {
        if (index >= 0 && index < _entries.Count)
            return _entries[index];
        Log<TestScrollPoolDelegate>.Error("Missing index {0} requested by scroller", index);
        return null;
    }

    /// <summary>
    /// Turns a template's place into its entry's place. Three templates with a separator make five
    /// entries, so template 2 stands at 4. Outside the templates it gives -1, and itemIndex plays
    /// no part.
    /// </summary>
    public int GetConcreteItemIndex(int dataIndex, int itemIndex = -1) =>
        dataIndex < 0 || dataIndex >= Templates.Length ? -1
        : Separator is null ? dataIndex
        : dataIndex * 2;

    protected override void OnCreated()
    {
        foreach (var template in Templates)
        {
            // A separator goes before each template but the first, which the doubling in
            // GetConcreteItemIndex relies on.
            if (_entries.Count > 0 && Separator is not null)
                _entries.Add(Separator);
            _entries.Add(template);
        }
        ScrollPoolDriver = Object.Get<ScrollPoolDriver>();
        // Comes after the entries are filled, so the driver meets the full list.
        ScrollPoolDriver?.InitWithDelegate(this);
    }

    protected override void OnStarted() => ScrollPoolDriver?.Redraw();
}
