/*
 * Puts the chat screen and its dialogs into set states, one for each method marked `Sample`. Most
 * of them go through `Begin`, which signs in a guest and starts a local game, then `Write`, which
 * dispatches messages as if they had been received, and `Show`, which opens the screen. The order
 * counts: both `Write` and the screen take the opponent from the game that `Begin` has activated.
 * A few samples open a dialog without beginning a game.
 */
using Brisko.Core.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Simulation.Moves;
using Newtonsoft.Json.Linq;

namespace Lexaloo.People;

internal static class ChatSamples
{
    [Sample]
    public static async Task Talk(ModelRoot root)
    {
        var fox = await Begin(root);
        // 24 * 60 is 1440 minutes, so these two lie almost a day before the others, which are 12
        // and 10 minutes old.
        Write(root, fox, minutesAgo: 24 * 60, "JUMBO and JOKER from one letter. Well done!");
        Write(root, null, minutesAgo: 24 * 60, "I had nothing else, honestly");
        Write(root, fox, minutesAgo: 12, "Your turn.");
        Write(root, fox, minutesAgo: 12, "Watch the D.");
        Write(root, null, minutesAgo: 10, "Give me until lunch, I’m on to something");
        // Made from the ids of the player and the opponent as in `Write`, so that the typing
        // belongs to the talk just written.
        var talk = ConversationUtils.GetConversationId(root.LoginManager.Pid, fox.BriskoAccountId);
        GameEventBus.Instance.Dispatch(
            new HubletIChatUserTypingEvent(new(HubletCommandIChatType.UserIsTyping, talk, true))
        );
        await Show(root);
    }

    [Sample]
    public static async Task Empty(ModelRoot root)
    {
        await Begin(root, moves: 0);
        await Show(root);
    }

    /// <summary>As long as nobody has said what was written.</summary>
    [Sample]
    public static async Task Awaited(ModelRoot root)
    {
        // The screen follows a talk only when the opponent is no bot, and without that the list's
        // `IsAwaited` stays false. Hence a person in place of the usual opponent.
        var maya = await Begin(
            root,
            moves: 0,
            new(new HqxId(9001), new()) { Name = "Maya", BriskoAccountId = new(9001) }
        );
        var (talks, id) = (root.ConversationManager, root.ChatUIManager.IdOf(maya));
        // The guide starts 400 ms after the screen opens, within the half second that `Show`
        // waits. Guidelines and tooltip are marked as seen beforehand to keep them out of the
        // picture.
        talks.SetGuidelinesDialogFlag(true);
        talks.Model.Conversations[id] = new() { ConvId = id, HasSeenSafetyTooltip = true };
        await Show(root);
        // Outdated once the screen is up, with another wait for the screen to take it in.
        talks.IsKnown(id).Outdate();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task Asked(ModelRoot root)
    {
        var fox = await Begin(root);
        // The player neither answers nor opts in, and the first text holds a web address, as for a
        // link from somebody unknown.
        Write(root, fox, minutesAgo: 3, "Hi! Look at this: www.example.com");
        Write(root, fox, minutesAgo: 2, "Nice game");
        await Show(root);
    }

    [Sample]
    public static async Task Muted(ModelRoot root)
    {
        var fox = await Begin(root);
        await root.ConversationManager.MuteConversation(fox.BriskoAccountId);
        await Show(root);
    }

    [Sample]
    public static async Task GameOver(ModelRoot root)
    {
        var fox = await Begin(root);
        Write(root, null, minutesAgo: 2, "Good game!");
        Write(root, fox, minutesAgo: 1, "Again?");
        var game = (GameModel)root.GameboardManager.GameSimulation!.Game;
        // Nobody has the next move. It is cleared before the screen opens, so the screen finds the
        // game in this state from the start.
        game.CurrentMoveUserId = null;
        await Show(root);
    }

    [Sample]
    public static async Task Advice(ModelRoot root)
    {
        var fox = await Begin(root);
        Write(root, null, minutesAgo: 3, "Hi!");
        // The stars are part of the text; `isMasked` merely adds the safety flag to the message's
        // `Meta.System`.
        Write(root, fox, minutesAgo: 2, "****, what a rack", isMasked: true);
        await Show(root);
    }

    [Sample]
    public static async Task Off(ModelRoot root)
    {
        await Begin(root);
        root.SettingsManager.SetSettingEnabled(SettingsListItem.GlobalChatSettings, false);
        await Show(root);
    }

    [Sample]
    public static async Task Stickers(ModelRoot root)
    {
        var fox = await Begin(root);
        Write(root, fox, minutesAgo: 4, "I’m off for tea");
        // An id that isn't empty turns the message into a sticker. `Write` passes it on without
        // looking it up.
        Write(root, fox, minutesAgo: 4, "", sticker: "sticker_hot_beverage");
        Write(root, null, minutesAgo: 2, "", sticker: "sticker_turtle");
        Write(root, fox, minutesAgo: 1, "", sticker: "sticker_of_tomorrow");
        await Show(root);
    }

    [Sample]
    public static async Task ChooseSticker(ModelRoot root)
    {
        await Stickers(root);
        // The dialog leaves its initialization at once without a string, which it takes as the id
        // of the talk to send to.
        root.DialogManager.SpawnDialogWithData<ChatStickersViewModel>("talk");
    }

    [Sample]
    public static async Task HeldMessage(ModelRoot root)
    {
        var fox = await Begin(root);
        Write(root, fox, minutesAgo: 4, "You have no idea how to play, have you?");
        root.ConversationManager.UpdateConversationOptIn(root.ChatUIManager.IdOf(fox), true);
        var screen = await Show(root);
        screen.Below<ChatTextMessageViewModel>().First().OnLongPressed();
    }

    /// <summary>Says once that messages can be reported, beside the one before.</summary>
    [Sample]
    public static async Task ReportHint(ModelRoot root)
    {
        var fox = await Begin(root);
        Write(root, fox, minutesAgo: 4, "Hi!");
        Write(root, fox, minutesAgo: 4, "Shall we play on tomorrow?");
        root.ConversationManager.UpdateConversationOptIn(root.ChatUIManager.IdOf(fox), true);
        var screen = await Show(root);
        // Picks the cell by length and not by place: "Hi!" has 3 characters and the other text 26,
        // so the hint stands at the second message.
        screen.Below<ChatTextMessageViewModel>().MaxBy(static cell => cell.Message.Length)!.ShowReportFtue();
    }

    [Sample]
    public static async Task Safety(ModelRoot root)
    {
        var fox = await Begin(root);
        Write(root, fox, minutesAgo: 2, "Hi!");
        root.DialogManager.SpawnDialogWithData<ChatSafetyScreenViewModel>();
    }

    [Sample]
    public static async Task Settings(ModelRoot root)
    {
        await Begin(root);
        root.DialogManager.SpawnDialogWithData<GlobalChatSettingsScreenViewModel>();
    }

    [Sample]
    public static void SwitchOff(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<DisableGlobalChatDialogViewModel>();

    [Sample]
    public static void Guidelines(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<CommunityGuidelinesDialogViewModel>();

    [Sample]
    public static void BannedOpponent(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<ChatPlayerSafetyActionsDialogViewModel>();

    /// <summary>What people write besides plain words.</summary>
    [Sample]
    public static async Task OddTexts(ModelRoot root)
    {
        var fox = await Begin(root, moves: 0);
        // Each text strains the layout in its own way: markup, emoji joined from several code
        // points, writing from right to left, a word without a break, and empty lines.
        Write(root, null, minutesAgo: 9, "<b>bold</b> <size=80>large</size> <lt>");
        Write(root, fox, minutesAgo: 8, "😀👍🏽🇫🇷👩‍👩‍👧");
        Write(root, fox, minutesAgo: 7, "مرحبا! لعبة جميلة، هل نلعب مرة أخرى غدا؟");
        Write(root, null, minutesAgo: 6, "Donaudampfschifffahrtsgesellschaftskapitänsmützenabzeichen");
        Write(root, null, minutesAgo: 5, "one\ntwo\n\nthree");
        // 45 times 11 characters make 495.
        Write(root, fox, minutesAgo: 4, string.Concat(Enumerable.Repeat("and so on, ", 45)));
        await Show(root);
    }

    /// <param name="human">Who isn't a practice partner.</param>
    private static async Task<UserModel> Begin(ModelRoot root, int moves = 1, UserModel? human = null)
    {
        // Each step rests on those before: the session, the guest's login, the current user, and
        // then the fetch without which `GetUser` might not find the opponent.
        await root.ChatUIManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.UserManager.WhenCurrentUser;
        await root.UserManager.FetchUsersAndProfilesByHqxIds(UserGroup.Miscellaneous, [new HqxId(1002)]);
        var users = root.UserManager;
        var fox = human ?? users.GetUser(new HqxId(1002))!;
        var game = new GameModel();
        game.UpdateForLocalGame(
            nameof(GameCreateType.Rematch),
            id: 1,
            users.CurrentUser!,
            fox,
            new() { GameLang = new(Common.Localisation.LocaleCode.EN) },
            now: 0,
            seed: 5
        );
        await root.GameboardManager.ActivateGame(game, new GameboardNavigationRouteParameters(game));
        // Made 800 seconds ago, which is 13 minutes and 20 seconds. In `Talk` the move therefore
        // falls between the texts of the day before and those of 12 minutes ago.
        if (moves > 0)
            game.AddMove(
                new MoveData
                {
                    Id = 1,
                    UserId = fox.HqxId,
                    Text = "1,",
                    FromX = 7,
                    ToX = 9,
                    Words = ["dance"],
                    Points = 12,
                    CreatedAt = TimeUtils
                        .Epoch.AddSeconds(TimeUtils.ServerUnix() - 800)
                        .ToString("yyyy-MM-ddTHH:mm:ssZ"),
                }
            );
        return fox;
    }

    /// <param name="writer">None for the player.</param>
    private static void Write(
        ModelRoot root,
        UserModel? writer,
        int minutesAgo,
        string text,
        bool isMasked = false,
        string sticker = ""
    )
    {
        // Taken from the game and not from `writer`, which is null when the player himself writes.
        var opponent = ((GameModel)root.GameboardManager.GameSimulation!.Game).Opponent!;
        var id = ConversationUtils.GetConversationId(root.LoginManager.Pid, opponent.BriskoAccountId);
        // The id is one above the highest known in the talk, so the first message gets 1. This
        // needs each event to be taken in before the next call. The time counts back from the
        // server's: 12 minutes ago is 720 seconds less.
        GameEventBus.Instance.Dispatch(
            new ConversationMessageReceivedHubletEvent(
                new()
                {
                    ConversationId = id,
                    MessageId = 1 + (root.ConversationManager.GetConversationFromId(id)?.HighestMessageId ?? 0),
                    Pid = (writer ?? root.UserManager.CurrentUser!).BriskoAccountId,
                    CreationTime = TimeUtils.ServerUnix() - 60 * minutesAgo,
                    Text = text,
                    Meta = new()
                    {
                        Type = new(sticker == "" ? MessageType.Plaintext : MessageType.Sticker),
                        StickerId = sticker,
                        System = isMasked ? JObject.Parse("{ flags: ['HQX_PLAYER_SAFETY'] }") : null,
                    },
                }
            )
        );
    }

    /// <summary>
    /// Hands back the scene object of the dialog, in which samples look for cells. The wait also
    /// outlasts the 400 ms before the guide begins.
    /// </summary>
    private static async Task<SceneObject> Show(ModelRoot root)
    {
        var dialog = root.DialogManager.SpawnDialogWithData<ChatScreenViewModel>()!;
        // Portraits come from the back end.
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
        return dialog.Dialog!;
    }
}
