/*
 * Gives the back end a ladder whose theme the shipped game doesn't know, and publishes the look
 * and the name for it separately. The bundle is cut at first, so the game has to manage without
 * it, then show the ladder's name once it arrives, and again after two more starts. WithTheme
 * changes the rows of the back end, PublishedContent brings the files.
 */
using System.Text;
using Lexaloo.Backend;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>Ladders whose look was published after the game.</summary>
public sealed class PublishedLadderTest
{
    /// <summary>It is fetched once, and the next starts find it on the device.</summary>
    [Theory]
    [InlineData("LadderTheme", "ladder_harvest")]
    [InlineData("SoloTheme", "solo_harvest")]
    public void A_ladder_shows_as_soon_as_its_look_is_there(string kind, string group)
    {
        var look = new PublishedContent(
            group,
            ($"{group}/theme_config.json", $$"""{ "theme_key": "{{group}}", "colors": { } }"""),
            ($"texts/en_US/{group}", "event_name: Harvest")
        )
        {
            IsBundleCut = true,
        };
        using var game = new TestGame(WithTheme(kind, "harvest", look.ForBackend));
        // It has neither pictures nor opponents.
        using var log = new RecordedLog();
        game.Open();
        game.Tap("Guest");
        OpenEvents();
        // While the bundle is cut, the bare key must not stand where the name belongs.
        Assert.False(game.Stage.HasText("event_name"));
        // The game keeps running and has to fetch the bundle by itself; nothing restarts it here.
        look.IsBundleCut = false;
        game.Until(() => game.Stage.HasText("Harvest"));
        for (var start = 0; start < 2; start++)
        {
            game.Open();
            OpenEvents();
            game.Until(() => game.Stage.HasText("Harvest"));
        }
        game.Close();
        look.Delete();

        void OpenEvents()
        {
            game.UntilHome();
            // The rows that came with it greet new players.
            game.CloseGreetings();
            game.Tap("EventsHomeTab");
            game.Until(() => game.Stage.HasText("EVERY DAY"));
        }
    }

    private static BackendContent WithTheme(string kind, string id, BackendContent content)
    {
        const string Rows = "packed/backend-rows.json";
        using var file = new StreamReader(TestContent.Backend.Open(Rows)!);
        var rows = JObject.Parse(file.ReadToEnd());
        // The first row of that kind serves as a pattern. With its new id it becomes the only one,
        // so the ladder on the screen can be no other.
        var theme = rows[kind]![0]!;
        theme["Id"] = id;
        rows[kind] = new JArray(theme);
        var changed = Encoding.UTF8.GetBytes(rows.ToString());
        // Each request gets a stream of its own, as one that has been read to its end would give
        // the next reader nothing.
        return new BackendContent(path => path == Rows ? new MemoryStream(changed) : content.Open(path));
    }
}
