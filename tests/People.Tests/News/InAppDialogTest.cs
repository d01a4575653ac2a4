using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.News;

public sealed class InAppDialogTest : IDisposable
{
    private readonly TestApp _app = new(table => table.AddAllBelowFeatures().AddFeaturesBeside<InAppDialogUIManager>());

    private PopupConfig Popup => Assert.Single(_app.Get<InAppDialogUIManager>().Popups);

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Who_leaves_his_present_in_the_inbox_is_told_of_it_once_on_the_next_day()
    {
        _ = new SceneObject("DialogRoot", box: false);
        _ = _app.Get<InAppDialogUIManager>();
        _app.Play();
        var experiments = _app.Get<ExvoManager>();
        _app.Until(() => experiments.CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        Assert.False(_app.Wait(Popup.ShouldShow()));
        _app.Clock.Advance(TimeSpan.FromHours(25));
        Assert.True(_app.Wait(Popup.ShouldShow()));
        Assert.True(Popup.Show());
        _app.Until(() => _app.Stage.HasText("A present is waiting"));
        Assert.False(_app.Wait(Popup.ShouldShow()));
    }
}
