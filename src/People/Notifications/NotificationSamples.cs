using Brisko.Core.Tasks;

namespace Lexaloo.People;

internal static class NotificationSamples
{
    [Sample]
    public static Task YourTurn(ModelRoot root) =>
        Show(
            new()
            {
                TitleLocKey = "inline_notification_game_invite_title",
                TitleReplacements = new Dictionary<string, object?> { ["opponent"] = "Émile" },
                MessageLocKey = "inline_notification_your_move_word_message",
                MessageReplacements = new Dictionary<string, object?> { ["word"] = "ZÈBRE" },
                CtaTextLocKey = "inline_notification_game_invite_cta",
                User = new UserModel(new HqxId(1002), new UserFlavor()) { Name = "Émile" },
            }
        );

    [Sample]
    public static Task News(ModelRoot root) =>
        Show(new() { MessageLocKey = "irvo_inline_account_updated_errors", Icon = AssetRef.Of("icons/check-circle") });

    [Sample]
    public static Task ClubNews(ModelRoot root) =>
        Show(
            new()
            {
                MessageLocKey = "guilds_officer_promotion_inline_message",
                MessageReplacements = new Dictionary<string, object?> { ["guild_name"] = "Word Friends" },
                CtaTextLocKey = "guilds_officer_promotion_inline_cta",
                Icon = AssetRef.Of("icons/check-circle"),
            }
        );

    [Sample]
    public static Task Word(ModelRoot root) =>
        Show(
            new PretranslatedInlineNotificationConfig
            {
                TitleText = "Goal reached!",
                MessageText = "Play a word of 7 letters",
                TileWord = "RETAINS",
                Counter = 3,
                UseGradientBackground = true,
            }
        );

    [Sample]
    public static Task Progress(ModelRoot root) =>
        Show(
            new ProgressBarInlineNotificationConfig
            {
                Title = "Word collector",
                Message = "Play 500 different words",
                Progress = 340,
                Goal = 500,
                ProgressPercentage = 0.68f,
                CircularProgressBarText = StringFormatUtility.FormatPercent(0.68f),
                ClickHandler = static () => { },
            }
        );

    [Sample]
    public static void Asked(ModelRoot root) => Ask(root, 0);

    [Sample]
    public static void AskedForLess(ModelRoot root) => Ask(root, 1);

    [Sample]
    public static void NoticeSettings(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<NotificationSettingsScreenViewModel>();

    private static void Ask(ModelRoot root, int popup) =>
        root.Get<IncentivizedNotificationUIManager>().Popups.ElementAt(popup).Show();

    /// <summary>What shows it comes with the first frame.</summary>
    private static async Task Show(StandardInlineNotificationConfig config)
    {
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.1));
        (config with { AutoDismissTimeSeconds = 60 }).Show();
    }
}
