namespace Brisko.Core.Util;

public interface IFileSystemDirectory
{
    /// <returns>The full paths of the files that lie in the directory itself.</returns>
    string[] GetFiles(string path);

    void CreateDirectory(string path);

    bool Exists(string path);

    /// <summary>The directory must be empty.</summary>
    void Delete(string path);
}
