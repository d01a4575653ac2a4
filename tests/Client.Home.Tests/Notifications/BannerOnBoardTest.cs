using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Common.Scenes;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class BannerOnBoardTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_banner_from_home_leaves_the_way_back_and_all_letters_free_on_a_board()
    {
        _game.BeginFirstGame();
        _game.Back();
        _game.Until(() => _game.Stage.CanTap("GameCell"));
        TellOfAnn();
        _game.Until(() => _game.Stage.HasText("Ann"));
        _game.Tap("GameCell");
        _game.Until(() => _game.Stage.Has("Rack") && BoardPlay.IsIdle);
        Assert.True(_game.Stage.HasText("Ann"));
        Assert.True(_game.Stage.CanTap("Header/Back"));
        // It begins at the rim of the board, below the squares.
        Assert.InRange(PlaceOf("BannerScreen/Banner").Y, PlaceOf("Frame").Y + PlaceOf("Frame").Height - 8, 1000);

        Area PlaceOf(string name)
        {
            var item = _game.Stage.Find(name);
            return RectTransformUtils.GetScreenPositionFromRect(item.Box!, item.Above<Canvas>()?.Root.Camera);
        }
    }

    [Fact]
    public void Banners_on_a_board_wait_until_its_hint_is_gone()
    {
        _game.BeginFirstGame();
        TellOfAnn();
        _game.Until(() => _game.Stage.HasText("Ann"));
        Assert.True(NuxUIManager.Show(NuxUIManager.WhileWaiting));
        _game.Until(() => !_game.Stage.HasText("Ann"));
        TellOfAnn();
        _game.Stage.Run(1);
        Assert.False(_game.Stage.HasText("Ann"));
        _game.Back();
        _game.Until(() => _game.Stage.HasText("Ann"));
    }

    private static void TellOfAnn() =>
        GameEventBus.Instance.Dispatch(
            new ShowInlineNotificationEvent(
                new PretranslatedInlineNotificationConfig { TitleText = "Ann", AutoDismissTimeSeconds = 0 }
            )
        );
}
