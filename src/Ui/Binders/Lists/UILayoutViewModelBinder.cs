using System.Collections;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Gives its object a child for each entry of a list of the view model. What lies there already goes, but for what the
/// layout passes over.
/// </summary>
public sealed class UILayoutViewModelBinder : UIChildrenBinderBase
{
    private PrefabResolverReference<ViewModelBase>? _cellPrefabResolver;
    private PrefabProviderDelegate? _provider;
    private SceneObject[] _ignoredChildren = [];

    [Set, RequireField]
    public PropertyIndexPair BindProperty { get; set; }

    /// <summary>The view model chooses the templates.</summary>
    [Set, BindableProperty]
    public string PrefabProviderProperty { get; set; } = "";

    /// <summary>What the layout passes over lies on top of the list's children, and not below them.</summary>
    [Set]
    public bool KeepIgnoredChildrenInFront { get; set; }

    private protected override int FirstPlace => KeepIgnoredChildrenInFront ? 0 : _ignoredChildren.Length;

    protected override void OnCreated()
    {
        base.OnCreated();
        _cellPrefabResolver = PrefabToSpawn is null ? null : new(PrefabToSpawn);
        var children = Object.Children.ToArray();
        _ignoredChildren = Array.FindAll(children, static child => child.Get<LayoutElement>() is { Ignored: true });
        foreach (var child in children.Except(_ignoredChildren))
            child.Destroy();
    }

    protected override void HandlePropertyChanged(object sender, string propertyName)
    {
        if (!ManualBind && BindProperty.Is(propertyName))
            OnBind();
    }

    protected override void Rebuild()
    {
        _provider = GetPropertyValueOrDefault<PrefabProviderDelegate>(PrefabProviderProperty, null);
        MakeChildren(GetPropertyValue<IEnumerable>(BindProperty));
    }

    private protected override SceneObject? TemplateFor(object item) =>
        _provider?.Invoke(item) ?? _cellPrefabResolver?.ResolvePrefab(item)?.Object;
}
