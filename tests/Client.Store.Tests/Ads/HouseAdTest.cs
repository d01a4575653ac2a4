using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class HouseAdTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static ModelRoot Root => ModelRoot.Instance!;

    [Fact]
    public void Each_card_leads_to_what_it_shows()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();

        foreach (var ad in TestContent.Backend.Rows<HouseAd>().Where(static ad => ad.Picture is not null))
        {
            Assert.NotNull(Lightbox.Content.Load<Lightbox.Sprite>(ad.Picture!).WaitInPlace());
            var before = Root.NavigationManager.CurrentRoute.Value;
            var following = Root.DeepLinkManager.HandleLink(ad.Link);
            _game.Until(() => following.IsCompleted && Root.NavigationManager.CurrentRoute.Value != before);
            _game.Stage.Run(0.5f);
        }
    }

    [Fact]
    public void An_ad_covers_the_game_until_it_is_followed()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var before = Root.NavigationManager.CurrentRoute.Value;
        _game.Until(() => Root.AdsManager.IsDravSdkInitialized.Value);
        var ad = Root.AdsManager.DravManager.InterstitialAds["gallery"];

        ad.Show("test");
        _game.TapText("Have a look");

        _game.Until(() => Root.NavigationManager.CurrentRoute.Value != before);
        Assert.False(_game.Stage.HasText("Have a look"));
    }

    public void Dispose() => _game.Dispose();
}
