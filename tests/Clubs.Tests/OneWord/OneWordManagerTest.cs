using System.Net;
using Lexaloo.Clubs;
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
}
