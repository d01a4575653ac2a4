namespace Lexaloo.App;

/// <summary>The files that come with the game and were made of rows and texts.</summary>
public interface IShippedFiles
{
    /// <summary>None when there is no such file.</summary>
    Stream? Open(string path);

    /// <summary>The paths of the files in a folder.</summary>
    IEnumerable<string> List(string folder);
}
