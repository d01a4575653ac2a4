namespace Lightbox;

/// <summary>What a layer can show.</summary>
internal interface IDrawn
{
    /// <summary>Counts the changes of its looks, its place aside.</summary>
    int Version { get; }

    /// <summary>Its place in the list of the layer that showed it last.</summary>
    int LastIndex { get; set; }

    /// <summary>Hides all that lies below its area.</summary>
    bool IsOpaque { get; }

    /// <summary>Painted as well while its size changes as when it rests.</summary>
    bool IsSharp => false;

    void Draw(Painter painter);

    /// <summary>Only its looks changed, since the version that was painted: what has to be painted again?</summary>
    void AddDamage(Damage damage, in DrawItem item, int painted) => damage.Add(item.Bounds);
}
