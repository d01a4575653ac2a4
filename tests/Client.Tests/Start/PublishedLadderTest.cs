using System.Text;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Solo;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>A ladder whose look was published after the game.</summary>
public sealed class PublishedLadderTest : IDisposable
{
    private readonly PublishedContent _ladder = new(
        "ladder_harvest",
        ("ladder_harvest/theme_config.json", """{ "theme_key": "ladder_harvest", "colors": { } }"""),
        ("texts/en_US/ladder_harvest", "event_name: Harvest")
    );
    private readonly TestGame _game;

    public PublishedLadderTest()
    {
        const string Rows = "packed/backend-rows.json";
        using var file = new StreamReader(TestContent.Backend.Open(Rows)!);
        var rows = JObject.Parse(file.ReadToEnd());
        var ladder = rows["LadderTheme"]![0]!;
        ladder["Id"] = "harvest";
        rows["LadderTheme"] = new JArray(ladder);
        var changed = Encoding.UTF8.GetBytes(rows.ToString());
        _game = new TestGame(
            new BackendContent(path => path == Rows ? new MemoryStream(changed) : _ladder.ForBackend.Open(path))
        );
    }

    /// <summary>The first start fetches it, and the next ones find it on the device.</summary>
    [Fact]
    public void It_is_there_at_each_start()
    {
        // This one has no pictures.
        using var log = new RecordedLog();
        for (var start = 0; start < 3; start++)
        {
            _game.Open();
            if (start == 0)
                _game.Tap("Guest");
            _game.UntilHome();
            _game.Until(static () => ModelRoot.Instance!.Get<LegendaryLadderDLCSystem>().HasTheme);
        }
        _game.Close();
    }

    public void Dispose()
    {
        _game.Dispose();
        _ladder.Delete();
    }
}
