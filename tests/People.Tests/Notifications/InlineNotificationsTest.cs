using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Notifications;

public sealed class InlineNotificationsTest : IDisposable
{
    private readonly TestApp _app = new(table =>
        table.AddAllBelowFeatures().AddBoard().AddFeaturesBeside<InlineNotificationUIManager>()
    );

    public InlineNotificationsTest()
    {
        _ = _app.Get<InlineNotificationUIManager>();
        _app.Stage.Show("people/InlineNotifications");
        _app.Run(0.1);
    }

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Banners_come_one_after_the_other_and_go_by_a_touch_or_by_themselves()
    {
        foreach (var message in (string[])["dialog_ok", "dialog_cancel", "game_play"])
            Tell(new() { MessageLocKey = message });
        _app.Run(1);
        Assert.True(_app.Stage.HasText("OK"));

        _app.Stage.Tap("Banner");
        _app.Run(1);
        Assert.True(_app.Stage.HasText("Cancel"));

        _app.Stage.Drag("Banner", new(0, 60));
        _app.Run(1);
        Assert.True(_app.Stage.HasText("Play"));
        _app.Run(3.5);
        Assert.True(_app.Stage.HasText("Play"));
        _app.Run(1);
        Assert.False(_app.Stage.Has("Banner"));
    }

    [Fact]
    public void The_button_does_its_work_once()
    {
        var taps = 0;
        Tell(
            new PretranslatedInlineNotificationConfig
            {
                TitleText = "Ann",
                CtaText = "Look",
                AutoDismissTimeSeconds = 0,
                ClickHandler = () => taps++,
            }
        );
        _app.Run(20);
        Assert.True(_app.Stage.HasText("Ann"));
        _app.Stage.DoubleTap("Action");
        _app.Run(1);
        Assert.Equal((1, false), (taps, _app.Stage.Has("Banner")));
    }

    [Fact]
    public void They_wait_until_the_own_move_has_been_shown_or_the_player_leaves_it()
    {
        Move(GameboardUIState.Idle, GameboardUIState.AnimatingMove);
        Tell(new() { MessageLocKey = "dialog_ok" });
        Assert.False(_app.Stage.Has("Banner"));
        Move(GameboardUIState.AnimatingMove, GameboardUIState.Idle);
        Assert.True(_app.Stage.Has("Banner"));
    }

    [Fact]
    public void Who_has_switched_them_off_sees_only_what_becomes_of_the_account()
    {
        _app.Get<SettingsManager>().SetSettingEnabled(SettingsListItem.InlineNotifs, false);
        Tell(new() { MessageLocKey = "dialog_ok" });
        Assert.False(_app.Stage.Has("Banner"));
        Tell(new() { MessageLocKey = "dialog_ok", FeatureKey = InlineNotificationFeatureKey.IrvoPostAuth });
        Assert.True(_app.Stage.Has("Banner"));
    }

    [Fact]
    public void What_waited_for_one_player_is_nothing_for_the_next()
    {
        Tell(new() { MessageLocKey = "dialog_ok" });
        Tell(new() { MessageLocKey = "dialog_cancel" });
        GameEventBus.Instance.Dispatch(new UserLoggedOutEvent());
        _app.Run(1);
        Assert.False(_app.Stage.Has("Banner"));
    }

    private static void Tell(StandardInlineNotificationConfig config) =>
        GameEventBus.Instance.Dispatch(new ShowInlineNotificationEvent(config));

    private static void Move(GameboardUIState from, GameboardUIState to) =>
        GameEventBus.Instance.Dispatch(new GameboardUIStateChangedEvent(from, to));
}
