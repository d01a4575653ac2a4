/*
 * Checks when experiment variants are fetched, kept and replaced, with a back end that gives one
 * fixed answer. Start builds an app on the shared device store, LogIn sets off the first fetch,
 * and Asked reads from the recorded requests how many experiments each one named. Tests steer the
 * back end through _status and move the app's clock to reach the moment when variants are stale.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.Game;

public sealed class ExvoManagerTest : IDisposable
{
    private readonly MemoryStore _device = new();
    private readonly TestApp _app;
    /// <summary>
    /// Read anew for every request, so a test can change it after the app has started.
    /// </summary>
    private int _status = 200;

    /// <summary>
    /// Field initialisers run before this, so _device exists when Start hands it over.
    /// </summary>
    public ExvoManagerTest() => _app = Start();

    /// <summary>How many experiments were asked for, each time.</summary>
    private IEnumerable<int> Asked =>
        from request in _app.BackEnd.Requests
        where request.Target.EndsWith("assignments")
        select JObject.Parse(request.Text)["assignments"]!.Count();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Shipped_variants_hold_until_others_come_and_those_outlive_a_restart()
    {
        using var expected = new RecordedLog();
        var experiments = _app.Get<ExvoManager>();
        Assert.Null(experiments.GetOptimization(ExvoOptimizations.GameboardDebug));
        LogIn(_app);
        _app.Until(() => experiments.CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        Assert.Equal([142], Asked);
        // The answer carries size as the text "20", which is read here as a number. The default of
        // 0 would show that the variable was not found.
        Assert.Equal(
            20,
            experiments.GetOptimization(ExvoOptimizations.GameboardDebug)!.GetOrDefaultVariable("size", 0)
        );

        _app.Run(seconds: 10);
        // The second app can know only what has reached the store, so it must not start earlier.
        _app.Until(() => _device.Texts.ContainsKey("ExvoManager"));
        // Shares the store but gets no login, so the 20 it finds comes from the cache, as its
        // state confirms.
        using var later = Start();
        var restarted = later.Get<ExvoManager>();
        later.Until(() => restarted.IsInitialized.Value);
        Assert.Equal(ExvoManager.State.CachedDataAvailable, restarted.CurrentState.Value);
        Assert.Equal(20, restarted.GetOptimization(ExvoOptimizations.GameboardDebug)!.GetOrDefaultVariable("size", 0));
    }

    [Fact]
    public void Nobody_waits_for_variants_that_do_not_come()
    {
        using var expected = new RecordedLog();
        // The body stays the same with a 500 and still holds the variants, so the null below shows
        // that a failed answer is not used.
        _status = 500;
        var experiments = _app.Get<ExvoManager>();
        LogIn(_app);
        // Becomes true although nothing was cached, which releases those who wait for variants.
        _app.Until(() => experiments.IsCachedDataAvailable.Value);
        Assert.Null(experiments.GetOptimization(ExvoOptimizations.GameboardDebug));
    }

    [Fact]
    public void Players_who_come_back_get_new_variants_after_a_while()
    {
        using var expected = new RecordedLog();
        var experiments = _app.Get<ExvoManager>();
        LogIn(_app);
        _app.Until(() => experiments.CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        // An answer that is still on its way would set the clock back.
        _app.Until(() => _app.Get<ConfigManager>().UpdatedFromServer.Value);
        // The answer sets the interval to 3600 seconds. After exactly one hour the variants still
        // count as fresh, and one second more makes them stale.
        _app.Skip(TimeSpan.FromHours(1));
        Assert.False(_app.Wait(experiments.FetchWarmLaunchExperiments()));
        _app.Skip(TimeSpan.FromSeconds(1));
        Assert.True(_app.Wait(experiments.FetchWarmLaunchExperiments()));
        // The refused fetch sent nothing. The one that went out named 27 experiments, against 142
        // at login.
        Assert.Equal([142, 27], Asked);
    }

    [Fact]
    public void A_new_language_brings_its_own_variants_also_after_a_login_that_came_to_nothing()
    {
        using var expected = new RecordedLog();
        var experiments = _app.Get<ExvoManager>();
        LogIn(_app);
        _app.Until(() => experiments.CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        // Sends the second request, with no login event to follow it. The change of language must
        // still bring a third.
        experiments.AskAhead();
        _app.Until(() => Asked.Count() == 2);
        GameEventBus.Instance.Dispatch(new UserLocaleChangedEvent());
        _app.Until(() => Asked.Count() == 3);
    }

    private static void LogIn(TestApp app)
    {
        var session = new ServiceSession(null, new Vrid(7), Snid.Anonymous, default, null);
        // The session is complete before the event goes out, so whoever handles the login finds
        // player and token in place.
        session.SetPlayerId(new Pid(7));
        session.SetToken("token", DateTime.MaxValue);
        app.Kit<ServiceClientBase>().SetSession(session);
        GameEventBus.Instance.Dispatch(new UserLoggedInEvent());
    }

    /// <summary>
    /// Each call gives a new app on the same _device, which is how a test plays a restart.
    /// </summary>
    private TestApp Start() =>
        new(
            static table =>
            {
                table.AddLinks();
                table.AddExperiments();
            },
            Answer,
            _device
        );

    private Task Answer(HttpContext http)
    {
        http.Response.StatusCode = _status;
        return http.Response.WriteAsync(
            """
            {"OptimizationWarmLaunchFetchStalenessInterval":3600,"UseOptimizationServiceEXVO":true,"data":[
              {"experiment":"lxo2_gameboard_debug","variant":"big","variables":{"size":"20"}},
              {"experiment":"lxo3_haptics","error":{"code":"VARIANT_NOT_FOUND","message":"none"}}
            ]}
            """
        );
    }
}
