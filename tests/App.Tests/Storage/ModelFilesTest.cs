using Lexaloo.App;

namespace Lexaloo.Tests;

public sealed class ModelFilesTest : IDisposable
{
    /// <summary>KILLS in the environment asks for more than a test run has time for.</summary>
    private static readonly int Kills = int.Parse(Environment.GetEnvironmentVariable("KILLS") ?? "4");

    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly ModelFiles _files;

    public ModelFilesTest() => _files = new ModelFiles(Models);

    private string Models => Path.Combine(_folder, "localstorage");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task A_killed_app_loses_nothing_that_was_safe_and_keeps_together_what_belongs_together()
    {
        for (var kill = 1; kill <= Kills; kill++)
        {
            var safe = SavingProcess.KillAfter(saves: kill % 7 + 1, Models);
            var texts = await _files.ReadAll();
            var number = Assert.Single(SavingProcess.Keys.Select(key => int.Parse(texts[key])).Distinct());
            Assert.InRange(number, safe, safe + 1);
        }
    }

    [Fact]
    public async Task What_was_put_aside_or_cleared_is_gone_and_the_rest_stays()
    {
        await _files.Write(new Dictionary<string, string?> { ["MovesManager"] = "Zoë", ["AdsManager"] = "{}" });
        Assert.Equal([0xEF, 0xBB, 0xBF, (byte)'Z'], File.ReadAllBytes(Path.Combine(Models, "MovesManager.db"))[..4]);

        await _files.PutAside("AdsManager");
        Assert.Equal(new Dictionary<string, string> { ["MovesManager"] = "Zoë" }, await _files.ReadAll());
        Assert.Equal("{}", File.ReadAllText(Path.Combine(Models, "AdsManager.db.damaged")));

        await _files.Clear();
        Assert.Empty(await _files.ReadAll());
        Assert.Equal([Models], Directory.GetFileSystemEntries(_folder));
    }

    [Fact]
    public async Task Nothing_of_who_has_left_comes_back_though_another_program_holds_it()
    {
        for (var player = 1; player <= 3; player++)
        {
            await _files.Write(new Dictionary<string, string?> { ["ChatManager"] = "secret", [$"Of{player}"] = "{}" });
            // What only Windows minds, and what is in the way everywhere.
            var held = Directory.GetFiles(_folder, $"Of{player}.db", SearchOption.AllDirectories).Single();
            using var reader = new FileStream(held, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            File.WriteAllText(Models + ".cleared", "");
            await _files.Clear();
            Assert.Empty(await new ModelFiles(Models).ReadAll());
        }
        await _files.Write(new Dictionary<string, string?> { ["ChatManager"] = "new" });
        Assert.Equal(
            new Dictionary<string, string> { ["ChatManager"] = "new" },
            await new ModelFiles(Models).ReadAll()
        );
        Assert.Single(Directory.GetDirectories(_folder));
    }

    [Fact]
    public async Task Parts_come_and_go_by_themselves()
    {
        await _files.Write(new Dictionary<string, string?> { ["GamesManager/1"] = "a", ["GamesManager/-2"] = "b" });
        await _files.Write(new Dictionary<string, string?> { ["GamesManager/1"] = null, ["GamesManager/3"] = "c" });
        Assert.Equal(
            new Dictionary<string, string> { ["GamesManager/-2"] = "b", ["GamesManager/3"] = "c" },
            await _files.ReadAll()
        );
    }

    [Fact]
    public async Task What_is_written_together_stays_together_while_one_file_cant_be_written()
    {
        await _files.Write(Both("old", "old"));
        // Where the new file begins, something else is in the way.
        var obstacle = Directory.CreateDirectory(Path.Combine(Models, "MovesManager.db.new"));
        await Assert.ThrowsAnyAsync<Exception>(() => _files.Write(Both("new", "new")));
        Assert.Equal(Both("new", "new"), await ReadAfterKill());

        await Assert.ThrowsAnyAsync<Exception>(() =>
            _files.Write(new Dictionary<string, string?> { ["AdsManager"] = "newer" })
        );
        Assert.Equal(Both("newer", "new"), await ReadAfterKill());

        obstacle.Delete();
        Assert.Equal(Both("newer", "new"), await ReadAfterKill());
        await _files.Write(new Dictionary<string, string?> { ["AdsManager"] = "newest" });
        Assert.Equal(Both("newest", "new"), await ReadAfterKill());
    }

    [Fact]
    public async Task A_write_that_fails_undoes_nothing_later()
    {
        // Where the file should be, something else is in the way.
        var obstacle = Directory.CreateDirectory(Path.Combine(Models, "MovesManager.db", "full")).Parent!;
        var both = new Dictionary<string, string?> { ["AdsManager"] = "old", ["MovesManager"] = "old" };
        await Assert.ThrowsAnyAsync<Exception>(() => _files.Write(both));
        obstacle.Delete(recursive: true);
        await _files.Write(new Dictionary<string, string?> { ["AdsManager"] = "new" });
        Assert.Equal("new", (await new ModelFiles(Models).ReadAll())["AdsManager"]);
    }

    private static Dictionary<string, string?> Both(string ads, string moves) =>
        new() { ["AdsManager"] = ads, ["MovesManager"] = moves };

    private async Task<Dictionary<string, string?>> ReadAfterKill() =>
        (await new ModelFiles(Models).ReadAll()).ToDictionary(
            static text => text.Key,
            static text => (string?)text.Value
        );
}
