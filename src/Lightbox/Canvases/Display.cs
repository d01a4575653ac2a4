namespace Lightbox;

/// <summary>
/// The screen that the app draws on. Points on it are pixels from the lower left, for pointers, cameras and areas alike.
/// </summary>
public static class Display
{
    private static DisplayState State => Stage.Current.Display;

    public static int Width => State.Width;
    public static int Height => State.Height;

    /// <summary>There is room for more than a phone shows: it is a tablet, or a window as large as one.</summary>
    public static bool IsTablet => State.IsTablet;

    /// <summary>160 on a screen whose pixels are units of the design.</summary>
    public static float Dpi => State.Dpi;
    public static int RefreshRate => State.Device.RefreshRate;

    /// <summary>The part that no notch or round corner covers.</summary>
    public static Area SafeArea => State.SafeArea;
    public static IReadOnlyList<Area> Cutouts => State.Cutouts;

    /// <summary>The pixels of the screen itself, whatever size the app draws in.</summary>
    public static int NativeWidth => State.NativeWidth;
    public static int NativeHeight => State.NativeHeight;

    /// <summary>The app draws in another size from now on.</summary>
    public static event Action? Resized
    {
        add => State.Resized += value;
        remove => State.Resized -= value;
    }

    public static bool IsFullScreen => State.IsFullScreen;

    /// <summary>How the screen may stand; with several it follows how the device is held.</summary>
    public static Rotations Rotations
    {
        get => State.Rotations;
        set => State.Rotations = value;
    }

    /// <summary>Draws that many pixels from now on, scaled to the screen.</summary>
    public static void SetSize(int width, int height, bool fullScreen) => State.SetSize(width, height, fullScreen);
}
