using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The least that a long list needs: an entry for each of some templates, and one between them.</summary>
public sealed class TestScrollPoolDelegate : Component, IScrollPoolDelegate, IScrollPoolMultiCellDelegate
{
    private readonly List<SceneObject> _entries = [];

    [Set, RequireField]
    public SceneObject[] Templates { get; set; } = [];

    [Set]
    public SceneObject? Separator { get; set; }

    public int GetCellCount() => _entries.Count;

    public IEnumerable<(SceneObject Prefab, int Size)> GetInitialPoolSizes() => [];

    public SceneObject? GetPrefabAtIndex(int index)
    {
        if (index >= 0 && index < _entries.Count)
            return _entries[index];
        Log<TestScrollPoolDelegate>.Error("Missing index {0} requested by scroller", index);
        return null;
    }

    protected override void OnCreated()
    {
        foreach (var template in Templates)
        {
            if (_entries.Count > 0 && Separator is not null)
                _entries.Add(Separator);
            _entries.Add(template);
        }
        Object.Get<ScrollPoolDriver>()?.InitWithDelegate(this);
    }

    protected override void OnStarted() => Object.Get<ScrollPoolDriver>()?.Redraw();
}
