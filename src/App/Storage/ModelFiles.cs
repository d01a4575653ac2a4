using System.Text;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Newtonsoft.Json;

namespace Lexaloo.App;

/// <summary>A folder with a file for each model, and one for each part that is kept by itself. The work is done on other threads, one thing after the other.</summary>
public sealed class ModelFiles(string folder) : IModelStore
{
    private static readonly UTF8Encoding WithMark = new(encoderShouldEmitUTF8Identifier: true);

    /// <summary>Texts that belong together lie here until each is in its file.</summary>
    private readonly string _together = Path.Combine(folder, "together.json");
    private readonly string _cleared = folder + ".cleared";

    private Task _last = Task.CompletedTask;

    public Task<Dictionary<string, string>> ReadAll() =>
        Then(() =>
        {
            DeleteCleared();
            Directory.CreateDirectory(folder);
            FinishKilledWrite();
            var texts = new Dictionary<string, string>();
            foreach (var key in StoredKeys())
            {
                if (File.Exists(PathOf(key)) && HeldFile.ReadText(PathOf(key)) is { Length: > 0 } text)
                    texts.Add(key, text);
            }
            return texts;
        });

    public bool Has(string key) => File.Exists(PathOf(key));

    public Task Write(IReadOnlyDictionary<string, string?> texts) =>
        Then(() =>
        {
            var changed = texts.Where(entry => !IsStored(entry.Key, entry.Value)).ToDictionary();
            if (changed.Count < 2)
                return WriteEach(changed);
            WholeFile.Write(_together, WithMark.GetBytes(JsonConvert.SerializeObject(changed)));
            try
            {
                return WriteEach(changed);
            }
            finally
            {
                // Left there, it would undo later changes.
                HeldFile.Delete(_together);
            }
        });

    public Task PutAside(string key) => Then(() => PutFileAside(key));

    public Task Clear() =>
        Then(() =>
        {
            DeleteCleared();
            // At once, so that nobody finds the half of it.
            if (Directory.Exists(folder))
                Directory.Move(folder, _cleared);
            Directory.CreateDirectory(folder);
            DeleteCleared();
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
        var next = _last.ContinueWith(
            _ => work(),
            CancellationToken.None,
            TaskContinuationOptions.DenyChildAttach,
            TaskScheduler.Default
        );
        _last = next;
        return next;
    }

    private string PathOf(string key) => Path.Combine(folder, key + ".db");

    private IEnumerable<string> StoredKeys() =>
        Directory
            .EnumerateFiles(folder, "*.db", SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'));

    private bool WriteEach(IReadOnlyDictionary<string, string?> texts)
    {
        foreach (var (key, text) in texts)
            if (text is null)
                HeldFile.Delete(PathOf(key));
            else
                WholeFile.Write(PathOf(key), BytesOf(text));
        return true;
    }

    private bool IsStored(string key, string? text) =>
        File.Exists(PathOf(key))
            ? text is not null && HeldFile.ReadBytes(PathOf(key)).AsSpan().SequenceEqual(BytesOf(text))
            : text is null;

    private static byte[] BytesOf(string text) => [.. WithMark.Preamble, .. WithMark.GetBytes(text)];

    private void FinishKilledWrite()
    {
        if (!File.Exists(_together))
            return;
        var text = HeldFile.ReadText(_together);
        try
        {
            WriteEach(JsonConvert.DeserializeObject<Dictionary<string, string?>>(text) ?? []);
        }
        catch (JsonException e)
        {
            Log<LocalStorageService>.Error(e, "The last changes can't be read");
        }
        HeldFile.Delete(_together);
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

    private void DeleteCleared()
    {
        if (Directory.Exists(_cleared))
            Directory.Delete(_cleared, recursive: true);
    }
}
