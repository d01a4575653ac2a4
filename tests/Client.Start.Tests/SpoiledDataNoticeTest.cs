using Lexaloo.Backend;

namespace Lexaloo.Tests;

public sealed class SpoiledDataNoticeTest : IDisposable
{
    private const string Title = "Your games can’t be read";

    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly TestGame _game = new();

    public void Dispose()
    {
        _game.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Whoever_finds_his_games_gone_reads_once_why_and_where_they_lie()
    {
        using var expected = new RecordedLog();
        File.WriteAllText(Path.Combine(_folder, LocalBackend.DataName), "spoiled");
        using var backend = LocalBackend.Start(
            new BackendOptions
            {
                Folder = _folder,
                Content = TestContent.Backend,
                Clock = _game.Clock,
            }
        );
        (_game.Address, _game.BackendFolder) = (backend.Address, _folder);
        _game.Open();
        _game.Until(() => _game.Stage.HasText(Title));
        var file = Directory.GetFiles(_folder, "*.spoiled-*").Single();
        Assert.Contains(file, _game.Stage.Text("StandardDialog/Body"), StringComparison.Ordinal);
        _game.Tap("StandardDialog/Primary");
        _game.Until(() => !_game.Stage.HasText(Title));

        _game.Open();
        _game.Until(() => _game.Stage.Has("Guest"));
        _game.Settle();
        Assert.False(_game.Stage.HasText(Title));
    }

    [Theory]
    [InlineData("account.json")]
    [InlineData("secret.key")]
    public void Whoever_is_no_longer_known_reads_once_why_and_where_the_file_lies(string name)
    {
        const string title = "The game doesn’t recognise you";
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Close();
        foreach (var file in Directory.GetFiles(_game.Folder, name + "*"))
            File.WriteAllBytes(file, new byte[new FileInfo(file).Length]);

        using var expected = new RecordedLog();
        _game.Open();
        _game.Until(() => _game.Stage.HasText(title));
        var aside = _game.Stage.Text("StandardDialog/Body").Split(' ')[^1];
        Assert.StartsWith(Path.Combine(_game.Folder, name), aside, StringComparison.Ordinal);
        Assert.True(File.Exists(aside));
        _game.Stage.TakeErrors();
        _game.Tap("StandardDialog/Primary");
        _game.Until(() => !_game.Stage.HasText(title));

        _game.Open();
        _game.Until(() => _game.Stage.Has("Guest"));
        _game.Settle();
        Assert.False(_game.Stage.HasText(title));
    }
}
