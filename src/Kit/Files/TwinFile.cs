using Brisko.Core.QLogger;

namespace Brisko.Core.Util;

/// <summary>A small file that mustn't get lost, and its copy. Where one of them is damaged, the other takes its place.</summary>
public sealed class TwinFile(string path, bool isSecret = false)
{
    private readonly string[] _paths = [path, path + ".copy"];

    private IEnumerable<string> NamesAside =>
        Enumerable.Range(1, int.MaxValue).Select(number => $"{path}.aside-{number}");

    /// <param name="read">Gives none for what is damaged.</param>
    /// <exception cref="IOException">Another program holds it.</exception>
    public T? Read<T>(Func<byte[], T?> read)
        where T : class
    {
        foreach (var one in _paths)
        {
            if (!File.Exists(one))
                continue;
            var content = HeldFile.ReadBytes(one);
            if (read(content) is not { } value)
                continue;
            if (one != path || !Array.TrueForAll(_paths, File.Exists))
                Mend(content);
            return value;
        }
        return null;
    }

    /// <exception cref="IOException">Nothing was written.</exception>
    public void Write(byte[] content)
    {
        foreach (var one in _paths)
            WholeFile.Write(one, content, isSecret);
    }

    /// <summary>Keeps under other names what is of no use now, but may be later.</summary>
    /// <exception cref="IOException">Another program holds it.</exception>
    public void PutAside()
    {
        foreach (var one in _paths.Where(File.Exists))
            HeldFile.Move(one, NamesAside.First(static name => !File.Exists(name)));
    }

    /// <summary>What was put aside, the latest last.</summary>
    public IEnumerable<string> FindAside() => NamesAside.TakeWhile(File.Exists);

    /// <summary>What was put aside and is of use again.</summary>
    /// <exception cref="IOException">Another program holds it.</exception>
    public IEnumerable<T> ReadAside<T>(Func<byte[], T?> read)
        where T : class => FindAside().Select(name => read(HeldFile.ReadBytes(name))).OfType<T>();

    private void Mend(byte[] content)
    {
        try
        {
            Write(content);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log<TwinFile>.Warn(e, "{0} stays without its copy", path);
        }
    }
}
