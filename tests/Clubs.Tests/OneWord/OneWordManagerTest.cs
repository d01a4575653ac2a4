using System.Net;
using Lexaloo.Clubs;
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
}
