namespace Lightbox;

/// <summary>
/// What the machine gives the app: a device to play, and a folder that is the app's own. Without a folder nothing is
/// kept.
/// </summary>
public sealed class Host(Device device, string? dataFolder = null)
{
    public static Host Current => Stage.Current.Host;

    public Device Device { get; } = device;
    public Preferences Preferences { get; } =
        new(dataFolder is null ? null : Path.Combine(dataFolder, "preferences.json"));

    /// <summary>Who the player is: apart from what changes often, and kept twice.</summary>
    public Preferences Accounts { get; } =
        new(dataFolder is null ? null : Path.Combine(dataFolder, "account.json"), isKeptTwice: true);

    /// <summary>The folder for whatever the app keeps on the device.</summary>
    public string DataFolder { get; } =
        dataFolder ?? Path.Combine(Path.GetTempPath(), $"lightbox-{Environment.ProcessId}");

    /// <summary>Whether the player looks at the app, not at another window. A program begins before his eyes.</summary>
    public bool IsInFront { get; internal set; } = true;

    /// <summary>For what he is to hear meanwhile.</summary>
    public INotices Notices { get; internal set; } = new NoNotices();

    /// <summary>Has the system show the app's window.</summary>
    internal Action? Window { get; set; }

    /// <summary>Shows a page outside of the app; says whether something does.</summary>
    internal Func<string, bool>? Browser { get; set; }

    /// <summary>Asks the player for a file of a kind, which has a name and some endings.</summary>
    internal Func<string, string, Task<string?>>? Files { get; set; }

    /// <summary>Puts the app's window before all others, as far as the system allows.</summary>
    public static void BringForward() => Current.Window?.Invoke();

    /// <summary>Has the player choose a picture from the device.</summary>
    /// <param name="kind">What such files are called.</param>
    /// <returns>Its path; none when he chooses none.</returns>
    /// <exception cref="HostProblem">The system has no dialog for files.</exception>
    public static Task<string?> ChoosePicture(string kind) =>
        Current.Files?.Invoke(kind, "jpg;jpeg;png;webp") ?? Task.FromResult<string?>(null);

    /// <summary>
    /// Opens a page of the web in the system's browser, or a letter in its program for mail. No other kind of address is let
    /// out.
    /// </summary>
    public static bool OpenAddress(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var page)
        && (page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps || page.Scheme == Uri.UriSchemeMailto)
        && Current.Browser?.Invoke(page.AbsoluteUri) == true;

    /// <summary>Where the data of an app lies on this machine.</summary>
    public static string DataFolderOf(string app) =>
        Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify
            ),
            app
        );
}
