namespace Lightbox;

/// <summary>
/// The device that this machine plays: its screen in pixels, and the facts that an app asks of a device. The design
/// width of a screen is its width at 160 dots per inch.
/// </summary>
public sealed record Device(string Name, int Width, int Height, float Dpi)
{
    public static Device Phone375 { get; } = new("Phone375", 375, 812, 160);

    /// <summary>The lowest screen that is still in use.</summary>
    public static Device ShortPhone375 { get; } = new("ShortPhone375", 375, 667, 160);
    public static Device Tablet768 { get; } = new("Tablet768", 768, 1024, 160) { IsTablet = true };

    /// <summary>A computer's window, as wide as it comes.</summary>
    public static Device Window1280 { get; } =
        new("Window1280", 1280, 800, 160)
        {
            HasMouse = true,
            HasTouch = false,
            IsWindow = true,
        };

    /// <summary>A screen of each shape.</summary>
    public static IReadOnlyList<Device> Shapes { get; } = [Phone375, ShortPhone375, Tablet768, Window1280];

    /// <summary>Each of them in three densities.</summary>
    public static IReadOnlyList<Device> All { get; } =
    [.. from device in Shapes from density in (int[])[1, 2, 3] select device.Dense(density)];

    public bool IsTablet { get; init; }

    /// <summary>Its size says whether it is used as a phone or as a tablet, and how large a unit of the design is.</summary>
    public bool IsWindow { get; init; }

    /// <summary>How far notches and round corners reach into the screen, in pixels.</summary>
    public Edges Unsafe { get; init; }
    public IReadOnlyList<Area> Cutouts { get; init; } = [];
    public int RefreshRate { get; init; } = 60;

    public string Locale { get; init; } = "en_US";
    public string Maker { get; init; } = "Lightbox";
    public string Model { get; init; } = Name;
    public string OperatingSystem { get; init; } = "Android OS 14";

    /// <summary>From 0 to 1.</summary>
    public float BatteryLevel { get; init; } = 1;
    public bool IsCharging { get; init; } = true;

    public string GraphicsMaker { get; init; } = "Lightbox";
    public string GraphicsName { get; init; } = "Software";
    public string GraphicsVersion { get; init; } = "Software 1.0";
    public int GraphicsMemoryMegabytes { get; init; }

    public bool HasMouse { get; init; }
    public bool HasTouch { get; init; } = true;
    public IReadOnlyList<string> Joysticks { get; init; } = [];

    /// <summary>The same screen with so many pixels to one of the design.</summary>
    public Device Dense(int density) =>
        density == 1
            ? this
            : this with
            {
                Name = $"{Name}x{density}",
                Width = Width * density,
                Height = Height * density,
                Dpi = Dpi * density,
            };

    public static Device? Find(string name) =>
        All.FirstOrDefault(device => device.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
}
