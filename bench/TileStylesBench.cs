/*
 * Times how tile styles are listed, changed and moved on a drawn stage, and how long unlocking an
 * item of a collection takes. For the styles, Begin sets up a sample that is drawn in each frame,
 * and Print repeats a measurement and shows the median and a slow value. The measurements on the
 * Tide sample build on each other, as its tiles are moved between them. TimeUnlocking needs no
 * such sample: it runs a TestApp with a backend and fills the wallet there first.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Client.Gallery;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Tests;
using Lexaloo.Ui;

namespace Lexaloo.Bench;

/// <summary>Tile styles at 1080 x 1920, seven moving tiles, and how soon something of a collection is unlocked.</summary>
internal static class TileStylesBench
{
    private static readonly int Times = Measure.Times(31);
    private static readonly int Frames = Measure.Times(2000);

    public static void Run()
    {
        // The inner using ends first, so the screen is disposed before the sample whose stage it
        // draws.
        using (var sample = Begin(out var screen, "ProfileSamples/TileStyles"))
        using (screen)
            Print("list of all opened", () =>
            {
                var dialogs = ModelRoot.Instance!.DialogManager;
                // Closes the list of the round before and lets things settle outside the timing,
                // so that each round opens it anew.
                dialogs.ForceCloseAllDialogs();
                sample.Settle();
                return Measure.Once(() =>
                {
                    var list = dialogs.SpawnDialogWithData<CustomTilesProfileViewModel>()!;
                    while (!list.WhenLoadComplete.IsCompleted)
                        sample.Stage.Frame();
                    sample.Stage.Frame();
                });
            });

        using (var sample = Begin(out var screen, "BoardSamples/OakAndHoney"))
        using (screen)
            Print("a change redraws the board", () => Change(sample));

        using (var sample = Begin(out var screen, "BoardSamples/Tide"))
        using (screen)
        {
            Print("a change beside moving tiles", () => Change(sample));
            ModelRoot.Instance!.GameboardManager.GameboardState!.ShuffleOrRecallTiles();
            sample.Settle();
            Print("a frame with seven moving tiles", () => Measure.Once(() => sample.Stage.Frame()), Frames);
        }
        TimeUnlocking();
    }

    /// <summary>The opponent takes another style.</summary>
    private static double Change(SampleStage sample)
    {
        var game = (GameModel)ModelRoot.Instance!.GameboardManager.GameSimulation!.Game;
        // Switches between two styles, so that each call brings a real change. Any style but oak
        // turns into oak.
        game.OpponentTileset = game.OpponentTileset == "tileset_oak" ? "tileset_moon" : "tileset_oak";
        return Measure.Once(() =>
        {
            GameEventBus.Instance.Dispatch(TileStyleChangedEvent.Instance);
            sample.Stage.Frame();
        });
    }

    private static void TimeUnlocking()
    {
        using var app = new TestApp(static table =>
            table.AddProfilesAndBelow().AddStore().AddGoals().AddThemes().AddCollections()
        );
        _ = app.Get<ExternalAssetManager>();
        var collections = app.Get<CollectionsManager>();
        _ = app.Get<CollectionsUIManager>();
        app.Play();
        app.Until(() => collections.ActiveCollections.Any());
        var collection = collections.ActiveCollections.First();
        var player = app.Get<UserManager>().CurrentUserId;
        app.Backend.Do(call =>
        {
            // The wait below expects exactly 140 from these 14 gifts, ten each, so the two numbers
            // change together.
            for (var i = 0; i < 14; i++)
                call.Feature<Wallet>().Give(call, player, "season_tokens_10", $"gift {i}");
        });
        // The gifts went straight into the backend, so the client has to fetch the inventory to
        // learn of them.
        _ = app.Get<EconomyManager>().FetchCurrentUserInventory();
        app.Until(() => collections.GetCoinBalance(collection) == 140);
        var times = new List<double>();
        // Without its last item the collection is never completed here, so each round sees an
        // ordinary unlocking.
        foreach (var item in collection.Items.SkipLast(1))
        {
            app.Get<DialogManager>().SpawnDialogWithData<CollectionItemDialogViewModel>(item);
            app.Run(1);
            times.Add(
                Measure.Once(() =>
                {
                    app.Stage.Tap("CollectionItemDialog/Screen/Panel/Unlock");
                    app.Until(() => app.Stage.HasText("It’s yours!"));
                })
            );
            app.Run(1);
            // Puts the message away, so that the next round doesn't find the text of this one.
            app.Stage.Tap("CollectionUnlocked/Screen/Panel/Later");
            app.Run(1);
        }
        Measure.PrintMedian("collections: from the tap to what is unlocked", times);
    }

    private static SampleStage Begin(out DrawnScreen screen, string address)
    {
        var sample = new SampleStage(DrawnScreen.Device, null);
        // A lambda can't capture an out parameter, so the handler uses this local.
        var drawn = screen = new DrawnScreen(sample.Stage.Stage);
        sample.Stage.Stage.Drawing += () => drawn.Draw();
        sample.Show(address);
        return sample;
    }

    private static void Print(string what, Func<double> measure, int? times = null)
    {
        // Without a count of its own a measurement runs Times times; the frames pass Frames, as
        // one of them is short.
        double[] all = [.. Enumerable.Range(0, times ?? Times).Select(_ => measure())];
        Measure.PrintMedian($"styles: {what}", all);
        Measure.PrintShare($"styles: {what}, the slowest but 1 in 20", all, 0.95);
    }
}
