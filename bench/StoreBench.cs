/*
 * Times what a new guest's wallet and store cost, in the client and then in the backend. Run logs
 * in, waits for coins and store sections, and measures an inventory event, the opening of the
 * panel, its scrolling and one purchase. After that it starts a local backend of its own and times
 * gifts there. The client's part moves only through Frame, and Wait runs frames until a task is
 * done.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Client.Gallery;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Bench;

/// <summary>The wallet and the store of a new player.</summary>
internal static class StoreBench
{
    private static readonly int Frames = Measure.Times(2000);

    public static void Run()
    {
        var clock = new ManualClock();
        using var stage = new Stage(clock, new Host(new Device("Bench", 375, 812, 160)));
        using var app = new SampleApp();
        var root = ModelRoot.Instance!;
        var (economy, store) = (root.EconomyManager, root.StoreUIManager);
        Wait(LogIn(root));
        // The balance and the sections arrive some frames after the login, and the cases below
        // need both.
        while (economy.CoinBalance == 0 || store.GetSectionsInOrder().Count < 3)
            Frame();

        var told = Wait(new EconomyService(root.Plenk.Get<IQSRService>()).FetchCurrentUserInventory()).ResponseValue!;
        // The same inventory is sent each time, so from the second time on nothing in it is new.
        Measure.Case("store: an inventory without news", () =>
            GameEventBus.Instance.Dispatch(new InventoryUpdatedHubletEvent(told))
        );
        var tab = root.Plenk.Get<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("StoreHomeTab");
        var template = Content.Load<SceneObject>("store/StorePanel").WaitInPlace()!;
        var screen = DesignScreen.Make();
        Measure.Case("store: opened", () => Open().Destroy());

        var list = Open().Find("List")!.Get<LiteScrollRect>()!;
        var times = new double[Frames];
        for (var i = 0; i < Frames; i++)
        {
            // Every 100 frames the list gets the other target: 0 at frame 0, 1 at frame 100, 0
            // again at frame 200.
            if (i % 100 == 0)
                list.MoveTo(i / 100 % 2);
            times[i] = Measure.Once(Frame);
        }
        Measure.PrintSlowest("store: a frame while it scrolls, the slowest but 1 in 100", times);

        var helper = economy.GetPackageModel("lxo3_word_finder_1");
        // Timed once only, because a purchase changes the wallet it is paid from. The time
        // includes the frames that Wait runs.
        var time = Measure.Once(() => Wait(economy.PurchasePackage(helper)));
        Measure.Print("store: a helper bought for coins", time, 0);

        using var backend = LocalBackend.Start(new BackendOptions { Content = BackendContent.In(ContentFolders.All) });
        // Counts on through all repetitions, so that no two gifts carry the same source.
        var source = 0;
        backend.Do(static call =>
        {
            call.Data.Run($"insert into accounts (id, created) values (1100, 0)");
            call.Data.Run($"insert into players values (1100, 'Ann', 0, 0, '', '')");
        });
        Measure.Case("store: a package given 100 times in one transaction", () => backend.Do(call =>
            {
                for (var i = 0; i < 100; i++)
                    call.Feature<Wallet>().Give(call, new(1100), "lxo3_offer_weekend", $"gift {source++}");
            }));

        SceneObject Open()
        {
            var panel = template.Clone(screen);
            panel.Get<StoreSectionContainerViewModel>()!.Initialize(tab);
            Frame();
            return panel;
        }

        T Wait<T>(Task<T> task)
        {
            // Blocking here would stop the frames that the task may be waiting for.
            while (!task.IsCompleted)
                Frame();
            return task.GetAwaiter().GetResult();
        }

        void Frame()
        {
            clock.Advance(1 / 60.0);
            stage.RunFrame();
        }
    }

    private static async Task<bool> LogIn(ModelRoot root)
    {
        await root.StoreUIManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        return (await root.LoginManager.LoginAsGuest()).IsSuccessful;
    }
}
