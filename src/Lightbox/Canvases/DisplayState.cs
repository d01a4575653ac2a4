/*
 * Keeps the size in which the app draws apart from the screen's native size. SetNativeSize changes
 * both, SetSize only the drawn one, and either raises Resized only when the drawn size differs.
 * Safe area and cutouts are worked out in native pixels on each read, then scaled.
 */
namespace Lightbox;

internal sealed class DisplayState(Device device)
{
    // The units that the narrow side of a window counts.
    private const float PhoneUnits = 375;
    private const float TabletUnits = 768;

    // A smaller one would shrink a tablet's texts too much.
    private const float LeastTabletWidth = 680;
    private const float LeastTabletHeight = 560;

    public Device Device => device;
    public int Width { get; private set; } = device.Width;
    public int Height { get; private set; } = device.Height;

    public bool IsTablet =>
        device.IsWindow
            ? Width >= LeastTabletWidth * device.Dpi / 160 && Height >= LeastTabletHeight * device.Dpi / 160
            : device.IsTablet;

    /// <summary>
    /// In a window the narrow side decides: 750 by 1334 at a device density of 320 is no tablet, so
    /// 160 * 750 / 375 gives 320.
    /// </summary>
    public float Dpi =>
        device.IsWindow ? 160 * Math.Min(Width, Height) / (IsTablet ? TabletUnits : PhoneUnits) : device.Dpi;

    public int NativeWidth { get; private set; } = device.Width;
    public int NativeHeight { get; private set; } = device.Height;
    public bool IsFullScreen { get; private set; }
    public Rotations Rotations { get; set; } =
        device.Width < device.Height ? Rotations.Portrait : Rotations.LandscapeLeft;

    public Area SafeArea
    {
        get
        {
            var (left, top, right, bottom) = device.Unsafe;
            return Scaled(new(left, bottom, NativeWidth - left - right, NativeHeight - top - bottom));
        }
    }

    public IReadOnlyList<Area> Cutouts => [.. device.Cutouts.Select(Scaled)];

    /// <summary>Raised after the drawn size changed.</summary>
    public event Action? Resized;

    public void SetSize(int width, int height, bool fullScreen)
    {
        // Kept even when the size is refused or unchanged, and then without raising Resized.
        IsFullScreen = fullScreen;
        if ((width, height) == (Width, Height) || width <= 0 || height <= 0)
            return;
        (Width, Height) = (width, height);
        Listeners.Call(Resized);
    }

    /// <summary>The window that plays the screen has another size.</summary>
    public void SetNativeSize(int width, int height)
    {
        (NativeWidth, NativeHeight) = (width, height);
        // The native size is stored first, so that listeners to Resized already get areas scaled
        // by it.
        SetSize(width, height, IsFullScreen);
    }

    private Area Scaled(Area native)
    {
        // The cast avoids integer division, which would turn 500 / 1000 into 0.
        var (x, y) = (Width / (float)NativeWidth, Height / (float)NativeHeight);
        return new(native.X * x, native.Y * y, native.Width * x, native.Height * y);
    }
}
