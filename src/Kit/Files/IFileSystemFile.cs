namespace Brisko.Core.Util;

public interface IFileSystemFile
{
    bool Exists(string path);

    void Delete(string path);

    /// <summary>Gives the file another name at once; there must be none with that name.</summary>
    void Move(string path, string newPath);

    void SetAttributes(string path, FileAttributes fileAttributes);

    /// <returns>The length in bytes; 0 for a file that can't be looked at.</returns>
    long Size(string path);
}
