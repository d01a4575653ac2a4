using System.Collections;
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Gives its object a child for each entry of a list, seen or not. For long lists there are cells.</summary>
public abstract class UIChildrenBinderBase : UICollectionBinderBase
{
    private List<(object Item, SceneObject Child)> _children = [];

    /// <summary>The template of the children.</summary>
    [Set]
    public ViewModelBase? PrefabToSpawn { get; set; }

    /// <summary>Entries that are still there keep their children, and these their state.</summary>
    [Set]
    public bool ReuseObjects { get; set; }

    /// <summary>Children that stay are given their entry again.</summary>
    [Set]
    public bool ReInitialize { get; set; }

    /// <summary>The child's view model gets the place of its entry too.</summary>
    [Set]
    public bool PassIndexIntoInitialize { get; set; } = true;

    [Set]
    public bool DontBindIfInActive { get; set; }

    /// <summary>Only events let it bind, and no change of the list.</summary>
    [Set]
    public bool ManualBind { get; set; }

    /// <summary>How many other children lie below those of the list.</summary>
    private protected virtual int FirstPlace => 0;

    protected override void OnBind()
    {
        if (!DontBindIfInActive || Object.IsActive)
            base.OnBind();
    }

    private protected abstract SceneObject? TemplateFor(object item);

    private protected void MakeChildren(IEnumerable? items)
    {
        var before = _children;
        _children = [];
        if (!ReuseObjects)
            DestroyAll(before);
        var known = before
            .Where(static one => one.Child.IsAlive())
            .ToLookup(static one => one.Item, static one => one.Child);
        var used = new HashSet<SceneObject>();
        var index = -1;
        foreach (var item in items ?? Array.Empty<object>())
        {
            index++;
            if (item is null || TemplateFor(item) is not { } template)
                continue;
            var child = known[item].FirstOrDefault(child => !used.Contains(child)) ?? template.Clone(Object);
            used.Add(child);
            child.MoveTo(Object);
            child.Order = FirstPlace + _children.Count;
            child.Name = CellNames.Of(template, index);
            _children.Add((item, child));
            try
            {
                Fill(child, item, index);
            }
            catch (Exception error)
            {
                Log<UIChildrenBinderBase>.Error(error, "The child at index {0} could not be filled", index);
            }
        }
        DestroyAll(before.Where(one => !used.Contains(one.Child)));
    }

    private protected virtual void Fill(SceneObject child, object item, int index)
    {
        if (child.Get<ViewModelBase>() is { } viewModel && (!viewModel.IsInitialized || ReInitialize))
            viewModel.Initialize(HostViewModel, PassIndexIntoInitialize ? [item, index] : [item]);
    }

    private static void DestroyAll(IEnumerable<(object Item, SceneObject Child)> children)
    {
        foreach (var (_, child) in children)
            child.Destroy();
    }
}
