/*
 * Opens the inbox with made-up messages, or as it is. Inbox writes the rows of Messages straight
 * into the inbox model and then opens the dialog. Of and Ending build the message objects for the
 * rows that have a button.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.People;

internal static class InboxSamples
{
    /// <summary>
    /// Built anew at each read, so the ids, texts and times that Inbox writes into the message
    /// objects don't carry over to its next run.
    /// </summary>
    private static (string Title, string Text, string Picture, InboxMessageDataObject Message)[] Messages =>
        [
            (
                "A present for your first month",
                "50 coins, from all of us.",
                "news/first_month",
                Of(InboxMessageType.Reward)
            ),
            (
                "The Night Owls invite you",
                "24 members, awake until late.",
                "inbox/generic",
                Of(InboxMessageType.Deeplink)
            ),
            ("The tower closes tonight", "Your prizes wait on level 6.", "inbox/streaks", Ending(hours: 5)),
            (
                "Your November in words",
                "212 words, 14 of them above 40 points, and one that nobody else has played so far.",
                "inbox/word_wheel",
                Of(InboxMessageType.Deeplink)
            ),
            ("A new season", "", "news/present", new() { IsAnnouncement = true }),
        ];

    [Sample]
    public static async Task Inbox(ModelRoot root)
    {
        await root.InboxManager.WhenInitialized;
        foreach (var (place, (title, text, picture, message)) in Messages.Index())
        {
            // The row number is the id, so a second run replaces the same entries instead of
            // adding more.
            message.Id = $"{place}";
            (message.Title, message.Message) = (new LocDefaultTextData(title), new LocDefaultTextData(text));
            message.ImageAddress = $"pictures/{picture}";
            // Each row starts three days before the one above it, so sorting by the newest start
            // keeps the order of the table: row 2 started 6 days ago.
            message.StartTimestamp = TimeUtils.ServerUnixMS() - place * 3 * 86_400_000L;
            root.InboxManager.Model.AllMessages[message.Id] = new(message, place);
        }
        root.DialogManager.SpawnDialogWithData<UIScreenInboxViewModel>();
    }

    /// <summary>Until it is there.</summary>
    [Sample]
    public static void Empty(ModelRoot root) => root.DialogManager.SpawnDialogWithData<UIScreenInboxViewModel>();

    private static InboxMessageDataObject Of(InboxMessageType type) =>
        new() { MsgType = new(type), CtaDeeplink = "?lx_action=navigate" };

    /// <summary>
    /// For 5 hours the end lies 18,001,000 ms ahead; the extra second keeps the full hours left
    /// while the screen opens.
    /// </summary>
    private static InboxMessageDataObject Ending(int hours) =>
        new()
        {
            MsgType = new(InboxMessageType.Deeplink),
            CtaDeeplink = "?lx_action=navigate",
            CtaText = new LocDefaultTextData("PLAY"),
            ShowExpiry = true,
            EndTimestamp = TimeUtils.ServerUnixMS() + hours * 3600_000L + 1000,
        };
}
