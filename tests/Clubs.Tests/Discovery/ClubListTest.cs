using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Clubs;

public sealed class ClubListTest : IDisposable
{
    private const string Failed = "The clubs couldn’t be loaded. Is there a connection?";

    private readonly TestApp _app = new(static table => table.AddAllBelowFeatures().AddClubs());

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_list_that_could_not_be_fetched_comes_with_the_connection()
    {
        _ = new SceneObject("DialogRoot", box: false);
        _ = _app.Get<ExternalAssetManager>();
        _ = _app.Get<GuildsUIManager>();
        _app.Connection.NextCut = static url => url.Contains("/recommendation/") ? Cut.BeforeRequest : Cut.None;
        _app.Play();
        _app.Until(() => _app.Get<GuildsManager>().IsMembershipKnown.Value);
        PanelScreen.Show(Content.Load<SceneObject>("clubs/ClubList").WaitInPlace()!);
        _app.Run(0.1);
        GameEventBus.Instance.Dispatch(GuildsScreenReachedEvent.Instance);
        _app.Until(() => _app.Stage.HasText(Failed));

        _app.Connection.NextCut = static _ => Cut.None;
        _app.IsOnline.Value = false;
        _app.IsOnline.Value = true;
        _app.Until(() => _app.Stage.HasText("Word Foxes"));
        Assert.False(_app.Stage.HasText(Failed));
    }
}
