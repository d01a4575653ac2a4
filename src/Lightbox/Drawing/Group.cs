namespace Lightbox;

/// <summary>Fades its object with all below, and decides whether they can be touched.</summary>
public sealed class Group : Component
{
    [Set]
    public float Alpha
    {
        get;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (field == value)
                return;
            field = value;
            Object?.Stage?.MarkChanged();
        }
    } = 1;

    /// <summary>Controls below react.</summary>
    [Set]
    public bool Interactable { get; set; } = true;

    /// <summary>What lies below catches touches.</summary>
    [Set]
    public bool BlocksTouches { get; set; } = true;

    /// <summary>Touches end on what lies below, and nobody hears of them.</summary>
    public bool SwallowsTouches { get; set; }

    /// <summary>Groups further up don't count.</summary>
    [Set]
    public bool IgnoresParents
    {
        get;
        set
        {
            field = value;
            Object?.Stage?.MarkChanged();
        }
    }

    /// <summary>Neither a group on the object nor one above keeps it from reacting.</summary>
    public static bool IsInteractable(SceneObject item)
    {
        for (var at = item; at is not null; at = at.Parent)
        {
            if (at.Get<Group>() is not { Enabled: true } group)
                continue;
            if (!group.Interactable)
                return false;
            if (group.IgnoresParents)
                break;
        }
        return true;
    }

    /// <summary>Neither the object nor anything above hears of a touch that hits it.</summary>
    internal static bool IsDeaf(SceneObject item)
    {
        for (var at = item; at is not null; at = at.Parent)
        {
            if (at.Get<Group>() is { Enabled: true, SwallowsTouches: true })
                return true;
        }
        return false;
    }

    /// <summary>The alpha that an object gets from all groups above it, given its parent.</summary>
    internal static float AlphaIn(SceneObject? parent) =>
        parent is null ? 1
        : parent.Get<Group>() is { Enabled: true } group ? group.Fade(AlphaIn(parent.Parent))
        : AlphaIn(parent.Parent);

    /// <summary>The alpha of what lies below, given that above.</summary>
    internal float Fade(float above) => IgnoresParents ? Alpha : above * Alpha;
}
