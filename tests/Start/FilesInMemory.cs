namespace Lexaloo.Tests;

/// <summary>Tests write thousands of small files. Where a system has a folder in memory, none waits for the disk.</summary>
internal static class FilesInMemory
{
    private const string Folder = "/dev/shm";
    private const long NeededBytes = 2L << 30;

    public static void Use()
    {
        // Containers often have little room there.
        if (Directory.Exists(Folder) && new DriveInfo(Folder).AvailableFreeSpace > NeededBytes)
            Environment.SetEnvironmentVariable("TMPDIR", Folder);
    }
}
