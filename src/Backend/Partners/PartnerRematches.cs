namespace Lexaloo.Backend;

/// <summary>
/// A practice partner who has ended a game wants another one. The player's client finds such a game and has him begin the
/// next. Who has begun one himself isn't asked.
/// </summary>
internal sealed class PartnerRematches : IBackendFeature
{
    public void Map(Routes routes)
    {
        routes.On<GameEnded>(Ask);
        routes.On<GameCreated>(Answer);
    }

    private static void Ask(Call call, GameEnded news)
    {
        var game = news.Game;
        if (news.IsGivenUp || game.Data.PracticePartner != true || !Partners.IsOffered(call, game.Moves[^1].UserId))
            return;
        game.Data.PracticePartnerRematched = false;
        call.Feature<GameStore>().Save(call, game);
    }

    private static void Answer(Call call, GameCreated news)
    {
        if (news.Game.Data.PracticePartner != true)
            return;
        var (store, yesterday) = (call.Feature<GameStore>(), call.Now.AddDays(-1).ToUnixTimeSeconds());
        var (one, other) = (news.Game.Players[0], news.Game.Players[^1]);
        var ended = call.Data.All(
            $"""
            select ones.game from seats as ones join seats as others using (game)
            where ones.player = {one.Value} and ones.ended > {yesterday} and ones.ended < {GameStore.Never}
                and others.player = {other.Value}
            """,
            row => row.GetInt64(0)
        );
        foreach (var game in ended.Select(id => store.Find(call, id)!))
            if (game.Data.PracticePartnerRematched == false)
            {
                game.Data.PracticePartnerRematched = true;
                store.Save(call, game);
            }
    }
}
