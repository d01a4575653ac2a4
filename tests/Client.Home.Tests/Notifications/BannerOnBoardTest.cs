using Lexaloo.Common.Events;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class BannerOnBoardTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_banner_from_home_leaves_the_way_back_free_on_a_board()
    {
        _game.BeginFirstGame();
        _game.Stage.Press(Key.Back);
        _game.Until(() => _game.Stage.CanTap("GameCell"));
        GameEventBus.Instance.Dispatch(
            new ShowInlineNotificationEvent(
                new PretranslatedInlineNotificationConfig { TitleText = "Ann", AutoDismissTimeSeconds = 0 }
            )
        );
        _game.Until(() => _game.Stage.HasText("Ann"));
        _game.Tap("GameCell");
        _game.Until(() => _game.Stage.Has("Rack") && BoardPlay.IsIdle);
        Assert.True(_game.Stage.HasText("Ann"));
        Assert.True(_game.Stage.CanTap("Header/Back"));
    }
}
