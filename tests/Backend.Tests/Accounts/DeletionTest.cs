using System.Text;
using Brisko.Core.Net;
using Lexaloo.Backend;

namespace Lexaloo.Tests;

public sealed class DeletionTest : IDisposable
{
    private const string Talk = "2000100:2000101";
    private const string PinPath = "compliance/v1/apps/7/players/2000100/pin";

    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly string _letterFolder = Directory.CreateTempSubdirectory().FullName;
    private readonly LetterBox _letters;
    private readonly LocalBackend _backend;
    private readonly Phone _ann;
    private readonly Phone _ben;

    public DeletionTest()
    {
        _letters = new(_letterFolder, static _ => { }, TimeProvider.System);
        _backend = LocalBackend.Start(
            new BackendOptions
            {
                Content = TestContent.Backend,
                Folder = _folder,
                AddressLeft = _letters.Forget,
            }
        );
        (_ann, _ben) = (new Phone(_backend), new Phone(_backend));
    }

    [Fact]
    public async Task Of_a_deleted_player_stay_moves_without_a_name()
    {
        var (ann, ben) = (await _ann.Play(), await _ben.Play());
        await _ann.Ask(
            WebMethod.Put,
            "networkaccount/profiles",
            new { profile = new { username = "AnnaLivia", age = 18 } }
        );
        await _ann.Ask(WebMethod.Post, "conversation/message", new { id = Talk, text = "Unforgettable" });
        var (_, game) = await _ben.Ask(WebMethod.Post, "hqx/games", new { create_type = "Manual", opponent_id = ann });

        _backend.Do(call => call.Data.Run($"update accounts set email = 'ann@example.com' where id = {ann}"));
        _letters.Add(new Letter("Ann@example.com", "Hello", ""));
        _letters.Add(new Letter("ben@example.com", "Hello", ""));

        string pin = (await _ann.Ask(WebMethod.Post, PinPath)).Answer.data.pin;
        Assert.Equal(403, (await _ben.Ask(WebMethod.Post, PinPath)).Status);
        Assert.Equal(403, (await _ann.Ask(WebMethod.Get, "pages/delete?token=123456789012")).Status);
        Assert.Equal(403, (await _ben.Ask(WebMethod.Get, $"pages/data?player=2000101&token={pin}")).Status);
        var (_, data) = await _ben.Ask(WebMethod.Get, $"pages/data?player=2000100&token={pin}");
        // So she has chosen it: she may be twelve.
        Assert.Equal(("AnnaLivia", "Under 19"), ((string)data.blocks[0].detail, (string)data.blocks[4].detail));

        using var line = new Ear(_backend);
        await line.LogIn(_ann);
        var delete = $"pages/delete?token={pin}&locale=de";
        var (_, page) = await _ann.Ask(WebMethod.Get, delete);
        Assert.Equal(401, (await _ann.Ask(WebMethod.Post, delete, new { page.blocks[6].action })).Status);

        await Assert.ThrowsAnyAsync<IOException>(line.Hear);
        var (status, refusal) = await _ann.Ask(WebMethod.Get, "hqx/games");
        Assert.Equal((401, "Your account has been disabled."), (status, (string)refusal.message));
        using (var ear = new Ear(_backend))
            Assert.Contains("\"errorCode\":1100", await ear.LogIn(_ann));
        var (_, games) = await _ben.Ask(WebMethod.Get, "hqx/games");
        var other = games.games[0].users[1];
        Assert.Equal(
            ("Deleted\u00a0player", true, 99),
            ((string)other.name, (bool)other.is_deleted, (int)games.games[0].moves[0].from_x)
        );
        Assert.Equal(game.id, games.user.server_game_ids[0]);
        Assert.Empty(games.user.your_turn_server_game_ids);
        Assert.Equal(ben, (int)games.user.id);

        var files = Directory.GetFiles(_folder).Select(ReadShared).ToList();
        Assert.DoesNotContain(files, file => file.Contains("AnnaLivia") || file.Contains("Unforgettable"));
        Assert.Equal("ben@example.com", File.ReadLines(Assert.Single(Directory.GetFiles(_letterFolder))).First());
    }

    public void Dispose()
    {
        _ann.Dispose();
        _ben.Dispose();
        _backend.Dispose();
        Directory.Delete(_folder, recursive: true);
        Directory.Delete(_letterFolder, recursive: true);
    }

    private static string ReadShared(string path)
    {
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        using var reader = new StreamReader(file, Encoding.Latin1);
        return reader.ReadToEnd();
    }
}
