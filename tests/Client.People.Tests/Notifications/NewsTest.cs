/*
 * Checks how news pages get from the back end's rows to cards, pages and films. The back end reads
 * its rows from a temporary file, which the constructor fills before the game is made, while all
 * other content comes from the usual place. Tests change the rows through WriteLater, which also
 * tells the back end to take them, even while the game is open.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class NewsTest : IDisposable
{
    private const string RowsFile = "packed/backend-rows.json";

    private readonly string _rows = Path.GetTempFileName();
    private readonly TestGame _game;

    public NewsTest()
    {
        Write(static _ => { });
        // The file is opened anew at each request, so a later reading finds what has been written
        // since.
        _game = new(
            new BackendContent(path => path == RowsFile ? File.OpenRead(_rows) : TestContent.Backend.Open(path))
        );
    }

    public void Dispose()
    {
        _game.Dispose();
        File.Delete(_rows);
    }

    [Fact]
    public void A_page_that_is_written_while_the_game_is_open_gets_its_card_at_once()
    {
        _game.Backend.TakeNewRows();
        // Takes away the page whose card is awaited below, so that the player starts without it.
        WriteLater(static rows => rows["NewsPage"]![0]!.Remove());
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Stage.Run(2);
        Assert.False(_game.Stage.HasText("How you hear that it’s your turn"));

        // Write starts from the packed rows each time, so changing nothing brings the removed page
        // back.
        WriteLater(static _ => { });
        _game.UntilCard(() => _game.Stage.HasText("How you hear that it’s your turn"));
    }

    [Fact]
    public void A_card_above_the_games_leads_to_its_page_and_that_to_the_inbox()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.UntilCard(() => _game.Stage.HasText("How you hear that it’s your turn"));
        // The page "points" isn't due yet on the first day, so it has no card here, and the link
        // to it below finds nothing.
        Assert.False(_game.Stage.HasText("Why BREAD can be 9 or 18"));
        var root = ModelRoot.Instance!;
        root.CommsCenterUIManager.OpenCommsCenterLink(root.CommsCenterManager.CarouselSurfacingEntries[0]);
        _game.Until(() => _game.Stage.HasText("Your turn? You’ll know"));
        _game.TapText("Open inbox");
        _game.Until(() => _game.Stage.HasText("Good to have you here"));

        root.DeepLinkManager.HandleLink("?lx_action=navigate&lx_screen=comms_screen&lx_comms_id=points");
        _game.Until(() => _game.Stage.HasText("This news is gone."));
    }

    [Fact]
    public void A_film_on_a_page_is_seen_to_its_end()
    {
        _game.Backend.TakeNewRows();
        // Day 0 makes the page due on the player's first day, so the test needn't wait for it.
        WriteLater(static rows => rows["NewsPage"]!.First(static page => (string?)page["Id"] == "points")["Day"] = 0);
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        // The page begins with the player's first day, which may be a moment old.
        _game.Until(static () =>
            ModelRoot.Instance!.CommsCenterManager.AllEntries.Any(static page => page.FeatureId == "points")
        );
        ModelRoot.Instance!.DeepLinkManager.HandleLink("?lx_action=navigate&lx_screen=comms_screen&lx_comms_id=points");
        _game.Until(() => _game.Stage.HasText("Where points come from"));
        var film = _game.Stage.Find("NewsFilm").Below<VideoPlayerControllerViewModel>().Single();
        _game.Until(() => film.IsPlaying);
        // One second more than the film's length, so that its end is surely passed.
        _game.Stage.Run(film.VideoPlayer.Film!.Seconds + 1);
        Assert.True(film.IsVideoCompleted);
    }

    [Fact]
    public void Each_film_is_there_in_all_languages()
    {
        using var text = new StreamReader(TestContent.Backend.Open(RowsFile)!);
        var films = JObject
            .Parse(text.ReadToEnd())
            .SelectTokens("$..Modules[?(@.moduleType == 'CommsVideoModule')].source");
        // Without this an empty search would skip the loops and the test would pass without
        // looking at a film.
        Assert.NotEmpty(films);
        foreach (var film in films)
        foreach (var language in new[] { "", "_de", "_es", "_fr", "_it", "_pt" })
            Assert.NotNull(TestContent.Backend.Open($"{film}{language}.webp"));
    }

    /// <summary>
    /// Sets the file's time one minute past the former one. Two writes in quick succession could
    /// otherwise carry the same time and not be told apart by it.
    /// </summary>
    private void WriteLater(Action<JObject> change)
    {
        var written = File.GetLastWriteTimeUtc(_rows);
        Write(change);
        File.SetLastWriteTimeUtc(_rows, written.AddMinutes(1));
        _game.Backend.TakeNewRows();
    }

    /// <summary>
    /// Applies the change to a fresh copy of the packed rows, so changes don't add up from one call
    /// to the next.
    /// </summary>
    private void Write(Action<JObject> change)
    {
        using var text = new StreamReader(TestContent.Backend.Open(RowsFile)!);
        var rows = JObject.Parse(text.ReadToEnd());
        change(rows);
        File.WriteAllText(_rows, $"{rows}");
    }
}
