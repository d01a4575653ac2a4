using System.Collections;
using Lightbox;

namespace Lexaloo.Common.Devices;

/// <summary>Stands on a box that fills the screen, and tells its height once it is laid out.</summary>
public sealed class TallPhoneInitializer : Component
{
    /// <summary>Who wants to know; the app sets it before it shows its first screen.</summary>
    public static IScreenUtil? ScreenUtil { get; set; }

    protected override void OnStarted() => StartRoutine(Measure());

    private IEnumerator Measure()
    {
        yield return Wait.Frame;
        if (Box is { } box)
            ScreenUtil?.InitializeTallPhone(box.Area.Height);
    }
}
