namespace Lexaloo.Tests;

/// <summary>While the week of gifts is switched off, the store shows those of the month.</summary>
public sealed class SceneForGiftTest : IDisposable
{
    private readonly TestGame _game = new(
        TestContent.With(("lxo3_daily_login_v2", "enabled", "false"), ("lxo3_feature_progression", "enabled", "false"))
    );

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Whoever_has_taken_the_gift_of_the_day_gets_more_for_a_scene_then_or_later()
    {
        _game.Open(link: "?lx_action=navigate&lx_screen=store");
        _game.Tap("Guest");
        _game.Tap("LoginMonthDay_01");
        _game.Until(() => _game.Stage.HasText("Watch a video: +5 coins"));
        _game.Tap("Buttons/Continue");
        // It stands at the end.
        _game.Until(() =>
        {
            if (_game.Stage.CanTap("StorePanel/List"))
                _game.Stage.Drag("StorePanel/List", new(0, 300));
            return _game.Stage.Has("LoginScene");
        });
    }
}
