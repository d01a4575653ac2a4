using System.Net;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Clubs;

public sealed class OneWordManagerTest : ClubsTest
{
    [Fact]
    public void Who_changes_clubs_within_the_hour_has_had_his_board()
    {
        var oneWord = App.Get<OneWordManager>();
        Join(FoundElsewhere(GuildInviteStatus.Open));
        var (game, _) = App.Wait(oneWord.Open());
        Assert.NotNull(game);
        Assert.Same(game, App.Wait(oneWord.Open()).Game);

        Wait(Guilds.LeaveCurrentGuildAsync());
        Join(FoundElsewhere(GuildInviteStatus.Open, "Wasps"));
        Wait(oneWord.Refresh());
        // Nobody offers him another one.
        Assert.Equal(OneWordState.Played, oneWord.State.Value);
        Assert.Equal((null, (int)HttpStatusCode.BadRequest), App.Wait(oneWord.Open()));

        // The player isn't kept waiting for the news of the hour.
        using var log = new RecordedLog();
        App.Answers.Lost = static request =>
            request.RequestId == "post_one_word_rollover" ? Loss.Request : Loss.Nothing;
        Assert.Equal((null, (int)HttpStatusCode.BadRequest), App.Wait(oneWord.Open()));
    }

    [Theory]
    [InlineData(Loss.Request, false)]
    [InlineData(Loss.Answer, true)]
    public void A_word_counts_as_the_back_end_says_when_there_was_no_answer(Loss loss, bool counts)
    {
        using var log = new RecordedLog();
        var oneWord = App.Get<OneWordManager>();
        Join(FoundElsewhere(GuildInviteStatus.Open));
        var (game, _) = App.Wait(oneWord.Open());
        var board = App.Wait(App.Get<GameboardManager>().PreloadGame(game!, showErrorDialogs: false))!;
        var move = new Bot().PlayTurn(board, game!.LocalPlayer!.HqxId, new Random(1));
        App.Answers.Lost = request => request.RequestId == "post_one_word_move" ? loss : Loss.Nothing;
        Wait(oneWord.OnMoveSend(move, board));
        Assert.Equal(counts, App.Wait(oneWord.Answer!));
        Assert.Equal(counts, oneWord.WhenAnswerKnown.IsCompleted);

        // Minutes later it is sent again.
        App.Answers.Lost = null;
        App.Skip(TimeSpan.FromMinutes(6));
        App.Run(1);
        Wait(oneWord.WhenAnswerKnown);
        Assert.Contains(oneWord.Words, entry => entry.Id == game.LocalPlayer.HqxId.Value);
    }

    [Fact]
    public void Whose_time_runs_out_stands_among_the_words_without_one()
    {
        var oneWord = App.Get<OneWordManager>();
        Join(FoundElsewhere(GuildInviteStatus.Open));
        App.Wait(oneWord.Open());
        Assert.Empty(oneWord.Words);
        App.Skip(TimeSpan.FromMinutes(4));
        Assert.Equal((Self.Value, 0), (Assert.Single(oneWord.Words).Id, oneWord.Words[0].Score));
    }

    [Fact]
    public void The_answer_to_the_own_word_takes_nobody_elses_away_that_is_known_by_then()
    {
        var oneWord = App.Get<OneWordManager>();
        var club = Join(FoundElsewhere(GuildInviteStatus.Open));
        var (game, _) = App.Wait(oneWord.Open());
        var board = App.Wait(App.Get<GameboardManager>().PreloadGame(game!, showErrorDialogs: false))!;
        var move = new Bot().PlayTurn(board, game!.LocalPlayer!.HqxId, new Random(1));
        var (isAnswered, goesOn) = (false, new TaskCompletionSource());
        App.Answers.Held = request =>
        {
            isAnswered |= request.RequestId == "post_one_word_move";
            return request.RequestId == "post_one_word_move" ? goesOn.Task : Task.CompletedTask;
        };
        var sent = oneWord.OnMoveSend(move, board);
        App.Until(() => isAnswered);
        var other = NewPlayer("Ben");
        App.Backend.Do(call =>
            call.Data.Run(
                $"""
                insert into one_words (player, hour, club, start, word, score, time)
                values ({other.Value}, {call.Unix / 3600}, {club.GuildId.Value}, {call.Unix}, {"OWL"}, {9}, {call.Unix})
                """
            )
        );
        Wait(oneWord.Refresh());
        App.Until(() => oneWord.Words.Count == 2);
        goesOn.SetResult();
        Wait(sent);
        Assert.Equal([Self.Value, other.Value], oneWord.Words.Select(static word => word.Id).Order());
    }

    [Fact]
    public void Of_equal_words_that_stands_first_whose_time_is_shorter()
    {
        var oneWord = App.Get<OneWordManager>();
        var club = Join(FoundElsewhere(GuildInviteStatus.Open));
        var ben = NewPlayer("Ben");
        App.Backend.Do(call =>
        {
            Lay(call, Self, start: call.Unix, seconds: 27);
            Lay(call, ben, start: call.Unix + 30, seconds: 13);
        });
        Wait(oneWord.Refresh());
        Assert.Equal([ben.Value, Self.Value], oneWord.Words.Select(static word => word.Id));

        void Lay(Call call, HqxId player, long start, int seconds) =>
            call.Data.Run(
                $"""
                insert into one_words (player, hour, club, start, word, score, time)
                values ({player.Value}, {call.Unix / 3600}, {club.GuildId.Value}, {start}, {"OWL"}, {9}, {start
                    + seconds})
                """
            );
    }
}
