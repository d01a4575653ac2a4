using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests.Game;

public sealed class AnalyticsManagerTest : IDisposable
{
    private readonly SilentTrackService _told = new();
    private readonly TestApp _app;

    public AnalyticsManagerTest() =>
        _app = new TestApp(
            table =>
            {
                table.AddLinks();
                table.AddExperiments();
                table.Add(root => new AnalyticsManager(_told, root.ExvoManager, static () => new Pid(7)));
            },
            static http =>
                http.Response.WriteAsync(
                    """
                    {"UseOptimizationServiceEXVO":true,"data":[{"experiment":"lxo3_taxonomy_sampling","variant":"a",
                      "variables":{"counters":"[\"clubs\",\"flows:chat\",\"flows:board:open\",\"store:\"]"}}]}
                    """
                )
        );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void An_experiment_says_what_is_not_worth_telling()
    {
        var analytics = _app.Get<AnalyticsManager>();
        analytics.LogCounterEvent("clubs");
        Assert.Single(_told.Counts);

        var session = new ServiceSession(null, new Vrid(7), Snid.Anonymous, default, null);
        session.SetPlayerId(new Pid(7));
        session.SetToken("token", DateTime.MaxValue);
        _app.Kit<ServiceClientBase>().SetSession(session);
        GameEventBus.Instance.Dispatch(new UserLoggedInEvent());
        _app.Until(() => _app.Get<ExvoManager>().CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        _told.Events.Clear();

        (string Counter, string? Kingdom, string? Phylum)[] all =
        [
            ("clubs", "a", "b"),
            ("flows", "chat", "open"),
            ("flows", "board", "open"),
            ("flows", "board", "close"),
            ("flows", null, null),
            ("store", null, "a"),
            ("store", "a", null),
        ];
        foreach (var (counter, kingdom, phylum) in all)
            analytics.LogCounterEvent(counter, kingdom: kingdom, phylum: phylum);
        analytics.LogAssociateEvent("clubs");
        analytics.LogEvent("count.clubs", "clubs");
        analytics.LogEvent("count.flows", "flows");
        Assert.Equal(
            ["flows board close", "flows  ", "store a ", "clubs  "],
            _told.Counts.Select(one => $"{one.Name} {one.Taxonomy.Kingdom} {one.Taxonomy.Phylum}")
        );
        Assert.Equal(("count.flows", 7L), (_told.Events[^1].EventName, _told.Events[^1].Data["userID"]));
    }
}
