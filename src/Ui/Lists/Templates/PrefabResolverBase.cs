using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A table of kinds and their templates; whoever derives says of which kind some data are.</summary>
public abstract class PrefabResolverBase<TSwitchData, TComponent> : Component, IPrefabResolver<TComponent>
    where TComponent : class
{
    /// <summary>The first that fits counts.</summary>
    [Set, RequireField]
    public PrefabPair<TSwitchData, TComponent>[] Prefabs { get; set; } = [];

    /// <summary>What is of no known kind takes the template that this stands on.</summary>
    [Set]
    public bool DefaultToSelf { get; set; } = true;

    /// <summary>Else it takes the first one of the table.</summary>
    [Set]
    public bool DefaultToFirstEntry { get; set; }

    public virtual TComponent? Resolve(object? data)
    {
        if (Prefabs.Length == 0)
            return null;
        var kind = GetSwitchDataFromObject(data);
        foreach (var pair in Prefabs)
        {
            if (EqualityComparer<TSwitchData>.Default.Equals(pair.Value, kind))
                return pair.Prefab;
        }
        return DefaultToSelf ? Object.Get<TComponent>()
            : DefaultToFirstEntry ? Prefabs[0].Prefab
            : null;
    }

    protected abstract TSwitchData GetSwitchDataFromObject(object? data);
}
