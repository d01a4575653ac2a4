using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Takes away the children of an object whenever a property changes, whatever it is then.</summary>
public sealed class UIDeleteChildrenBinder : UIBinderBase
{
    [Set, RequireField]
    public PropertyIndexPair StateProperty { get; set; }

    /// <summary>Only children with this in their names.</summary>
    [Set]
    public string ChildPrefabName { get; set; } = "";

    /// <summary>Without one, the binder's own object.</summary>
    [Set]
    public Placement? Anchor { get; set; }

    protected internal override bool NeedsBindEvents => false;

    protected override void OnBind()
    {
        foreach (var child in (Anchor ?? Place).Object.Children.ToArray())
        {
            if (child.Name.Contains(ChildPrefabName, StringComparison.Ordinal))
                child.Destroy();
        }
    }
}
