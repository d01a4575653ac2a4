using System.Text;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Lexaloo.Common.Tasks;
using Newtonsoft.Json;

namespace Lexaloo.App;

/// <summary>
/// A folder with a file for each model, and one for each part that is kept by itself. The work is done on other threads, one
/// thing after the other.
/// </summary>
public sealed class ModelFiles(string folder) : IModelStore
{
    private const string NextPlayer = ".player";
    private static readonly UTF8Encoding WithMark = new(encoderShouldEmitUTF8Identifier: true);

    private readonly string _cleared = folder + ".cleared";

    /// <summary>How often another program has kept the folder from being cleared, so that the next player got another one.</summary>
    private int _number = FindNumber(folder);
    private Task _last = Task.CompletedTask;

    private string Current => FolderOf(_number);

    /// <summary>Texts that belong together lie here until each is in its file.</summary>
    private string Together => Path.Combine(Current, "together.json");

    public Task<Dictionary<string, string>> ReadAll() =>
        Then(() =>
        {
            DeleteFormer();
            Directory.CreateDirectory(Current);
            var left = ReadTogether();
            Try(() => WriteAll(left), "What was written last isn't in its files yet");
            var texts = new Dictionary<string, string>();
            foreach (var key in StoredKeys().Union(left.Keys))
            {
                if (!left.TryGetValue(key, out var text) && File.Exists(PathOf(key)))
                    text = HeldFile.ReadText(PathOf(key));
                if (text is { Length: > 0 })
                    texts.Add(key, text);
            }
            return texts;
        });

    public bool Has(string key) => File.Exists(PathOf(key));

    public Task Write(IReadOnlyDictionary<string, string?> texts) =>
        Then(() =>
        {
            // What couldn't be written last time goes along.
            var all = ReadTogether();
            foreach (var (key, text) in texts)
                all[key] = text;
            WriteAll(all);
            return true;
        });

    public Task PutAside(string key) => Then(() => PutFileAside(key));

    public Task Clear() =>
        Then(() =>
        {
            DeleteFormer();
            // At once, so that nobody finds the half of it. Windows moves no folder in which a file is open.
            if (Directory.Exists(Current) && !Try(() => Directory.Move(Current, _cleared)))
                _number++;
            Directory.CreateDirectory(Current);
            DeleteFormer();
            return true;
        });

    public void Finish()
    {
        try
        {
            _last.GetAwaiter().GetResult();
        }
        catch (Exception e)
        {
            Log<LocalStorageService>.Error(e, "The last changes could not be stored");
        }
    }

    private Task<T> Then<T>(Func<T> work)
    {
        var next = After(_last);
        _last = next;
        return Aside.Run(() => next);

        async Task<T> After(Task last)
        {
            // Goes on on another thread.
            await last.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ForceYielding);
            return work();
        }
    }

    private string PathOf(string key) => Path.Combine(Current, key + ".db");

    private IEnumerable<string> StoredKeys() =>
        Directory
            .EnumerateFiles(Current, "*.db", SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(Current, file), null).Replace('\\', '/'));

    private void WriteAll(Dictionary<string, string?> texts)
    {
        var changed = texts.Where(entry => !IsStored(entry.Key, entry.Value)).ToDictionary();
        if (changed.Count > 1 || File.Exists(Together))
            WholeFile.Write(Together, WithMark.GetBytes(JsonConvert.SerializeObject(changed)));
        foreach (var (key, text) in changed)
            if (text is null)
                HeldFile.Delete(PathOf(key));
            else
                WholeFile.Write(PathOf(key), BytesOf(text));
        // Left there, it would undo later changes. After a failure it has what isn't in its files.
        if (File.Exists(Together))
            HeldFile.Delete(Together);
    }

    private bool IsStored(string key, string? text) =>
        File.Exists(PathOf(key))
            ? text is not null && HeldFile.ReadBytes(PathOf(key)).AsSpan().SequenceEqual(BytesOf(text))
            : text is null;

    private static byte[] BytesOf(string text) => [.. WithMark.Preamble, .. WithMark.GetBytes(text)];

    private Dictionary<string, string?> ReadTogether()
    {
        if (!File.Exists(Together))
            return [];
        var text = HeldFile.ReadText(Together);
        try
        {
            return JsonConvert.DeserializeObject<Dictionary<string, string?>>(text) ?? [];
        }
        catch (JsonException e)
        {
            Log<LocalStorageService>.Error(e, "The last changes can't be read");
            return [];
        }
    }

    private bool PutFileAside(string key)
    {
        try
        {
            if (File.Exists(PathOf(key)))
                HeldFile.Move(PathOf(key), PathOf(key) + ".damaged");
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log<LocalStorageService>.Error(e, "The stored model of {0} can't be put aside", key);
            return false;
        }
    }

    private string FolderOf(int number) => number == 0 ? folder : folder + NextPlayer + number;

    private static int FindNumber(string folder)
    {
        var (parent, name) = (Path.GetDirectoryName(Path.GetFullPath(folder))!, Path.GetFileName(folder) + NextPlayer);
        return Directory.Exists(parent)
            ? Directory
                .EnumerateDirectories(parent, name + "*")
                .Select(path => int.TryParse(Path.GetFileName(path)[name.Length..], out var number) ? number : 0)
                .DefaultIfEmpty()
                .Max()
            : 0;
    }

    /// <summary>What is still held may wait for the next start, since nobody reads it any more.</summary>
    private void DeleteFormer()
    {
        foreach (var former in Enumerable.Range(0, _number).Select(FolderOf).Append(_cleared).Where(Directory.Exists))
            Try(() => Directory.Delete(former, recursive: true));
    }

    /// <returns>Whether no other program has kept it from being done.</returns>
    private static bool Try(Action change, string otherwise = "What a former player stored is still there")
    {
        try
        {
            change();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log<LocalStorageService>.Warn(e, otherwise);
            return false;
        }
    }
}
