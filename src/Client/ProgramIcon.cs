using Lightbox;

namespace Lexaloo.Client;

/// <summary>The face that the program has in folders, taskbars and windows.</summary>
internal static class ProgramIcon
{
    private const string Address = "pictures/icon";

    public static string File => Path.Combine(ContentFolders.All[0], $"{Address}.svg");

    public static Handle<Texture> Load() => Content.Load<Texture>(Address);

    public static int Write(string folder)
    {
        using var stage = new TestStage(Device.Phone375);
        var picture = Load().WaitInPlace()!;
        Directory.CreateDirectory(folder);
        System.IO.File.WriteAllBytes(Path.Combine(folder, "Lexaloo.ico"), IconFiles.ForWindows(picture));
        System.IO.File.WriteAllBytes(Path.Combine(folder, "Lexaloo.icns"), IconFiles.ForMac(picture));
        return 0;
    }
}
