/*
 * Checks that the late answer to an earlier change of a flag doesn't undo a later change, by
 * holding the two answers back separately and letting the earlier one go first.
 */
using Lexaloo.Game;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

public sealed class FtueFlagManagerTest : IDisposable
{
    private readonly TestApp _app = new(static table => table.AddAllBelowFeatures());

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_late_answer_takes_nobody_back_to_what_he_has_seen_before()
    {
        var flags = _app.Get<FtueFlagManager>();
        _app.Play();
        _app.Until(() => flags.FlagDataReady.Value);
        _app.Run(1);
        var (first, others) = (new TaskCompletionSource(), new TaskCompletionSource());
        _app.Answers.Held = _ => first.Task;
        flags.SetFtueFlagData(FtueFlagType.DoziRodo, FtueFlagState.IntroSeen);
        // The first request has to go out while Held still gives it its own task; only then is
        // Held replaced for the second.
        _app.Run(1);
        _app.Answers.Held = _ => others.Task;
        flags.SetFtueFlagData(FtueFlagType.DoziRodo, FtueFlagState.FtueComplete);
        _app.Run(1);
        first.SetResult();
        _app.Run(1);
        // The answer to IntroSeen is in and the one to FtueComplete isn't, so here the later
        // choice must stand without the back end's word.
        Assert.Equal(FtueFlagState.FtueComplete, flags.GetFlagState(FtueFlagType.DoziRodo));
        others.SetResult();
        _app.Run(1);
        Assert.Equal(FtueFlagState.FtueComplete, flags.GetFlagState(FtueFlagType.DoziRodo));
    }
}
