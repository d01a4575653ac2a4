namespace Lightbox;

/// <summary>
/// Whatever can be destroyed. Destruction takes effect at once; members of a destroyed item never throw: reads give
/// the last value and writes do nothing.
/// </summary>
public abstract class StageItem
{
    public abstract string Name { get; set; }

    internal bool IsDestroyed { get; private protected set; }

    public abstract void Destroy();

    public override string ToString() => $"{Name} ({GetType().Name})";
}
