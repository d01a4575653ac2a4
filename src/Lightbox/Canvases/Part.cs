namespace Lightbox;

/// <summary>One piece of the composition and what decides its place in it.</summary>
/// <param name="CameraPlace">Decides between cameras of the same depth.</param>
internal readonly record struct Part(SceneObject Top, Canvas? Canvas, Camera? Camera, int CameraPlace, int Place)
    : IComparable<Part>
{
    // Overlays lie above what any camera shows.
    private float Depth => Camera?.Depth ?? float.PositiveInfinity;

    public int CompareTo(Part other)
    {
        var order = Depth.CompareTo(other.Depth);
        if (order == 0)
            order = CameraPlace.CompareTo(other.CameraPlace);
        if (order == 0)
            order = (Canvas?.SortingLayerId ?? 0).CompareTo(other.Canvas?.SortingLayerId ?? 0);
        if (order == 0)
            order = (Canvas?.SortingOrder ?? 0).CompareTo(other.Canvas?.SortingOrder ?? 0);
        return order == 0 ? Place.CompareTo(other.Place) : order;
    }
}
