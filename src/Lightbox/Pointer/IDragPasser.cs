namespace Lightbox;

/// <summary>Takes drags, but not all of them.</summary>
internal interface IDragPasser
{
    /// <summary>Asked when a drag begins: it is for what lies above, where anything there takes drags.</summary>
    bool PassesOn(PointerEvent e);
}
