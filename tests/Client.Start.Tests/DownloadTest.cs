/*
 * Runs a real game against a back end whose published season a test can cut off, hide or bring
 * back, and checks what the device fetches, keeps and replaces. A test flips a switch on the
 * content, opens or wakes the game, and polls with Until while the game goes on. The two nested
 * systems at the end tie the label "season" to the game: Season makes a route wait for it, Theme
 * takes it in the background. Reopening the game in the same folder shows what has stayed on the
 * device.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>A season that was published after the game.</summary>
public sealed class DownloadTest : IDisposable
{
    /// <summary>
    /// The parts lean on each other: the panel names the sprite season/leaf, and the tests look for
    /// the title colour #00FF00 and the text "Harvest". Change a name or value here and the
    /// assertions below must follow.
    /// </summary>
    private readonly PublishedContent _season = new(
        "season",
        ("views/season/Panel.xml", """<Template size="90 40"><Picture sprite="season/leaf"/></Template>"""),
        (
            "season/leaf.svg",
            """<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><rect width="9" height="9"/></svg>"""
        ),
        ("season/theme_config.json", """{ "theme_key": "season", "colors": { "title": "#00FF00" } }"""),
        ("texts/en_US/season", "title: Harvest")
    );
    private readonly TestGame _game;

    public DownloadTest() => _game = new TestGame(_season.ForBackend);

    [Fact]
    public void A_screen_that_only_the_back_end_has_is_fetched_when_its_route_opens()
    {
        // Cut before the first start, so that nothing of the season can already be on the device
        // when the route asks for it.
        _season.IsBundleCut = true;
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var root = ModelRoot.Instance!;
        root.Get<DLCSystemCoordinator>().RegisterDLCSystem(new Season());

        var isThere = false;
        // Go returns at its first unfinished await, and isThere gets its value later, while Until
        // lets the game run. Go also hands itself over as the callback, so that the checkpoint can
        // be tried anew from the message.
        Go();
        _game.Until(() => _game.Stage.HasText("No connection"));
        Assert.False(isThere);
        _season.IsBundleCut = false;
        _game.TapText("Try again");
        _game.Until(() => isThere);
        var panel = Content.Load<SceneObject>("season/Panel");
        _game.Until(() => panel.IsDone);
        // Loading the panel does not show that its picture can be had. A copy has to stand on the
        // stage before the sprite's name turns up in the description.
        panel.Result!.Clone(null);
        _game.Until(() => _game.Stage.Describe().Contains("season/leaf"));

        // The next start has it, whether there is a connection or not.
        _season.IsBundleCut = true;
        // With the bundle still cut, the panel can come from nowhere but the device.
        _game.Open();
        _game.UntilHome();
        panel = Content.Load<SceneObject>("season/Panel");
        _game.Until(() => panel.IsDone);
        Assert.NotNull(panel.Result);

        async void Go() =>
            isThere = await root.Find<DLCUICoordinator>()!.DoDlcCheckpoint(CheckpointLocation.Achievements, null, Go);
    }

    [Fact]
    public void A_season_that_is_published_while_the_game_runs_shows_its_colours_and_texts()
    {
        _season.IsMissing = true;
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var root = ModelRoot.Instance!;
        root.RegisterThemedSystem(new Theme(root.ThemedAssetService)).BackgroundRefreshBatch();
        _game.Stage.Run(1);
        Assert.Null(ColorOfTitle());

        // What can't be had at one return to the game is there at the next.
        (_season.IsMissing, _season.IsBundleCut) = (false, true);
        // The log is opened before the event, so that the message of the failed batch can't be
        // missed.
        using (var log = new RecordedLog())
        {
            GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());
            // The failure has to be over before the cut is lifted. Otherwise the first attempt
            // might still succeed, and nothing would be shown about the second.
            _game.Until(() => log.Texts.Any(static text => text.StartsWith("Batch FAILED", StringComparison.Ordinal)));
        }
        _season.IsBundleCut = false;
        // The back end isn’t asked more often.
        _game.Sleep(TimeSpan.FromHours(5));
        GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());
        _game.Until(() => ColorOfTitle() == Color.Parse("#00FF00"));
        // There is no waiting here: once the colour has arrived, the texts must be there as well.
        Assert.Equal("Harvest", LocUtils.Packages!.Translator.T("season", "title"));

        Color? ColorOfTitle() =>
            root.ThemedAssetService.GetThemeConfig(ThemedFeature.SeasonalTakeover)?.GetColor("title");
    }

    [Fact]
    public void A_bundle_that_was_damaged_on_the_device_is_fetched_again()
    {
        _game.Open();
        _game.Tap("Guest");
        Load();
        _game.Close();
        var bundle = Assert.Single(Directory.GetFiles(_game.Folder, "*.bundle*", SearchOption.AllDirectories));
        // As many zeros as there were bytes: the length stays right, so the damage can't be
        // noticed by the size of the file.
        File.WriteAllBytes(bundle, new byte[new FileInfo(bundle).Length]);
        Directory.Delete(Path.Combine(_game.Folder, "Bundles"), recursive: true);

        _game.Open();
        Load();

        // Serves both starts. The first call brings the bundle to the device, the second has to
        // reach the same panel although the file was overwritten in between.
        void Load()
        {
            _game.UntilHome();
            var root = ModelRoot.Instance!;
            var season = root.RegisterThemedSystem(new Theme(root.ThemedAssetService));
            season.BackgroundRefreshBatch();
            _game.Until(season.IsReady);
            var panel = Content.Load<SceneObject>("season/Panel");
            _game.Until(() => panel.IsDone);
            Assert.NotNull(panel.Result);
        }
    }

    [Fact]
    public void Rows_that_were_damaged_on_the_device_are_fetched_again()
    {
        using (var log = new RecordedLog())
        {
            _game.Open();
            _game.Tap("Guest");
            // The next start takes them.
            _game.Until(() => log.Texts.Any(static text => text.StartsWith("Adopted", StringComparison.Ordinal)));
        }
        // The rows adopted in the first start are in use from this one on, so the file that is
        // damaged below is one the game really reads.
        _game.Open();
        _game.Until(HasPublishedRows);
        _game.Close();
        var rows = Assert.Single(Directory.GetFiles(_game.Folder, "*.protodb", SearchOption.AllDirectories));
        File.WriteAllBytes(rows, new byte[new FileInfo(rows).Length]);

        _game.Open();
        _game.UntilHome();
        _game.Until(HasPublishedRows);
    }

    [Fact]
    public void Content_with_which_the_game_did_not_start_three_times_is_forgotten()
    {
        using var log = new RecordedLog();
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => log.Texts.Any(static text => text.StartsWith("Adopted", StringComparison.Ordinal)));
        _game.Close();
        // Sets the count of failed starts to 3 by hand, as the four bytes of an int, instead of
        // letting the game crash three times.
        File.WriteAllBytes(Path.Combine(_game.Folder, "DLC", "crashCount.bin"), BitConverter.GetBytes(3));
        // With the season gone from the back end, rows that were found later could only be old
        // ones from the device.
        _season.IsMissing = true;
        // The second round shows that the content stays forgotten, and does not come back once the
        // first start has dealt with the count.
        for (var start = 0; start < 2; start++)
        {
            _game.Open();
            _game.UntilHome();
            Assert.False(HasPublishedRows());
        }
    }

    [Fact]
    public void The_next_start_begins_with_what_came_last_wherever_the_player_goes_until_then()
    {
        var later = new PublishedContent("later");
        var published = _season;
        // The lambda reads the variable at each request, so assigning another content to it
        // changes what the back end publishes while the game runs.
        using var game = new TestGame(new BackendContent(path => published.ForBackend.Open(path)));
        game.Open();
        game.Tap("Guest");
        AwaitAdoption();
        game.Open();
        game.UntilHome();
        published = later;
        // The back end isn’t asked more often.
        game.Sleep(TimeSpan.FromHours(5));
        GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());
        var newest = AwaitAdoption();
        using (var log = new RecordedLog())
        {
            // Passing a checkpoint between the adoption and the next start must not change which
            // content that start takes.
            ModelRoot.Instance!.NavigationManager.NavigateTo(NavigationRoute.RewardsPass);
            game.Until(() => log.Texts.Any(static text => text.Contains($"{CheckpointLocation.RewardsPass} has")));
        }
        game.Open();
        game.UntilHome();
        // The log line of the adoption ends with the hash of the manifest, which is how the
        // content in use is matched with the one that came last.
        Assert.EndsWith(ModelRoot.Instance!.Get<DLCSystemCoordinator>().ManifestHash, newest);
        game.Close();
        later.Delete();

        string AwaitAdoption()
        {
            using var log = new RecordedLog();
            string? adoption = null;
            game.Until(() =>
                (adoption = log.Texts.FirstOrDefault(static text => text.StartsWith("Adopted"))) is not null
            );
            return adoption!;
        }
    }

    /// <summary>
    /// Without a running game the whole chain yields null and the answer is false, so this can be
    /// polled while the game is still starting.
    /// </summary>
    private static bool HasPublishedRows() =>
        ModelRoot.Instance?.Plenk.Get<IProtoDatabase>().GetSetting(PublishedContent.Setting) is not null;

    /// <summary>
    /// The game goes first, as it may still read from the content that is deleted after it.
    /// </summary>
    public void Dispose()
    {
        _game.Dispose();
        _season.Delete();
    }

    /// <summary>
    /// No checkpoint waits for this system, so its content comes by the background refresh and not
    /// by opening a route.
    /// </summary>
    private sealed class Theme(ThemedAssetService themes) : EventDLCSystemBase(themes)
    {
        public override ThemedFeature Feature => ThemedFeature.SeasonalTakeover;

        protected override string DebugName => "Theme";

        /// <summary>
        /// Has to equal the theme_key in the published theme_config.json.
        /// </summary>
        public override string? GetThemeKey(string? context) => "season";

        protected override bool DoesCheckpointRequireCoreGroups(CheckpointContext context) => false;

        protected override IEnumerable<string> GetCoreAssetGroupLabels() => ["season"];
    }

    private sealed class Season : DLCSystemBase
    {
        protected override string DebugName => "Season";

        /// <summary>
        /// Achievements is the one place that waits for the season, which is why the first test
        /// opens that checkpoint.
        /// </summary>
        protected override bool DoesCheckpointRequireCoreGroups(CheckpointContext context) =>
            context.CheckpointLocation == CheckpointLocation.Achievements;

        protected override IEnumerable<string> GetCoreAssetGroupLabels() => ["season"];
    }
}
