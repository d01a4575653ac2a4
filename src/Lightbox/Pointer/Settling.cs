namespace Lightbox;

/// <summary>
/// Its object may have come under a finger by itself. Until it has stood there for a moment it takes no click, and neither
/// does what lies on it: that was meant for what was there before.
/// </summary>
public sealed class Settling : Component
{
    private double _end;

    /// <summary>Whether a click on the object, or on anything above it, would come too early.</summary>
    public static bool Holds(SceneObject? item)
    {
        for (var at = item?.Above<Settling>(); at is not null; at = at.Object.Parent?.Above<Settling>())
        {
            if (at.Object.Stage is { } stage && stage.Time.Before < at._end)
                return true;
        }
        return false;
    }

    /// <param name="seconds">From now on.</param>
    public void Begin(double seconds) => _end = Clock.RealNow + seconds;
}
