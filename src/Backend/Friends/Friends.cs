namespace Lexaloo.Backend;

/// <summary>Tells a player with whom he has played lately.</summary>
internal sealed class Friends : IBackendFeature
{
    private static readonly TimeSpan Lately = TimeSpan.FromDays(60);

    public void Map(Routes routes) =>
        routes.On<PlayerDataShown>(static (call, news) => news.Data.RecentOpponents = OpponentsOf(call, call.Player));

    /// <summary>Whoever has only invited the player, who hasn't moved yet, is still new to him.</summary>
    /// <returns>When each of them last had a game with the player.</returns>
    private static Dictionary<HqxId, long> OpponentsOf(Call call, HqxId player) =>
        call
            .Data.All(
                $"""
                select theirs.player, max(last_action) from seats as own join seats as theirs using (game)
                join games on games.id = game join players on players.id = theirs.player
                where own.player = {player.Value} and theirs.player != {player.Value}
                    and own.ended > {(call.Now - Lately).ToUnixTimeSeconds()}
                    and last_action > {(call.Now - Lately).ToUnixTimeSeconds()}
                    and iif(
                        is_over,
                        exists (select 1 from results where player = own.player and game = games.id),
                        own.seat = 0 or moves > 1
                    )
                group by theirs.player
                """,
                static row => (Id: new HqxId(row.GetInt64(0)), Time: row.GetInt64(1))
            )
            .Where(opponent => !Blocks.AreApart(call, player, opponent.Id))
            .ToDictionary(static opponent => opponent.Id, static opponent => opponent.Time);
}
