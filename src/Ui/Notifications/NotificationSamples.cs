/*
 * Puts one banner on GameEventBus for trying out how it looks. The short wait lets a subscriber be
 * there first, and 60 seconds leave time to look at the banner or tap it away.
 */
using Brisko.Core.Tasks;
using Lexaloo.App;
using Lexaloo.Common.Events;

namespace Lexaloo.Ui;

internal static class NotificationSamples
{
    [Sample]
    public static async Task News(ModelRoot root)
    {
        // What shows it comes with the first frame.
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.1));
        GameEventBus.Instance.Dispatch(
            new ShowInlineNotificationEvent(
                new StandardInlineNotificationConfig
                {
                    MessageLocKey = "irvo_inline_account_updated_errors",
                    Icon = AssetRef.Of("icons/check-circle"),
                    AutoDismissTimeSeconds = 60,
                }
            )
        );
    }
}
