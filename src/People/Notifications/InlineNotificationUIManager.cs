/*
 * Turns events about games, talks and reminders into banners, and leaves out what the player can
 * already see. News of moves and ends go through ShowNews, which fetches the game and the
 * opponent's picture and checks again before it calls Show; nudges and messages call Show
 * directly. The first fetch of the games also brings the ends and messages he has missed. Each
 * banner takes along a condition, IsStillTrue, built from the same checks, because the state can
 * change before it is seen or tapped. Shared state is small: _toldAt keeps when he was told of
 * each talk.
 */
using Brisko.Core.Tasks;
using Lexaloo.Board;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Record;

namespace Lexaloo.People;

/// <summary>Tells of opponents who move, ask for a move or write, unless the player sees it anyway.</summary>
public sealed class InlineNotificationUIManager
    : InjectableBase,
        IEventSubscriber<YourMoveEvent>,
        IEventSubscriber<NudgeReceivedEvent>,
        IEventSubscriber<EOGEvent>,
        IEventSubscriber<GamesFetchedEvent>,
        IEventSubscriber<ConversationMessageReceivedHubletEvent>,
        IEventSubscriber<LocalNotificationReceivedInForegroundEvent>
{
    private const string OpponentTitle = "inline_notification_game_invite_title";
    private const string PlayButton = "inline_notification_game_invite_cta";
    private const string SeeButton = "inline_notification_eog_cta";
    private const string InlineNotificationEnterGameSource = "inline_notification";
    private const int PictureSize = 100;
    private const float UsualSeconds = 5;

    /// <summary>In seconds. Whoever hasn't looked by then is told once more of what somebody goes on writing.</summary>
    private const int UntilToldAgain = 600;

    /// <summary>Of a game that a person has declined it says so nowhere else.</summary>
    private const float SecondsOfEnd = 10;

    /// <summary>He has come for something else.</summary>
    private const int MostEndsAtStart = 2;

    /// <summary>
    /// A slow or failing picture may hold a banner back for this long and no longer.
    /// </summary>
    private static readonly TimeSpan PicturePatience = TimeSpan.FromSeconds(2);

    private readonly GamesManager _games;
    private readonly GameUIManager _gameUI;
    private readonly GameboardManager _gameboard;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly SettingsManager _settings;
    private readonly PlayerSafetyManager _safety;
    private readonly UserManager _users;
    private readonly FeatureProgressionManager _features;
    private readonly ConversationManager _conversations;
    private readonly BriskoPushNotification _notices;

    /// <summary>When the player was last told of a talk.</summary>
    private readonly Dictionary<string, long> _toldAt = [];

    public InlineNotificationUIManager(
        GamesManager games,
        GameUIManager gameUI,
        GameboardManager gameboard,
        DialogManager dialogs,
        NavigationManager navigation,
        SettingsManager settings,
        PlayerSafetyManager safety,
        UserManager users,
        FeatureProgressionManager features,
        ConversationManager conversations,
        BriskoPushNotification notices
    )
    {
        (_games, _gameUI, _gameboard, _dialogs) = (games, gameUI, gameboard, dialogs);
        (_navigation, _settings, _safety, _users) = (navigation, settings, safety, users);
        (_features, _conversations, _notices) = (features, conversations, notices);
        Init(games, gameUI, gameboard, dialogs, navigation, settings, safety, users, features, conversations);
    }

    /// <summary>Whether the player wants banners.</summary>
    public bool IsEnabled => _settings.SettingCurrentlyEnabled(SettingsListItem.InlineNotifs);

    /// <summary>On its board, or on the page where the two players meet, also while that goes.</summary>
    private long? GameInSight =>
        _dialogs
            .DialogStack.AllDialogs.Select(static dialog => dialog.ViewModel)
            .OfType<IStartOfGameViewModel>()
            .FirstOrDefault()
            ?.Game?.Id
        // What lies over the board hides it. From the tap on a game on, its board comes.
        ?? (
            _navigation.CurrentRoute.Value is { IsDialogNavigationRoute: true } || IsBoardCovered
                ? null
                : _gameboard.ActiveGameId.Value
        );

    /// <summary>By a page that is no place of its own, such as the list of the game's words.</summary>
    private bool IsBoardCovered =>
        _dialogs.DialogStack.IsDialogStackOpaque.Value && !_gameUI.IsEnteringGame && !_navigation.IsNavigating.Value;

    /// <summary>
    /// The chat can be open as a route or as a dialog over the board, so both are looked at. In
    /// either case the board must hold a game with this opponent.
    /// </summary>
    private bool IsChatOpenWith(UserModel opponent) =>
        IsAtBoardWith(opponent)
        && (
            _navigation.CurrentRoute.Value?.RouteName == NavigationRoute.Chat
            || _dialogs.DialogStack.GetDialog<ChatScreenViewModel>() is not null
        );

    private bool IsAtBoardWith(UserModel opponent) =>
        (_gameboard.GameSimulation?.Game as GameModel)?.Opponent?.HqxId == opponent.HqxId;

    /// <summary>
    /// A banner for a move holds only while it is his turn and he doesn't know of the move. Of 5
    /// moves he knows the last when MovesRead is 5 or LastSeenMoveIndex is 4.
    /// </summary>
    public void OnEvent(YourMoveEvent eventData) =>
        ShowNews(eventData.GameId, GetMoveMessage, Enter, game =>
                WaitsForPlayer(game) && !IsKnown(game) && !HasOtherThan(game)
            )
            .DoNotAwait(Log<InlineNotificationUIManager>.Instance);

    /// <summary>
    /// For a game that was played, the result is the message and the opponent the title. For one
    /// that ended unplayed, the result moves up into the title and the message says that it wasn't
    /// played.
    /// </summary>
    public void OnEvent(EOGEvent eventData) =>
        ShowNews(
                eventData.GameId,
                static game =>
                    game.WasPlayed ? GameListUIUtils.GetResultKey(game) : "inline_notification_unplayed_message",
                ShowResult,
                game => !game.HasPlayerSeenGameOver && !IsAtNextAfter(game),
                SeeButton,
                SecondsOfEnd,
                static game => game.WasPlayed ? OpponentTitle : GameListUIUtils.GetResultKey(game)
            )
            .DoNotAwait(Log<InlineNotificationUIManager>.Instance);

    /// <summary>
    /// At a start the player hears what people have ended while he was away. In the list it may lie below all other games.
    /// </summary>
    public void OnEvent(GamesFetchedEvent eventData)
    {
        // Only the first fetch goes on from here. The flag must still be unset while that fetch is
        // told of, and TellWhoHasWritten waits for it to be set.
        if (_games.HasFetchedGamesSinceColdLaunch.Value)
            return;
        // What the answer says isn't in the games yet.
        var ended = (eventData.GamesResponse.Games ?? [])
            .SelectMany(static game => game?.Moves ?? [])
            .Where(move =>
                move is { IsAutoResign: false, IsAutoDecline: false }
                && move.IsGameEndingMove()
                && _games.GetGame(move.GameId) is { IsGameOver: false, Opponent: { IsBot: false } opponent }
                && opponent.HqxId == move.UserId
            )
            .OrderByDescending(static move => move.Id)
            .Take(MostEndsAtStart);
        // The query looks at the games as they are when it runs, and skips those already over. The
        // list fixes its result before the handler starts fetching games. The handler is called
        // directly, so other subscribers hear nothing of these ends.
        foreach (var move in ended.ToList())
            OnEvent(new EOGEvent(move.GameId));
        TellWhoHasWritten().DoNotAwait(Log<InlineNotificationUIManager>.Instance);
    }

    public void OnEvent(NudgeReceivedEvent eventData)
    {
        // The game is taken as it is known here, without a fetch. If it or its opponent is
        // unknown, the nudge goes by without a banner.
        if (_games.GetGame(eventData.GameId) is { Opponent: { } opponent } game && IsNews(game))
            Show(
                game,
                opponent,
                game.GameType == GameType.VadevIdeve
                    ? "vadev_ideve_inline_notification_nudge_message"
                    : "inline_notification_nudge_message",
                Enter,
                () => IsNews(game) && WaitsForPlayer(game)
            );
    }

    public void OnEvent(ConversationMessageReceivedHubletEvent eventData)
    {
        var message = eventData.Message;
        // The order matters: the patterns set talk and opponent, which IsUnread uses, so its call
        // has to stand behind them. A message that the desktop tells of itself needs no banner,
        // unless the player has chosen to hear only of turns there.
        if (
            !IsChatWanted
            || _notices.AreInUse && !_users.HearsOnlyOfTurns
            || message.Pid == _users.CurrentUser?.BriskoAccountId
            || message is not { ConversationId: { } talk, Meta.GameId: { } gameId }
            || _games.GetGame(gameId) is not { Opponent: { } opponent } game
            || !IsUnread()
            || IsToldOf(talk)
        )
            return;
        // Before he has agreed to the game, he can't read there.
        var isInvited = _gameUI.WaitsForYes(game);
        // The banner tells of the invitation, too.
        if (isInvited)
            game.MovesRead = game.Moves.Count;
        // If he accepts the game while the banner waits, the text and the button for an invitation
        // no longer fit, so the condition compares WaitsForYes with what it was. The key is the
        // talk's, not the game's, so messages and moves of one game have different keys.
        Show(
            game,
            opponent,
            isInvited ? "inline_notification_chat_invite_message" : "inline_notification_chat_message",
            OpenChat,
            () => IsThere(game) && IsUnread() && _gameUI.WaitsForYes(game) == isInvited,
            isInvited ? SeeButton : "inline_notification_chat_cta",
            key: talk,
            shown: () => MarkTold(talk, message.MessageId)
        );

        // Asked once before the banner is made and again through its condition, so that opening
        // the chat, silencing the opponent or reading the message elsewhere ends it.
        bool IsUnread() =>
            !IsChatOpenWith(opponent) && !_conversations.IsSilenced(opponent) && !HasRead(talk, message.MessageId);
    }

    /// <summary>Nobody is reminded of anything before he has laid his first word.</summary>
    public void OnEvent(LocalNotificationReceivedInForegroundEvent eventData)
    {
        if (!_games.HasMadeMove())
            return;
        // The texts come with the event as they are to be read, so no keys are looked up here,
        // unlike for the other banners.
        new PretranslatedInlineNotificationConfig
        {
            TitleText = eventData.Text.Title,
            MessageText = eventData.Text.Message,
            CtaText = eventData.Config.CtaText,
            Icon = AssetRef.Of(eventData.Config.SmallIcon),
            ClickHandler = eventData.Open,
            IsStillTrue = eventData.IsStillWanted,
        }.Show();
    }

    /// <summary>
    /// The times are kept in memory only. What must last longer, the last message told of, is kept
    /// by the conversations through MarkTold.
    /// </summary>
    protected override void InitializeDefaults() => _toldAt.Clear();

    protected override void InitializeInternal()
    {
        // Every event interface in the class's list has its line here; one that is added there
        // needs one as well.
        Events.Add<YourMoveEvent>(this);
        Events.Add<NudgeReceivedEvent>(this);
        Events.Add<EOGEvent>(this);
        Events.Add<GamesFetchedEvent>(this);
        Events.Add<ConversationMessageReceivedHubletEvent>(this);
        Events.Add<LocalNotificationReceivedInForegroundEvent>(this);
    }

    /// <summary>
    /// Asked for messages that come in during play as well as for those found at the start, so both
    /// keep to the same settings, safety checks and unlocked features.
    /// </summary>
    private bool IsChatWanted =>
        _settings.SettingCurrentlyEnabled(SettingsListItem.GlobalChatSettings)
        && _settings.SettingCurrentlyEnabled(SettingsListItem.ChatNotifs)
        && !_safety.CurrentPlayerIsSuspicious
        && _safety.ChatEnabled
        && _features.IsFeatureUnlocked(MilestoneFeatureNames.Chat);

    /// <summary>
    /// At a start he hears of all who have written while he was away, of each message once. Before his first word nothing else
    /// is said.
    /// </summary>
    private async Task TellWhoHasWritten()
    {
        // The games, the user and the talks come independently, and FindUntold needs them
        // together. The checks below come after the waits because HasMadeMove looks at the games.
        await _games.HasFetchedGamesSinceColdLaunch.WhenValueIsTrueAsync();
        await _users.WhenCurrentUser;
        await _conversations.WhenKnown;
        if (!IsChatWanted || !_games.HasMadeMove())
            return;
        var news = FindUntold();
        if (news.Count == 0)
            return;
        // The results are dropped: the fetch is wanted for what it fills in, and the opponents are
        // read from their games again below.
        await Task.WhenAll(news.Select(one => FetchOpponent(one.Game)));
        var (talk, game) = news[0];
        // The banner has room for one face, that of who wrote last, so no other picture is loaded.
        await LoadPicture(game.Opponent!);
        // One banner stands for everyone who has written: the title joins their names, the tap
        // opens the first talk. Once a single one of these talks is read, the text is no longer
        // right and the condition fails for the whole. When shown, each talk is marked up to its
        // highest message, so that the next start doesn't tell of it again.
        new StandardInlineNotificationConfig
        {
            TitleLocKey = OpponentTitle,
            TitleReplacements = new Dictionary<string, object?>
            {
                ["opponent"] = string.Join(", ", news.Select(one => _gameUI.NameOpponent(one.Game))),
            },
            MessageLocKey = news.Count > 1 ? "inline_notification_chats_message" : "inline_notification_chat_message",
            CtaTextLocKey = "inline_notification_chat_cta",
            User = game.Opponent,
            ClickHandler = () => OpenChat(game),
            IsStillTrue = () => news.TrueForAll(one => IsThere(one.Game) && IsUnread(one.Talk)),
            Key = talk.ConvId,
            Rank = BannerRank.WhileAway,
            InlineNotificationShownCallBack = () =>
                news.ForEach(one => MarkTold(one.Talk.ConvId, one.Talk.HighestMessageId)),
        }.Show();
    }

    /// <returns>Who has written last comes first.</returns>
    private List<(ConversationModel Talk, GameModel Game)> FindUntold() =>
        [
            .. from writer in _games.AllGames.Select(static game => game.Opponent).OfType<UserModel>().Distinct()
            let talk = _conversations.GetConversationForPartner(writer.BriskoAccountId)
            where talk is not null && IsUnread(talk) && talk.HighestMessageId > talk.LastToldMessageId
            where !_conversations.IsSilenced(writer)
            let game = _gameUI.FindGameToTalk(writer)
            where game is not null
            orderby talk.GetConversationMessages().LastOrDefault()?.CreationTime descending
            select (talk, game),
        ];

    /// <summary>
    /// The pattern is false for null, so a missing talk counts as having nothing unread.
    /// </summary>
    private static bool IsUnread(ConversationModel talk) => talk is { UnreadMsgCount: > 0, IsMuted: false };

    private void MarkTold(string talk, long message)
    {
        // Told at 1000, he hears nothing more of this talk before 1600, unless he reads up to the
        // message he was told of. The time serves IsToldOf during play, the message's number
        // serves FindUntold at a start.
        _toldAt[talk] = TimeUtils.ServerUnix();
        _conversations.MarkTold(talk, message);
    }

    /// <summary>He hasn't looked since, so he knows that there is something to read.</summary>
    private bool IsToldOf(string talk) =>
        _toldAt.TryGetValue(talk, out var when)
        && _conversations.GetConversationFromId(talk) is { } known
        && known.LastReadMessageId < known.LastToldMessageId
        && TimeUtils.ServerUnix() < when + UntilToldAgain;

    /// <summary>
    /// For a talk that isn't known the comparison with null is false, so its message counts as
    /// unread.
    /// </summary>
    private bool HasRead(string talk, long message) =>
        _conversations.GetConversationFromId(talk)?.LastReadMessageId >= message;

    /// <summary>
    /// The cases go from the narrow to the general: a first move in a game he hasn't accepted is an
    /// invitation, whatever its type. Only then do the type and the words of the last move count; a
    /// move without words gets the plain message, as there is nothing to fill in for the word.
    /// </summary>
    private static string GetMoveMessage(GameModel game) =>
        game.GetNumberOfMoves() == 1 && !game.HasAcceptedInvite
            ? game.IsAskedFor
                ? "inline_notification_club_game_message"
                : "inline_notification_game_invite_message"
            : game.GameType == GameType.VadevIdeve
                ? "vadev_ideve_inline_notification_your_move_message"
                : game.LastMove?.Words is { Length: > 0 }
                    ? "inline_notification_your_move_word_message"
                    : "inline_notification_your_move_message";

    private void Show(
        GameModel game,
        UserModel opponent,
        string message,
        Action<GameModel> open,
        Func<bool> isStillTrue,
        string button = PlayButton,
        string title = OpponentTitle,
        string? key = null,
        Action? shown = null,
        float seconds = UsualSeconds
    )
    {
        var name = _gameUI.NameOpponent(game);
        // Title and message share these values, and each takes those that its text names. The word
        // is the first of the last move, and null if that move has none.
        var values = new Dictionary<string, object?>
        {
            ["opponent"] = name,
            ["name"] = name,
            ["word"] = game.LastMove?.Words?.FirstOrDefault()?.ToUpperInvariant(),
        };
        // Without a key of its own the banner goes by the game's id, so a move, a nudge and the
        // end of one game share a key.
        new StandardInlineNotificationConfig
        {
            TitleLocKey = title,
            TitleReplacements = values,
            MessageLocKey = message,
            MessageReplacements = values,
            CtaTextLocKey = button,
            User = opponent,
            ClickHandler = () => open(game),
            IsStillTrue = isStillTrue,
            Key = key ?? $"{game.Id}",
            AutoDismissTimeSeconds = seconds,
            InlineNotificationShownCallBack = shown,
        }.Show();
    }

    /// <summary>
    /// Each wait here can outlast what was true before it, so the checks are made again at the end.
    /// The message and the title are worked out only then, from the game as it has become.
    /// </summary>
    private async Task ShowNews(
        long gameId,
        Func<GameModel, string> getMessage,
        Action<GameModel> open,
        Predicate<GameModel> isStillSo,
        string button = PlayButton,
        float seconds = UsualSeconds,
        Func<GameModel, string>? getTitle = null
    )
    {
        if (await _games.FetchGameAsync(gameId) is not { } game)
        {
            Log<InlineNotificationUIManager>.Warn("There is no game {0} to tell of", gameId);
            return;
        }
        // Checked before the opponent and the picture are loaded, which would be for nothing if he
        // is looking at the game.
        if (GameInSight == gameId)
            return;
        if (await FetchOpponent(game) is not { } opponent)
        {
            Log<InlineNotificationUIManager>.Warn("Nobody knows the opponent in game {0}", gameId);
            return;
        }
        await LoadPicture(opponent);
        // Meanwhile the player may have gone there, or logged out.
        if (IsNews(game))
            Show(
                game,
                opponent,
                getMessage(game),
                open,
                () => IsNews(game) && isStillSo(game),
                button,
                getTitle?.Invoke(game) ?? OpponentTitle,
                seconds: seconds
            );
    }

    private async Task<UserModel?> FetchOpponent(GameModel game)
    {
        // Only an opponent without a picture's address is fetched. The property is read again
        // afterwards rather than kept from before, so that the caller gets what the fetch has
        // brought; without an opponent the pattern fails and null is returned.
        if (game.Opponent is { HasImageUrl: false, HqxId: var id })
            await _users.FetchUsersAndProfilesByHqxIds(UserGroup.Miscellaneous, [id]);
        return game.Opponent;
    }

    /// <summary>So that the banner comes with the face. It doesn't wait long for that.</summary>
    private static async Task LoadPicture(UserModel opponent)
    {
        // Without an address there is nothing to wait for, and the banner comes at once.
        if (opponent.GetImageUrl(PictureSize) is not { } address)
            return;
        var picture = AssetManager.LoadAssetAsync(new DirectUriRef<Texture>(address, TextureAssetType.SocialPicture));
        // WhenAny ends with whichever comes first and doesn't throw when the load has failed, so a
        // broken picture can't keep the banner away.
        await Task.WhenAny(picture.Task, TaskUtil.Delay(PicturePatience));
        // Given back whether the load has finished or not; this method keeps no hold on the
        // texture.
        picture.Release();
    }

    private static bool WaitsForPlayer(GameModel game) => game is { IsGameOver: false, IsLocalPlayersTurn: true };

    /// <summary>The player has read of the last move in the list, or seen it on the board.</summary>
    private static bool IsKnown(GameModel game) =>
        game.Moves.Count is > 0 and var moves && (game.MovesRead >= moves || game.LastSeenMoveIndex >= moves - 1);

    /// <summary>The move of a program waits in the list for who has something else to go on with.</summary>
    private bool HasOtherThan(GameModel game) =>
        game.Opponent is { IsBot: true }
        && _games.ActiveGames.Any(other => other != game && !other.IsSoloSeries && WaitsForPlayer(other));

    /// <summary>There the end of the last game with the same opponent would read as if this one had ended.</summary>
    private bool IsAtNextAfter(GameModel ended) =>
        GameInSight is { } next && _games.GetGame(next) is { } game && game.Follows(ended);

    /// <summary>The player doesn't see it anyway.</summary>
    private bool IsNews(GameModel game) => IsThere(game) && GameInSight != game.Id;

    /// <summary>
    /// The game must be the very one that the manager has under its id. After a logout, or once the
    /// game is gone or replaced, this is false, and banners that still hold the old one do nothing
    /// when tapped.
    /// </summary>
    private bool IsThere(GameModel game) => game.Id is { } id && _games.GetGame(id) == game;

    private void Enter(GameModel game)
    {
        if (IsThere(game))
            _gameUI.EnterGame(game, "games_list");
    }

    private void OpenChat(GameModel game)
    {
        // The banner may be tapped long after it was made, so the game is looked up again before
        // anything opens.
        if (!IsThere(game))
            return;
        // Two people have one talk, in whichever of their games they open it.
        if (GameInSight is not null && game.Opponent is { } opponent && IsAtBoardWith(opponent))
            _navigation.NavigateTo(NavigationRoute.Chat);
        else
            _gameUI
                .EnterGame(game, InlineNotificationEnterGameSource, showChat: true)
                .DoNotAwait(Log<InlineNotificationUIManager>.Instance);
    }

    /// <summary>
    /// Gives the asynchronous work the shape of an Action, as the banner's tap needs it; a failure
    /// goes to the log.
    /// </summary>
    private void ShowResult(GameModel game) =>
        ShowResultAsync(game).DoNotAwait(Log<InlineNotificationUIManager>.Instance);

    private async Task ShowResultAsync(GameModel game)
    {
        // The end of a game is shown from its simulation, which has to be loaded first. If that
        // fails, nothing opens and no error dialog comes. IsThere stands behind the wait because
        // the game may have gone during it.
        if (await _gameboard.PreloadGame(game, showErrorDialogs: false) is { } simulation && IsThere(game))
            _gameUI.OpenEndOfGame(simulation);
    }
}
