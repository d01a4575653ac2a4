using Brisko.Core.QLogger;

namespace Lexaloo.Backend;

/// <summary>Opens what was kept, and brings its tables up to what the features need.</summary>
internal static class DataFile
{
    private const int NoDatabase = 26;
    private const int Corrupt = 11;
    private const int PageLength = 4096;
    private const string LogEnding = "-wal";
    private const string MarkEnding = "-in-order";
    private const string ReadingEnding = "-reading";

    /// <exception cref="InvalidDataException">The file is of a newer build.</exception>
    public static Database Open(string? file, IReadOnlyList<IBackendFeature> features)
    {
        try
        {
            if (file != null && IsCut(file))
                throw new DatabaseException("A part of the file is missing.", NoDatabase);
            return OpenSound(file, features);
        }
        catch (DatabaseException e) when (file != null && IsDamage(e))
        {
            PutAside(file!, e);
            return OpenSound(file, features);
        }
    }

    /// <summary>
    /// Notes how the file lies there after its back end has ended. While nobody touches it, the next one needn't look through
    /// years of games.
    /// </summary>
    public static void LeaveInOrder(string file)
    {
        try
        {
            File.WriteAllText(file + MarkEnding, StateOf(file));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log<Database>.Warn("The data file will be looked through again: {0}", e.Message);
        }
    }

    /// <summary>Whether a back end looks through what it has kept, or changes it, before it answers.</summary>
    public static bool IsBeingRead(string file) => File.Exists(file + ReadingEnding);

    /// <summary>Whether the file itself is the reason.</summary>
    public static bool IsDamage(DatabaseException failure) => failure.Code is NoDatabase or Corrupt;

    private static bool IsAsLeft(string file)
    {
        var mark = file + MarkEnding;
        var isAsLeft = File.Exists(mark) && File.ReadAllText(mark) == StateOf(file);
        File.Delete(mark);
        return isAsLeft;
    }

    private static string StateOf(string file) =>
        string.Join(
            ' ',
            new[] { file, file + LogEnding }
                .Select(static name => new FileInfo(name))
                .Select(static info => info.Exists ? $"{info.Length} {info.LastWriteTimeUtc.Ticks}" : "none")
        );

    /// <summary>
    /// SQLite reads what is missing of a page as zeros. A file without any page it takes for a new one, and deletes its log
    /// with all that it holds.
    /// </summary>
    private static bool IsCut(string file)
    {
        var hasLog = new FileInfo(file + LogEnding) is { Exists: true, Length: > 0 };
        return new FileInfo(file) is { Exists: true, Length: var length }
            && (hasLog ? length == 0 : length % PageLength != 0);
    }

    private static Database OpenSound(string? file, IReadOnlyList<IBackendFeature> features)
    {
        var isInOrder = file == null || !File.Exists(file) || IsAsLeft(file);
        var data = new Database(file);
        try
        {
            // After years both may take long, and clients say so meanwhile.
            using var mark = file == null ? null : File.Create(file + ReadingEnding, 1, FileOptions.DeleteOnClose);
            if (!isInOrder)
                LookThrough(data);
            data.InTransaction(() => Grow(data, features), _ => true);
            return data;
        }
        catch
        {
            data.Dispose();
            throw;
        }
    }

    private static void LookThrough(Database data)
    {
        if (data.Text($"pragma quick_check(1)") is { } problem and not "ok")
            throw new DatabaseException(problem, Corrupt);
    }

    private static bool Grow(Database data, IReadOnlyList<IBackendFeature> features)
    {
        data.Script("create table if not exists steps (feature text primary key, done integer not null) without rowid");
        var known = features.ToDictionary(
            static feature => feature.GetType().Name,
            static feature => feature.Schema.Count
        );
        var taken = data.All($"select feature, done from steps", static row => (row.GetString(0), row.GetInt32(1)))
            .ToDictionary();
        foreach (var (name, done) in taken)
            if (done > known.GetValueOrDefault(name))
                throw new InvalidDataException($"A newer build has written the data file: {name} has {done} steps.");
        foreach (var feature in features)
        {
            var name = feature.GetType().Name;
            var done = taken.GetValueOrDefault(name);
            if (done == known[name])
                continue;
            foreach (var step in feature.Schema.Skip(done))
                data.Script(step);
            data.Run($"insert or replace into steps values ({name}, {known[name]})");
        }
        return true;
    }

    /// <returns>The latest one that was put aside.</returns>
    public static string? FindSpoiled(string file) => NamesAside(file).TakeWhile(File.Exists).LastOrDefault();

    private static IEnumerable<string> NamesAside(string file) =>
        Enumerable.Range(1, int.MaxValue).Select(number => $"{file}.spoiled-{number}");

    private static void PutAside(string file, Exception why)
    {
        var free = NamesAside(file).First(Free);
        foreach (var ending in new[] { "", LogEnding, "-shm" })
            if (File.Exists(file + ending))
                File.Move(file + ending, free + ending);
        Log<Database>.Error(why, "The data file is spoiled. It was put aside as {0}, and a new one begins.", free);

        static bool Free(string name) => !File.Exists(name);
    }
}
