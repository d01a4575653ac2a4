using System.Text.Encodings.Web;
using System.Text.Json;

namespace Lightbox;

/// <summary>
/// Whole numbers and texts that outlive the process, in one file. A save writes a new file and renames it, so a kill at
/// any moment leaves either the old or the new values. Without a file nothing outlives it.
/// </summary>
public sealed class Preferences
{
    private static readonly JsonWriterOptions Readable = new()
    {
        Indented = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    private readonly string[] _files;
    private readonly Lock _lock = new();
    private readonly SortedDictionary<string, object> _values = new(StringComparer.Ordinal);
    private bool _changed;

    /// <param name="isKeptTwice">For what mustn't get lost: where the file is damaged, its copy takes its place.</param>
    /// <exception cref="IOException">Another program holds the file, which is no reason to begin without it.</exception>
    public Preferences(string? file = null, bool isKeptTwice = false)
    {
        _files =
            file is null ? []
            : isKeptTwice ? [file, file + ".copy"]
            : [file];
        foreach (var one in _files.Where(File.Exists))
        {
            Spoiled = Load(one);
            if (Spoiled is not null)
                continue;
            // The next save writes what is missing.
            _changed = !Array.TrueForAll(_files, File.Exists);
            break;
        }
    }

    public static Preferences Current => Stage.Current.Host.Preferences;

    /// <summary>Where the former values lie, if they couldn't be read and all begins anew.</summary>
    public string? Spoiled { get; }

    /// <summary>What is missing, or was stored as a text, gives the default.</summary>
    public int GetInt(string key, int missing = 0) => Get(key) is int value ? value : missing;

    /// <summary>What is missing, or was stored as a number, gives the default.</summary>
    public string GetText(string key, string missing = "") => Get(key) as string ?? missing;

    public void SetInt(string key, int value) => Set(key, value);

    public void SetText(string key, string value) => Set(key, value);

    public bool Has(string key) => Get(key) is not null;

    public void Delete(string key)
    {
        lock (_lock)
            _changed |= _values.Remove(key);
    }

    /// <summary>Says whether everything is on the disk now; a failure is logged, and the next save tries again.</summary>
    public bool Save()
    {
        lock (_lock)
        {
            if (!_changed || _files.Length == 0)
                return true;
            try
            {
                foreach (var file in _files)
                    Write(file);
                _changed = false;
                return true;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                HostLog.Error($"The preferences were not saved to {_files[0]}: {error.Message}");
                return false;
            }
        }
    }

    private object? Get(string key)
    {
        lock (_lock)
            return _values.GetValueOrDefault(key);
    }

    private void Set(string key, object value)
    {
        lock (_lock)
        {
            _changed |= !_values.TryGetValue(key, out var old) || !old.Equals(value);
            _values[key] = value;
        }
    }

    private void Write(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        var fresh = file + ".new";
        using (var stream = File.Create(fresh))
        {
            Write(stream);
            stream.Flush(flushToDisk: true);
        }
        Patiently(() =>
        {
            File.Move(fresh, file, overwrite: true);
            return true;
        });
    }

    private void Write(Stream stream)
    {
        using var json = new Utf8JsonWriter(stream, Readable);
        json.WriteStartObject();
        foreach (var (key, value) in _values)
        {
            if (value is int number)
                json.WriteNumber(key, number);
            else
                json.WriteString(key, (string)value);
        }
        json.WriteEndObject();
    }

    /// <returns>None when it can be read, else where it lies now.</returns>
    private string? Load(string file)
    {
        var content = Patiently(() => File.ReadAllBytes(file));
        try
        {
            using var json = JsonDocument.Parse(content);
            foreach (var entry in json.RootElement.EnumerateObject())
            {
                if (Read(entry.Value) is { } value)
                    _values[entry.Name] = value;
                else
                    HostLog.Warning($"The preference {entry.Name} can't be read and begins anew.");
            }
            return null;
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            _values.Clear();
            HostLog.Error($"The preferences in {file} can't be read and start anew: {error.Message}");
            return PutAside(file);
        }
    }

    // On Windows a virus scanner or a backup holds a file for a moment. What can't be read is no reason to lose it.
    private static T Patiently<T>(Func<T> use)
    {
        using var pause = new ManualResetEventSlim();
        for (var tries = 0; ; tries++)
        {
            try
            {
                return use();
            }
            catch (Exception error) when (tries < 100 && IsHeld(error))
            {
                pause.Wait(TimeSpan.FromMilliseconds(50));
            }
        }
    }

    private static bool IsHeld(Exception error) =>
        error is IOException { HResult: 11 or 35 or unchecked((int)0x80070020) or unchecked((int)0x80070021) }
        || OperatingSystem.IsWindows() && error is UnauthorizedAccessException;

    private static object? Read(JsonElement value)
    {
        try
        {
            return value.ValueKind == JsonValueKind.Number ? value.GetInt32() : value.GetString();
        }
        catch (Exception error) when (error is FormatException or InvalidOperationException)
        {
            return null;
        }
    }

    private static string PutAside(string file)
    {
        var aside = Enumerable
            .Range(1, int.MaxValue)
            .Select(number => $"{file}.broken-{number}")
            .First(static name => !File.Exists(name));
        try
        {
            File.Move(file, aside);
            return aside;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            HostLog.Error($"{file} can't be put aside: {error.Message}");
            return file;
        }
    }
}
