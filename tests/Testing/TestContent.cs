using System.Text;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>The rows and texts of this checkout, packed once for all tests of a run.</summary>
public sealed class TestContent : IShippedFiles
{
    private static readonly Lazy<TestContent> Packed = new(static () => new TestContent());

    /// <summary>Set for a process that shows home in its other layout: "true" for the second, "false" for the first.</summary>
    public const string SecondLayoutVariable = "LEXALOO_SECOND_LAYOUT";

    private readonly Dictionary<string, byte[]> _files = new ContentPacker(
        Path.Combine(Repository.Root, "assets")
    ).MakeFiles();

    private TestContent()
    {
        if (Environment.GetEnvironmentVariable(SecondLayoutVariable) is not { Length: > 0 } isSecond)
            return;
        var experiments = JObject.Parse(Encoding.UTF8.GetString(_files[ShippedFiles.Experiments]));
        experiments["lxo3_ira_homescreen"]!["variables"]!["enabled"] = isSecond;
        _files[ShippedFiles.Experiments] = Encoding.UTF8.GetBytes(experiments.ToString());
    }

    /// <summary>As the game is published.</summary>
    public static AppInfo App { get; } =
        AppInfo.Read(File.ReadAllText(Path.Combine(Repository.Root, "assets", AppInfo.File)));

    public static IShippedFiles Files => Packed.Value;

    /// <summary>The same for the back end, with the words and alphabets that the build has made.</summary>
    public static BackendContent Backend { get; } =
        new(static path =>
        {
            const string packed = "packed/";
            if (path.StartsWith(packed, StringComparison.Ordinal))
                return Files.Open(path[packed.Length..]);
            string[] folders = ["assets", "artifacts/content"];
            var files = folders.Select(folder => Path.Combine(Repository.Root, folder, path));
            return files.FirstOrDefault(File.Exists) is { } file ? File.OpenRead(file) : null;
        });

    /// <summary>The same with other values of experiments, by the names of these and of the variables.</summary>
    public static BackendContent With(params (string Experiment, string Variable, string Value)[] changes)
    {
        using var text = new StreamReader(Files.Open(ShippedFiles.Experiments)!);
        var experiments = JObject.Parse(text.ReadToEnd());
        foreach (var (experiment, variable, value) in changes)
            experiments[experiment]!["variables"]![variable] = value;
        var changed = Encoding.UTF8.GetBytes(experiments.ToString());
        return new(path =>
            path == $"packed/{ShippedFiles.Experiments}" ? new MemoryStream(changed) : Backend.Open(path)
        );
    }

    /// <summary>The same with another value of a setting, which clients get from the back end.</summary>
    public static BackendContent WithSetting(string id, string value)
    {
        using var rows = new MemoryStream();
        new ProtoDatabaseSerializer(RecordTypes.All).Serialize(
            rows,
            Backend
                .Settings.Where(setting => setting.Key != id)
                .Append(new(id, value))
                .Select(static setting => new ProtoSetting { Id = setting.Key, StringValue = setting.Value })
        );
        var changed = rows.ToArray();
        return new(path => path == $"packed/{ShippedFiles.Database}" ? new MemoryStream(changed) : Backend.Open(path));
    }

    /// <summary>The same with another value in the first row of a kind that only the back end reads.</summary>
    public static BackendContent WithRow(string kind, string property, JToken value)
    {
        const string path = $"packed/{ShippedFiles.BackendRows}";
        using var text = new StreamReader(Backend.Open(path)!);
        var rows = JObject.Parse(text.ReadToEnd());
        rows[kind]![0]![property] = value;
        var changed = Encoding.UTF8.GetBytes(rows.ToString());
        return new(asked => asked == path ? new MemoryStream(changed) : Backend.Open(asked));
    }

    /// <summary>New players have the word search of the day from the first one on.</summary>
    public static BackendContent DailyWordSearch => With(("lxo3_word_search_puzzle", "new_player_puzzles", "0"));

    /// <summary>Whoever has no club waits a day for the next puzzle.</summary>
    public static BackendContent PuzzleWait =>
        With(("lxo3_guilds_daily_puzzles", "nonclub_available_interval_days", "1"));

    public static ProtoDatabase NewDatabase()
    {
        var database = ProtoDatabaseProvider.CreateProtoDatabase();
        database.LoadShipped(Files);
        return database;
    }

    /// <summary>With these rows alone.</summary>
    public static ProtoDatabase DatabaseOf(params ProtoData[] rows)
    {
        var database = ProtoDatabaseProvider.CreateProtoDatabase();
        database.Add(rows);
        return database;
    }

    public Stream? Open(string path) => _files.TryGetValue(path, out var file) ? new MemoryStream(file) : null;

    public IEnumerable<string> List(string folder) =>
        _files.Keys.Where(path => path.StartsWith($"{folder}/", StringComparison.Ordinal));
}
