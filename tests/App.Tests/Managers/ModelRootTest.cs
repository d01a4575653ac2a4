using Brisko.Core;
using Brisko.Schedulers;
using Lexaloo.App;

namespace Lexaloo.Tests;

public sealed class ModelRootTest : IDisposable
{
    private readonly List<string> _calls = [];
    private readonly Plenk _kit = new Plenk.Builder(new PlenkSettings("7", "7", "1")).Build(false);

    public ModelRootTest()
    {
        TestApp.NewProcess();
        LocalStorageService.Instance = new LocalStorageService(new MemoryStore());
    }

    public void Dispose()
    {
        LocalStorageService.Instance.Dispose();
        _kit.Dispose();
    }

    [Fact]
    public void Managers_are_made_ticked_and_ended_in_their_order()
    {
        var root = Root(table => table.Add(_ => new Late(_calls)).Add(_ => new Early(_calls)));
        root.MakeAll(new(Made: ["Early", "NotBuiltYet"], Ticked: ["Late", "Early"], [], Disposed: ["Early"]));
        root.Update();
        root.Dispose();

        Assert.Equal(["make Early", "make Late", "tick Late", "tick Early", "end Early", "end Late"], _calls);
        Assert.Null(ModelRoot.Instance);
    }

    [Theory]
    [InlineData("Early Late", "Early needs Late, which is made later.")]
    [InlineData("Early", "Early needs Late, which the start order doesn't name: it is made after all others.")]
    public void A_manager_that_needs_a_later_one_stops_the_start(string order, string problem)
    {
        using var root = Root(table =>
            table.Add(_ => new Late(_calls)).Add(root => new Early(_calls, root.Get<Late>()))
        );
        var fault = Assert.Throws<InvalidOperationException>(() => root.MakeAll(new(order.Split(' '), [], [], [])));
        Assert.Equal(problem, fault.Message);
        Assert.Null(ModelRoot.Instance);
    }

    [Fact]
    public void A_manager_that_failed_is_no_part_of_the_next_problem()
    {
        using var root = Root(table =>
            table.Add<Late>(_ => throw new TimeoutException()).Add(root => new Early(_calls, root.Get<Early>().Late))
        );
        Assert.Throws<TimeoutException>(root.Get<Late>);
        Assert.Equal("Early needs Early", Assert.Throws<InvalidOperationException>(root.Get<Early>).Message);
    }

    [Fact]
    public void A_circle_of_managers_is_named()
    {
        using var root = Root(table =>
            table
                .Add(root => new Early(_calls, root.Get<Late>()))
                .Add(root =>
                {
                    root.Get<Early>();
                    return new Late(_calls);
                })
        );
        var fault = Assert.Throws<InvalidOperationException>(root.Get<Early>);
        Assert.Equal("Early needs Late needs Early", fault.Message);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void A_return_from_an_advertisement_is_no_launch(bool fromAd, int launches)
    {
        using var root = Root(table => table.Add(_ => new Ads(fromAd)));
        var listener = new Heard<WarmLaunchedEvent>();
        root.HandleApplicationPause(true);
        Assert.Empty(listener.Events);
        root.HandleApplicationPause(false);
        Assert.Equal(launches, listener.Events.Count);
    }

    private ModelRoot Root(Action<ManagerTable> features)
    {
        var table = new ManagerTable();
        features(table);
        return new ModelRoot(_kit, table, new SchedulerUnsortedList(() => TimeSpan.Zero));
    }

    private abstract class Named : ITickedManager, IDisposable
    {
        private readonly List<string> _calls;

        protected Named(List<string> calls)
        {
            _calls = calls;
            Say("make");
        }

        public void Update() => Say("tick");

        public void Dispose() => Say("end");

        private void Say(string what) => _calls.Add($"{what} {GetType().Name}");
    }

    private sealed class Early(List<string> calls, Late? late = null) : Named(calls)
    {
        public Late? Late { get; } = late;
    }

    private sealed class Late(List<string> calls) : Named(calls);

    private sealed class Ads(bool shown) : IAdOnScreen
    {
        public bool WasShownJustNow => shown;
    }
}
