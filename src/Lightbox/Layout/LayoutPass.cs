namespace Lightbox;

/// <summary>Settles sizes and places once a frame, after all steps; what needs them earlier can ask for them.</summary>
public static class LayoutPass
{
    /// <summary>Something changed that may change the size of this box, or the places of its children.</summary>
    public static void Mark(Box box) => box.Object?.Stage?.Layout.Mark(box);

    /// <summary>Settles the box and all below it now.</summary>
    public static void Now(Box box) => box.Object.Stage?.Layout.SettleNow(box);
}
