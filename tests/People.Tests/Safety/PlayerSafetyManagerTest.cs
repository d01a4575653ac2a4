/*
 * Checks which games, chats and notices PlayerSafetyManager allows as blocks, restrictions and
 * bans change. State reaches it by several ways: answers to requests, rows put into the back end,
 * and events sent on the game's bus. Play must come first in a test, as it creates the manager and
 * waits for the user's profile.
 */
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Safety;

public sealed class PlayerSafetyManagerTest : IDisposable
{
    private static readonly HqxId Maya = new(1007);

    private readonly TestApp _app = new(table => table.AddAllBelowFeatures().AddSafety());

    private PlayerSafetyManager Safety => _app.Get<PlayerSafetyManager>();

    private UserManager Users => _app.Get<UserManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Games_with_a_blocked_player_leave_the_list_until_the_block_fails()
    {
        Play();
        var game = _app.Wait(_app.Get<GamesManager>().CreateStandardGame(Maya, null, default))!;
        Assert.True(Safety.ShouldShowGameInGameList(game));

        // Starts as true and is set only while a request goes out, so the later check for false
        // also proves that the callback ran.
        var isShownMeanwhile = true;
        _app.Answers.Lost = request =>
        {
            isShownMeanwhile = Safety.ShouldShowGameInGameList(game);
            return request.RequestId == "post_block" ? Loss.Request : Loss.Nothing;
        };
        // The game is hidden as soon as the block is asked for and comes back when the request
        // fails.
        Assert.False(_app.Wait(Safety.BlockUser(Maya)).IsSuccessful);
        Assert.False(isShownMeanwhile);
        Assert.True(Safety.ShouldShowGameInGameList(game));

        _app.Answers.Lost = null;
        // Listens only from here on, so the single event must come from the successful block and
        // not from the failed one.
        var heard = new Heard<BlockedUsersUpdatedEvent>();
        Assert.True(_app.Wait(Safety.BlockUser(Maya)).IsSuccessful);
        Assert.Equal([Maya], Assert.Single(heard.Events).HqxIds);
        Assert.False(Safety.ShouldShowGameInGameList(game));
    }

    [Fact]
    public void Who_is_blocked_stays_so_though_an_older_list_comes_late()
    {
        Play();
        // Only the first request for the list is held back, later ones pass at once.
        var (isAnswered, late) = (false, new TaskCompletionSource());
        _app.Answers.Held = request =>
        {
            if (request.RequestId != "get_blocked_list" || isAnswered)
                return Task.CompletedTask;
            isAnswered = true;
            return late.Task;
        };
        var list = Users.FetchBlockedUsers();
        // The list must have been asked for before the block begins, or it would not be the older
        // one.
        _app.Until(() => isAnswered);
        _app.Wait(Safety.BlockUser(Maya));
        late.SetResult();
        _app.Wait(list);
        Assert.True(Users.GetUser(Maya)!.IsInGroup(UserGroup.BlockedUser));
    }

    /// <summary>
    /// Being told the same twice is no new change. Lifting the restriction opens the chat again,
    /// and at the end the guidelines count as not shown, though the flag was set at the start.
    /// </summary>
    [Fact]
    public void Who_may_not_write_is_told_of_each_change_once()
    {
        Play();
        var conversations = _app.Get<ConversationManager>();
        conversations.SetGuidelinesDialogFlag(true);
        Assert.False(Safety.IsChatRestricted);

        Tell(suspicious: 5);
        Assert.True(Safety.IsChatRestrictedForOpponent(Users.GetOrAddUser(Maya)));
        // The restriction does not reach opponents from the FacebookFriends group.
        Assert.False(Safety.IsChatRestrictedForOpponent(Users.GetOrAddUser(new(7), UserGroup.FacebookFriends)));
        Tell(suspicious: 5);
        Tell(suspicious: 0);
        Assert.False(Safety.IsChatRestricted);
        Assert.False(conversations.HasShownCommunityGuidelinesDialog);
    }

    [Fact]
    public void Who_may_not_write_any_more_hears_it_while_he_plays()
    {
        Play();
        var player = _app.Get<LoginManager>().HqxId;
        Assert.False(Safety.IsNewlyRestricted);
        _app.Backend.Do(call =>
            call.Data.Run($"insert into restrictions (player, silent_since) values ({player.Value}, {call.Unix})")
        );
        // Nobody asks for the user's data here: the new restriction has to come along with the
        // regular fetch of games.
        _ = _app.Get<GamesManager>().FetchGames(GamePollSubType.Timer, forceRefresh: true);
        _app.Until(() => Safety.IsNewlyRestricted);
    }

    /// <summary>
    /// Once the dialog has been shown, opponent 5 is known, and neither the same list nor an empty
    /// one is news. A list of 5 and 7 is, because of 7.
    /// </summary>
    [Fact]
    public void A_banned_opponent_is_new_until_the_player_knows()
    {
        Play();
        Fetch(5);
        Assert.True(_app.Wait(Safety.ShouldShowInformOnBannedOpponentsDialog()));
        Safety.InformOnBannedOpponentsDialogShown();
        Fetch(5);
        Fetch();
        Assert.False(Safety.HasNewBannedOpponents);
        Fetch(5, 7);
        Assert.True(Safety.HasNewBannedOpponents);

        static void Fetch(params long[] banned) =>
            GameEventBus.Instance.Dispatch(
                new GamesFetchedEvent(new FetchGamesResponse { BannedOpponents = [.. banned] })
            );
    }

    private void Play()
    {
        // Gets the manager before the sign-in, so that it exists when the first data arrive.
        _ = Safety;
        _app.Play();
        _app.Until(() => Users.CurrentUserProfile.Value != null);
    }

    /// <summary>
    /// Sets the answer before fetching, so that the fetch brings this value; 0 means no
    /// restriction.
    /// </summary>
    private void Tell(long suspicious)
    {
        _app.Answers.Answer("get_user_data", $$"""{"suspicious": {{suspicious}}}""");
        _app.Wait(Users.FetchAllUserData());
    }
}
