/*
 * Implements IFileSystem on the real disk by passing calls on to System.IO, whose exceptions reach
 * the caller except for those that Size catches. The nested classes write System.IO in full,
 * because File and Directory alone would mean the outer class's properties.
 */
namespace Brisko.Core.Util;

public sealed class FileSystem : IFileSystem
{
    public IFileSystemDirectory Directory { get; } = new FileSystemDirectory();

    public IFileSystemFile File { get; } = new FileSystemFile();

    public IFileStreamWrapper FileStream(string path, FileMode mode, FileAccess access, FileShare share) =>
        new FileStreamInSystem(path, mode, access, share);

    private sealed class FileSystemDirectory : IFileSystemDirectory
    {
        /// <summary>
        /// A relative path is made full first, since GetFiles returns names that begin with the
        /// path it was given.
        /// </summary>
        public string[] GetFiles(string path) => System.IO.Directory.GetFiles(Path.GetFullPath(path));

        public void CreateDirectory(string path) => System.IO.Directory.CreateDirectory(path);

        public bool Exists(string path) => System.IO.Directory.Exists(path);

        public void Delete(string path) => System.IO.Directory.Delete(path);
    }

    private sealed class FileSystemFile : IFileSystemFile
    {
        public bool Exists(string path) => System.IO.File.Exists(path);

        public void Delete(string path) => System.IO.File.Delete(path);

        public void Move(string path, string newPath) => System.IO.File.Move(path, newPath);

        public void SetAttributes(string path, FileAttributes fileAttributes) =>
            System.IO.File.SetAttributes(path, fileAttributes);

        public long Size(string path)
        {
            try
            {
                // For a missing file it is Length that throws, a FileNotFoundException, which is
                // an IOException; the result is then 0, the same as for an empty file.
                return new FileInfo(path).Length;
            }
            catch (Exception e)
                when (e is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
            {
                return 0;
            }
        }
    }

    private sealed class FileStreamInSystem(string path, FileMode mode, FileAccess access, FileShare share)
        : IFileStreamWrapper
    {
        /// <summary>
        /// Opens the file at once, so a failure comes out of the FileStream call.
        /// </summary>
        private readonly FileStream _fileStream = new(path, mode, access, share);

        public Stream Stream => _fileStream;

        public void Flush(bool toDisk) => _fileStream.Flush(toDisk);

        public void Dispose() => _fileStream.Dispose();
    }
}
