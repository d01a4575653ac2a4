/*
 * Runs the age gate in a TestApp whose experiment settings are written here. Start builds the app,
 * logs a session in by hand and waits for the gate's decision; Choose then taps a range and
 * confirms it. Answer puts _ranges into its reply, so a test sets that field before Start. _device
 * is handed to each new app, which makes a second Start a restart on the same device.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.People;
using Lexaloo.Ui;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;

namespace Lexaloo.Tests.AgeGate;

public sealed class AgeGateTest : IDisposable
{
    private readonly MemoryStore _device = new();
    /// <summary>
    /// Two entries are the first and last age, a single one is open upwards: ["18"] is offered as
    /// "18+".
    /// </summary>
    private string _ranges = """[["0","12"],["13","17"],["18"]]""";
    private TestApp? _app;

    private TestApp App => _app!;

    private AgeGateManager AgeGate => App.Get<AgeGateManager>();

    public void Dispose() => _app?.Dispose();

    [Fact]
    public void A_child_waits_through_a_restart_and_answers_again()
    {
        Start();
        AgeGate.ShowAgeGateDialogFlowIfNeeded();
        App.Run(1);
        App.Stage.Tap(text: "18+");
        Choose("0-12");
        // The cooldown is 86400 seconds, 24 hours; a second after the choice less than that is
        // left, hence 23h.
        Assert.StartsWith("You can answer again in 23h", App.Stage.Text("TimeLeft"));
        App.Run(10);

        Start();
        Assert.True(AgeGate.ShouldShowAgeGateDenied);
        AgeGate.ShowAgeGateDialogFlowIfNeeded();
        App.Run(1);
        App.Stage.Tap(text: "Change my age");
        App.Run(1);
        // While the cooldown runs, the dialog opens but offers no ranges.
        Assert.False(App.Stage.HasText("18+"));

        App.Skip(TimeSpan.FromDays(1));
        App.Run(2);
        App.Stage.Tap(text: "Change my age");
        App.Run(1);
        Choose("13-17");
        Assert.False(App.Get<DialogManager>().HasDialogs);
        Assert.True(AgeGate.HasPassedAgeGate.IsCompleted);
    }

    /// <summary>
    /// In the first case a reversed pair, words, three entries and null drop out; ["21",null]
    /// survives as "21+".
    /// </summary>
    [Theory]
    [InlineData("""[["18","12"],["x"],["5","y"],["21",null],["1","2","3"],null]""", "21+")]
    [InlineData("""[["13","17"],["13"]]""", "13-17 13+")]
    [InlineData("""[]""", "")]
    [InlineData("""nonsense""", "")]
    public void Only_ages_that_make_sense_are_offered(string ranges, string offered)
    {
        using var expected = new RecordedLog();
        _ranges = ranges;
        Start();
        Assert.Equal(offered, string.Join(' ', AgeGate.AvailableRanges));
        Assert.Equal(offered != "", AgeGate.ShouldShowAgeGate);
    }

    private void Start()
    {
        _app?.Dispose();
        _app = new TestApp(static table => table.AddAllBelowFeatures().AddTerms(), Answer, _device);
        // Both managers are asked for before the login event goes out.
        _ = App.Get<ExternalAssetManager>();
        _ = AgeGate;
        var session = new ServiceSession(null, new Vrid(7), Snid.Anonymous, default, null);
        session.SetPlayerId(new Pid(7));
        session.SetToken("token", DateTime.MaxValue);
        App.Kit<ServiceClientBase>().SetSession(session);
        GameEventBus.Instance.Dispatch(new UserLoggedInEvent());
        App.Wait(AgeGate.ShouldShowAgeGateAsync());
    }

    private void Choose(string range)
    {
        App.Stage.Tap(text: range);
        App.Run(0.1);
        App.Stage.Tap(text: "Continue");
        App.Run(1);
    }

    /// <summary>
    /// The ranges travel as a JSON string within the JSON, so ToString quotes and escapes them;
    /// even "nonsense" leaves the reply readable.
    /// </summary>
    private Task Answer(HttpContext http) =>
        http.Response.WriteAsync(
            $$$"""
            {"UseOptimizationServiceEXVO":true,"data":[
              {"experiment":"lxo3_age_gate_test","variant":"on","variables":{"enabled_final":"true"}},
              {"experiment":"regional_age_gate","variant":"on","variables":{
                "show":"true","cooldown":"86400","min_age":"13","ranges":{{{JsonConvert.ToString(_ranges)}}}
              }}
            ]}
            """
        );
}
