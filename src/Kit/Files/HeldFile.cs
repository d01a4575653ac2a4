namespace Brisko.Core.Util;

/// <summary>
/// Waits for files that another program holds, as a virus scanner or a backup does for a moment. What can't be read now is
/// no reason to lose it.
/// </summary>
public static class HeldFile
{
    /// <summary>By which Linux, macOS and Windows say that another process has the file.</summary>
    private static readonly int[] Held = [11, 35, unchecked((int)0x80070020), unchecked((int)0x80070021)];

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(50);

    public static bool IsHeld(Exception error) => error is IOException && Held.Contains(error.HResult);

    public static string ReadText(string path) => Wait(() => File.ReadAllText(path));

    public static byte[] ReadBytes(string path) => Wait(() => File.ReadAllBytes(path));

    public static void Delete(string path) => Wait(() => File.Delete(path));

    public static void Move(string from, string to) => Wait(() => File.Move(from, to, overwrite: true));

    private static void Wait(Action use) =>
        Wait(() =>
        {
            use();
            return true;
        });

    private static T Wait<T>(Func<T> use)
    {
        using var pause = new ManualResetEventSlim();
        for (var waited = TimeSpan.Zero; ; waited += Pause)
        {
            try
            {
                return use();
            }
            catch (Exception e) when (waited < Patience && (IsHeld(e) || IsDenied(e)))
            {
                pause.Wait(Pause);
            }
        }
    }

    // Windows says so, too, of a file that is to be replaced while somebody reads it.
    private static bool IsDenied(Exception error) =>
        OperatingSystem.IsWindows() && error is UnauthorizedAccessException;
}
