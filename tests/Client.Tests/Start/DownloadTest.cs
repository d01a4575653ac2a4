using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>A season that was published after the game.</summary>
public sealed class DownloadTest : IDisposable
{
    private readonly PublishedContent _season = new(
        "season",
        ("views/season/Panel.xml", """<Template size="90 40"><Picture sprite="season/leaf"/></Template>"""),
        (
            "season/leaf.svg",
            """<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><rect width="9" height="9"/></svg>"""
        )
    );
    private readonly TestGame _game;

    public DownloadTest() => _game = new TestGame(_season.ForBackend);

    [Fact]
    public void A_screen_that_only_the_back_end_has_is_fetched_when_its_route_opens()
    {
        _season.IsBundleCut = true;
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.HasText("New game"));
        var root = ModelRoot.Instance!;
        root.Get<DLCSystemCoordinator>().RegisterDLCSystem(new Season());

        var isThere = false;
        Go();
        _game.Until(() => _game.Stage.HasText("No connection"));
        Assert.False(isThere);
        _season.IsBundleCut = false;
        _game.Stage.Run(0.5f);
        _game.Stage.Tap(text: "Try again");
        _game.Until(() => isThere);
        var panel = Content.Load<SceneObject>("season/Panel");
        _game.Until(() => panel.IsDone);
        panel.Result!.Clone(null);
        _game.Until(() => _game.Stage.Describe().Contains("season/leaf"));

        // The next start has it, whether there is a connection or not.
        _season.IsBundleCut = true;
        _game.Open();
        _game.Until(() => _game.Stage.HasText("New game"));
        panel = Content.Load<SceneObject>("season/Panel");
        _game.Until(() => panel.IsDone);
        Assert.NotNull(panel.Result);

        async void Go() =>
            isThere = await root.Find<IDLCSystemCoordinator>()!
                .DoDlcCheckpoint(CheckpointLocation.Collections, null, Go);
    }

    public void Dispose()
    {
        _game.Dispose();
        _season.Delete();
    }

    private sealed class Season : DLCSystemBase
    {
        protected override string DebugName => "Season";

        protected override bool DoesCheckpointRequireCoreGroups(CheckpointContext context) =>
            context.CheckpointLocation == CheckpointLocation.Collections;

        protected override IEnumerable<string> GetCoreAssetGroupLabels() => ["season"];
    }
}
