/*
 * Gives a test its own directory, in which Open makes named file systems; disposing of it deletes
 * everything inside.
 */
using Brisko.DLC;
using Quondle.DLC;

namespace Lexaloo.Tests.Services.Downloads;

public sealed class TempFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("downloads").FullName;

    public StandardFileSystem Open(string name) =>
        new(System.IO.Path.Combine(Path, name), allowCreatingFolders: true, QuondleDLCInitHelper.GetFreeDiskSpace);

    public void Dispose() => Directory.Delete(Path, recursive: true);
}
