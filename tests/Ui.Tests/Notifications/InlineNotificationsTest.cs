/*
 * Dispatches two inline notifications and watches the stage: they appear singly and in order, the
 * first leaving by a tap and the second by time alone.
 */
using Lexaloo.Common.Events;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

public sealed class InlineNotificationsTest : ViewTest
{
    [Fact]
    public void News_comes_one_after_the_other_and_goes_with_a_tap_or_by_itself()
    {
        Stage.Show("ui/InlineNotifications");
        Stage.Run(0.1f);
        Tell("dialog_ok");
        Tell("dialog_cancel");
        Stage.Run(1);
        Assert.Equal("OK", Stage.Text("News/Message"));
        Stage.Tap("News");
        Stage.Run(1);
        Assert.Equal("Cancel", Stage.Text("News/Message"));
        // Nobody taps now, so the second has to leave within these five seconds.
        Stage.Run(5);
        Assert.False(Stage.Has("News"));
    }

    private static void Tell(string message) =>
        GameEventBus.Instance.Dispatch(
            new ShowInlineNotificationEvent(new StandardInlineNotificationConfig { MessageLocKey = message })
        );
}
