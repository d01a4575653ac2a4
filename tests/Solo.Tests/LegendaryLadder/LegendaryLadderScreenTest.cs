using Lexaloo.Board;
using Lexaloo.People;
using Lexaloo.Solo;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Solo;

public sealed class LegendaryLadderScreenTest : IDisposable
{
    // Not the whole ladder fits on it.
    private readonly TestApp _app = new(
        static table =>
            table
                .AddAllBelowFeatures()
                .AddFeaturesBeside<UserViewModel>()
                .AddFeaturesBeside<GameboardViewModel>()
                .AddThemes()
                .AddStore()
                .AddLegendaryLadder(),
        device: Device.ShortPhone375
    );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void The_score_for_the_top_leads_there()
    {
        var ladder = _app.Get<LegendaryLadderManager>();
        _app.Get<LegendaryLadderUIManager>();
        _app.Clock.Advance(TimeSpan.FromDays(5));
        _app.Play();
        _app.Until(() => ladder.IsChallengeActive);
        _app.Get<DialogManager>().SpawnDialogWithData<LegendaryLadderLadderScreenViewModel>();
        _app.Run(2);
        _app.Stage.Tap(text: "Got it");
        _app.Run(2);
        _app.Stage.Press(Key.Back);
        _app.Run(1);
        _app.Stage.Press(Key.Back);
        _app.Run(1);
        var score = ladder.GetGameTargetScore(ladder.NumberOfBots - 1);
        Assert.Equal($"{score}", _app.Stage.Text("Goal/TopScore"));
        Assert.False(_app.Stage.HasText("7"));
        _app.Stage.Tap("Goal");
        _app.Run(2);
        Assert.True(_app.Stage.HasText("7"));
    }
}
