/*
 * Hinders the back end or the device from saving and checks that the player is told, is told again
 * after putting the notice away, and no longer sees it once saving works. The back end runs in
 * this process on a folder of the test's own, so the test can fill its database or move the folder
 * away. FillBackend and FillDevice return the empty folder that is in the way; deleting it ends
 * the trouble.
 */
using Lexaloo.Backend;

namespace Lexaloo.Tests;

public sealed class SavingNoticeTest : IDisposable
{
    private const string Notice = "The game can’t save: it has no access to its folder, or the disk is full.";

    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly LocalBackend _backend;
    private readonly TestGame _game = new();

    public SavingNoticeTest()
    {
        // It runs on the game's clock, so both agree on the time. The game needs address and port
        // before it is opened.
        _backend = LocalBackend.Start(
            new BackendOptions
            {
                Folder = _folder,
                Content = TestContent.Backend,
                Clock = _game.Clock,
            }
        );
        (_game.Address, _game.LinePort) = (_backend.Address, _backend.LinePort);
    }

    /// <summary>
    /// The game goes first as it talks to the back end, and the folder last as the back end uses
    /// it.
    /// </summary>
    public void Dispose()
    {
        _game.Dispose();
        _backend.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Players_hear_that_nothing_is_saved_until_it_is(bool isBackend)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        _game.Settle();
        using var expected = new RecordedLog();
        // Only after the game has settled, so that the start itself can still save.
        var hindrance = isBackend ? FillBackend() : FillDevice();
        _game.Until(() => _game.Stage.HasText(Notice));

        // Whoever puts it away is reminded.
        _game.Until(() => _game.Stage.CanTap("BannerScreen/Place/Banner"));
        _game.Stage.Tap("BannerScreen/Place/Banner");
        _game.Until(() => !_game.Stage.HasText(Notice));
        _game.Until(() => _game.Stage.HasText(Notice));

        Directory.Delete(hindrance);
        _game.Until(() => !_game.Stage.HasText(Notice));
        _game.Close();
    }

    [Fact]
    public void Players_hear_that_the_data_are_gone_until_they_are_back()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "There nobody can move a folder that is in use.");
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        _game.Settle();
        var elsewhere = _folder + "-elsewhere";
        // On these systems files that are open stay usable after the move, so the notice can't
        // depend on a failed write to one of them.
        Directory.Move(_folder, elsewhere);
        _game.Until(() => _game.Stage.HasText(Notice));

        Directory.Move(elsewhere, _folder);
        _game.Until(() => !_game.Stage.HasText(Notice));
    }

    [Fact]
    public void No_hint_covers_what_is_said_about_saving()
    {
        const string hint = "Spell your first word";
        _game.GuidesNewPlayers = true;
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("StartGameOpponent_02");
        _game.Settle();
        // Between the dialog and the tap on Play, so that the board opens when saving already
        // fails.
        var hindrance = FillBackend();
        _game.Tap("StartGameDialog/Play");
        _game.Until(() => BoardPlay.IsIdle && _game.Stage.HasText(Notice));
        // Gives the hint time to appear, were it to come in spite of the notice.
        _game.Stage.Run(5);
        Assert.Equal((true, false), (_game.Stage.HasText(Notice), _game.Stage.HasText(hint)));
        Assert.True(_game.Stage.CanTap("Header/Back"));

        Directory.Delete(hindrance);
        // The hint was only held back: it comes when the notice goes.
        _game.Until(() => _game.Stage.HasText(hint));
    }

    /// <returns>What has to go before it saves again.</returns>
    private string FillBackend()
    {
        var hindrance = Directory.CreateDirectory(Path.Combine(_folder, "room")).FullName;
        Assert.Throws<DatabaseException>(() =>
            _backend.Do(call =>
            {
                // SQLite doesn't go below the present size, so 1 means that the database can't
                // grow by a single page. The table with 10,000,000 bytes then has no room, and the
                // call throws.
                call.Data.Number($"pragma max_page_count = 1");
                call.Data.Run($"create table filler as select zeroblob(10000000)");
            })
        );
        // Lifts the limit again, so that deleting the folder is all it takes to save.
        _backend.Do(call => call.Data.Number($"pragma max_page_count = 1000000"));
        return hindrance;
    }

    private string FillDevice()
    {
        // Throws unless there is exactly one such folder, so the game must have been opened
        // before.
        var models = Directory.GetDirectories(_game.Folder, "localstorage", SearchOption.AllDirectories).Single();
        // A folder with the name of the file that the game wants to write makes that write fail.
        var hindrance = Path.Combine(models, "together.json.new");
        _game.Until(() => TryMake(hindrance));
        return hindrance;
    }

    /// <summary>Not while the game writes there.</summary>
    private static bool TryMake(string folder)
    {
        // If the game's own file has that name just now, creating the folder throws an
        // IOException; the caller then tries again at a later frame.
        try
        {
            Directory.CreateDirectory(folder);
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }
}
