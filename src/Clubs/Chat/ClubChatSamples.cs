/*
 * Fills a club's chat with made-up members and messages and opens the chat panel on it, so that
 * each sample shows the talk in another state. A sample first awaits a Join, which gives it a
 * current guild and its members, then calls Write for each message, then Show. Write reads the
 * current guild and so can't come before Join. Messages go out as received events on the game
 * event bus instead of being put into the conversation by hand.
 */
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Lexaloo.Common.Time;
using Lexaloo.People;

namespace Lexaloo.Clubs;

internal static class ClubChatSamples
{
    [Sample]
    public static Task Talk(ModelRoot root) => ShowTalk(root);

    /// <summary>The week's puzzles are out of the way.</summary>
    [Sample]
    public static async Task Earlier(ModelRoot root)
    {
        // The list is looked up in the panel that ShowTalk returns after its half second of
        // waiting, and is moved by 40 from wherever it stands then.
        var list = (await ShowTalk(root)).Below<LiteScrollRect>().First();
        list.MoveTo(list.Offset - 40);
    }

    [Sample]
    public static async Task Words(ModelRoot root)
    {
        var members = await Join(root);
        string[] words = ["HEAVEN", "HAVEN", "VISA"];
        // Nobody writes this one, so the writer is default and the text empty. GuildChatEntries
        // still lets it through, because it counts as news and needs only a known player in Vrid.
        // The words go to members 0 to 2 with scores 26, 25, 24 and end times 100, 110, 120, so
        // Join has to give at least three members.
        Write(
            root,
            default,
            "",
            MessageType.GuildOneWordResult,
            about: members[0].BriskoAccountId,
            words:
            [
                .. words.Select(
                    (word, index) =>
                        new GuildsOneWordLeaderboardData
                        {
                            Id = members[index].HqxId.Value,
                            WordPlayed = word,
                            Score = 26 - index,
                            EndTime = 100 + 10 * index,
                        }
                ),
            ]
        );
        Write(root, members[1].BriskoAccountId, "Next time I’ll have it!");
        Write(root, root.LoginManager.Pid, "2/6", MessageType.GuildDailyPuzzleResult, puzzle: ["02010", "22222"]);
        await Show();
    }

    [Sample]
    public static async Task Alone(ModelRoot root)
    {
        // Skips this class's own Join, so player 9001 isn't added to the guild.
        await ClubPeopleSamples.Join(root);
        await Show();
    }

    /// <summary>As long as nobody has said what was written.</summary>
    [Sample]
    public static async Task Awaited(ModelRoot root)
    {
        await Join(root);
        await Show();
        var talk = GuildTalk.IdOf(root.GuildsManager.CurrentGuild!.GuildId)!;
        // The panel is already open when the conversation is taken away and its flag lowered, so
        // it has to go through that change; the delay leaves it half a second for it.
        root.ConversationManager.Model.Conversations.Remove(talk);
        root.ConversationManager.IsKnown(talk).Value = false;
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task Off(ModelRoot root)
    {
        var members = await Join(root);
        Write(root, members[0].BriskoAccountId, "Nobody hears me");
        // Comes after the message and before the panel, which therefore opens on a talk that has a
        // text while chat is off.
        root.SettingsManager.SetSettingEnabled(SettingsListItem.GlobalChatSettings, false);
        await Show();
    }

    private static async Task<SceneObject> ShowTalk(ModelRoot root)
    {
        var members = await Join(root);
        await root.GuildsDailyPuzzleManager.FetchOrCreateGameData();
        var (fox, owl) = (members[0].BriskoAccountId, members[1].BriskoAccountId);
        // Two entries in a row by fox need one name above them. Owl is named at "Not me" and again
        // after the promotion, since news ends a run of entries.
        Write(root, fox, "Good morning, everybody!");
        Write(root, fox, "3/6", MessageType.GuildDailyPuzzleResult, puzzle: ["01000", "00111", "22222"]);
        Write(root, owl, "Not me");
        Write(root, root.LoginManager.Pid, "I’m still at the first row…");
        Write(root, default, "", MessageType.GuildPromoteOfficer, about: owl);
        Write(root, owl, "Who has time for a quick game?");
        Write(root, owl, "sticker", MessageType.Sticker, sticker: "sticker_hot_beverage");
        Write(root, owl, "Owl", MessageType.GuildStartGameRequest);
        // A request to join is no message: it goes into the guild's requests, and
        // GuildChatEntries.Read sorts it among the messages by time.
        root.GuildsManager.CurrentGuildRequests.Add(new(members[2].BriskoAccountId, (long)TimeUtils.ServerUnix()));
        return await Show();
    }

    private static async Task<IReadOnlyList<UserModel>> Join(ModelRoot root)
    {
        await root.ChatUIManager.WhenInitialized;
        var members = await ClubPeopleSamples.Join(root);
        // Beside the practice partners.
        root.GuildsManager.CurrentGuild!.Update(new GuildMemberData { PlayerId = new Pid(9001) });
        return members;
    }

    /// <param name="about">Of what nobody wrote.</param>
    private static void Write(
        ModelRoot root,
        Pid writer,
        string text,
        MessageType type = MessageType.Plaintext,
        Pid? about = null,
        string? sticker = null,
        List<string>? puzzle = null,
        List<GuildsOneWordLeaderboardData>? words = null
    )
    {
        // Needs a current guild, and a guild id from which a conversation id can be made.
        var id = GuildTalk.IdOf(root.GuildsManager.CurrentGuild!.GuildId)!;
        // The message id is one above the highest in the conversation, or 1 if there is no
        // conversation yet. Without "about", Vrid stays null and the message counts as about its
        // writer.
        GameEventBus.Instance.Dispatch(
            new ConversationMessageReceivedHubletEvent(
                new()
                {
                    ConversationId = id,
                    MessageId = 1 + (root.ConversationManager.GetConversationFromId(id)?.HighestMessageId ?? 0),
                    Pid = writer,
                    CreationTime = TimeUtils.ServerUnix(),
                    Text = text,
                    Meta = new()
                    {
                        Type = new(type),
                        Vrid = about?.Value,
                        StickerId = sticker,
                        OneWordResultsMeta = words is null ? null : new() { Leaderboard = words },
                        DailyPuzzleMeta = puzzle is null
                            ? null
                            : new()
                            {
                                Rows = puzzle,
                                Stars = 2,
                                Streak = 12,
                            },
                    },
                }
            )
        );
    }

    private static async Task<SceneObject> Show()
    {
        var panel = PanelScreen.Show(Content.Load<SceneObject>("clubs/ClubChatPanel").WaitInPlace()!);
        // Portraits come from the back end.
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
        return panel;
    }
}
