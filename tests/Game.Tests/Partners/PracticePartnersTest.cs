/*
 * Tests when practice partners begin games by themselves and whom they leave alone. Begin loads
 * the words, logs the player in and waits until a partner and the login time are known. Meet then
 * moves the clock on, lets the partners' manager look at the games and returns the game that has
 * come of it, or null. Games are played out with a bot for the player, while the partner's moves
 * come with each Refetch.
 */
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

public sealed class PracticePartnersTest : IDisposable
{
    private readonly TestApp _app = new(table => table.AddAllBelowFeatures());

    private GamesManager Games => _app.Get<GamesManager>();

    private OpenPracticePartnersManager Partners => _app.Get<OpenPracticePartnersManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Once_a_day_a_partner_begins_a_game_unasked()
    {
        Begin();
        _app.Run(10);
        Assert.Empty(Games.Games);
        var invitation = Meet(TimeSpan.FromHours(1))!;
        Assert.True(invitation is { IsAgainstOpenPracticePartner: true, IsCreatedByLocalPlayer: false });
        // The first invitation is still unanswered, so even two days bring no second one.
        Assert.Null(Meet(TimeSpan.FromDays(2)));

        _app.Skip(TimeSpan.FromSeconds(5));
        // The invitation can be declined only when it is the player's turn, so the games are
        // fetched until the partner has made his move.
        _app.Until(() => _app.Wait(Refetch()) is not null && invitation.IsLocalPlayersTurn);
        var board = GameSimulationFactory.CreateSimulation(invitation);
        board.StepToLastMove();
        Assert.True(_app.Wait(_app.Get<MovesManager>().DeclineGameInvite(board)));
        // 23 hours after the refusal are too few, and the two days before it don't count. Two more
        // hours make 25, and a new game comes.
        Assert.Null(Meet(TimeSpan.FromHours(23)));
        Assert.NotNull(Meet(TimeSpan.FromHours(2)));
    }

    [Fact]
    public void A_partner_who_has_ended_a_game_begins_the_next()
    {
        Begin();
        GameModel game;
        // A game that the player ended himself proves nothing here, so games are played until the
        // partner makes the last move.
        do game = PlayToTheEnd();
        while (game.IsLastMoveByLocalPlayer);
        // One minute is enough for this, so it isn't the daily invitation. The next minute brings
        // nothing, as the new game is already there.
        var rematch = Meet(TimeSpan.FromMinutes(1))!;
        Assert.True(rematch is { IsCreatedByLocalPlayer: false } && rematch.Opponent == game.Opponent);
        Assert.Null(Meet(TimeSpan.FromMinutes(1)));

        GameModel PlayToTheEnd()
        {
            var begun = _app.Wait(
                Partners.CreateGame(null, GameCreateType.ManualBotMatched, GameType.Classic, null, "manual")
            )!;
            while (!begun.IsGameOver)
            {
                if (begun.IsLocalPlayersTurn)
                    Play(begun);
                // The partner takes some time for his move, and it reaches begun only when the
                // games are fetched again.
                _app.Skip(TimeSpan.FromSeconds(6));
                _app.Wait(Refetch());
            }
            return begun;
        }
    }

    [Fact]
    public void Nobody_is_invited_who_wants_to_be_left_alone()
    {
        Begin();
        _app.Wait(_app.Get<UserManager>().SetAndPersistUserData(UserDataField.PlayingNowOptOut, true));
        // An hour brings an invitation in the first test; here only the opt-out stands against it.
        Assert.Null(Meet(TimeSpan.FromHours(1)));
    }

    [Fact]
    public void A_partner_whom_the_player_has_blocked_never_plays_with_him_again()
    {
        Begin();
        // One partner stays unblocked so that a game can be made at all. The list is fixed before
        // the blocking, which may change what the property returns.
        var blocked = Partners.BotsWithoutActiveGames.Skip(1).ToList();
        blocked.ForEach(partner => partner.AddToGroup(UserGroup.BlockedUser));
        var game = _app.Wait(
            Partners.CreateGame(null, GameCreateType.ManualBotMatched, GameType.Classic, null, "manual")
        );
        Assert.DoesNotContain(game!.Opponent, blocked);
        Assert.False(Partners.IsAvailablePracticePartnerId(blocked[0].HqxId));
    }

    [Fact]
    public void Partners_of_whom_no_answer_tells_are_asked_for_once_more()
    {
        using var expected = new RecordedLog();
        var (isLost, asked) = (true, 0);
        _app.Answers.Lost = request =>
        {
            // Only the request for the partners' records is lost, and only until isLost is cleared
            // below; the lambda reads both variables anew at each request.
            if (request.RequestId != "get_users_matching_hqxids" || !isLost)
                return Loss.Nothing;
            asked++;
            return Loss.Answer;
        };
        _ = Partners;
        _app.Play();
        _app.Until(() => asked > 0);
        _app.Run(1);
        Assert.Null(Partners.NextBotUser);
        isLost = false;
        // Nothing is called in between: the manager has to ask again by itself within these ten
        // seconds.
        _app.Run(10);
        Assert.NotNull(Partners.NextBotUser);
    }

    private void Begin()
    {
        English.Load(_app);
        _ = Partners;
        _app.Play();
        _app.Wait(Refetch());
        // Without a partner and a login time Meet could return null for the wrong reason, and the
        // tests that expect null would prove nothing.
        _app.Until(() => Partners is { NextBotUser: not null, Model.LoginTimeForAutostart: > 0 });
    }

    /// <summary>He keeps his last tiles, so that the partner can end the game.</summary>
    private void Play(GameModel game)
    {
        var board = GameSimulationFactory.CreateSimulation(game);
        board.StepToLastMove();
        var player = _app.Get<UserManager>().CurrentUserId;
        // At zero remaining tiles he only passes, and the bot chooses his moves until then. The
        // fixed seed keeps the games repeatable.
        var move =
            board.RemainingTileCount > 0
                ? new Bot().PlayTurn(board, player, new Random(1))
                : new Bot().PlayPass(board, out _);
        move.UserId = player;
        Assert.True(_app.Wait(_app.Get<MovesManager>().SendMove(game, move, board.CheckAndMarkGameAsOver())));
    }

    /// <summary>
    /// Compares the games before and after, so null means that no new one has come, not that there
    /// are none. The clock stays moved, so the times of several calls add up.
    /// </summary>
    private GameModel? Meet(TimeSpan later)
    {
        var before = Games.Games.ToHashSet();
        _app.Clock.Advance(later);
        _app.Wait(LookAtGames());
        return Games.Games.FirstOrDefault(game => !before.Contains(game));

        // Gives the wait a result to return, as TryLoadAutomatch is awaited here without one.
        async Task<bool> LookAtGames()
        {
            await Partners.TryLoadAutomatch();
            return true;
        }
    }

    private Task<FetchGamesResponse?> Refetch() => Games.FetchGames(GamePollSubType.ColdLaunch, forceRefresh: true);
}
