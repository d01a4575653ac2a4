namespace Lightbox;

/// <summary>
/// Keeps the picture of its object with all below, and paints again only what changes in it. For what is costly to
/// draw and often moved, faded or uncovered as a whole. It switches itself off when it reaches far
/// over the screen.
/// </summary>
public sealed class Baked : Component
{
    internal BakedLayer? Layer { get; set; }

    protected override void OnDisabled()
    {
        Layer?.Dispose();
        Layer = null;
    }
}
