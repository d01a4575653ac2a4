using System.Runtime.InteropServices;

namespace Lightbox;

/// <summary>A program with windows has no console on Windows, not even where it was started in one.</summary>
public static class HostConsole
{
    private const int Output = -11;
    private const uint OfParent = uint.MaxValue;

    /// <summary>Has what is printed show where the program was started.</summary>
    public static void Attach()
    {
        if (!OperatingSystem.IsWindows() || GetStdHandle(Output) is not (0 or -1) || !AttachConsole(OfParent))
            return;
        Console.SetOut(new StreamWriter(Console.OpenStandardOutput()) { AutoFlush = true });
        Console.SetError(new StreamWriter(Console.OpenStandardError()) { AutoFlush = true });
    }

    [DllImport("kernel32")]
    private static extern nint GetStdHandle(int which);

    [DllImport("kernel32")]
    private static extern bool AttachConsole(uint process);
}
