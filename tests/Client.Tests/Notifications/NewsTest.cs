using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.People;

namespace Lexaloo.Tests;

public sealed class NewsTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_card_above_the_games_leads_to_its_page_and_that_to_the_inbox()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.HasText("How you hear that it’s your turn"));
        Assert.False(_game.Stage.HasText("Why BREAD can be 9 or 18"));
        // The card may lie below others.
        var root = ModelRoot.Instance!;
        root.CommsCenterUIManager.OpenCommsCenterLink(root.CommsCenterManager.CarouselSurfacingEntries[0]);
        _game.Until(() => _game.Stage.HasText("Your turn? You’ll know"));
        _game.TapText("Open inbox");
        _game.Until(() => _game.Stage.HasText("Good to have you here"));

        root.DeepLinkManager.HandleLink("?lx_action=navigate&lx_screen=comms_screen&lx_comms_id=points");
        _game.Until(() => _game.Stage.HasText("These news are gone."));
    }
}
