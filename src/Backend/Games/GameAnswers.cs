using System.Text;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Games as clients read them. What is stored as they read it goes out as it lies.</summary>
internal sealed class GameAnswers(Call call)
{
    private readonly Dictionary<HqxId, UserResponse> _players = [];

    /// <param name="since">Leaves out the moves up to this number.</param>
    public object? Of(long id, long since = 0)
    {
        var players = GameStore.PlayersOf(call, id);
        var moves = call.Data.All(
            $"select record from moves where game = {id} and id > {since} order by move_index",
            row => Encoding.UTF8.GetString((byte[])row[0])
        );
        return call
            .Data.All(
                $"select create_type, created, moves, is_over, seed, data, rested_until from games where id = {id}",
                row => new
                {
                    id,
                    create_type = row.GetString(0),
                    created_at = row.GetInt64(1),
                    created_by_user_id = players[0],
                    current_move_user_id = row.GetBoolean(3) ? (HqxId?)null : players[row.GetInt32(2) % players.Count],
                    moves_count = row.GetInt32(2),
                    random_seed = row.GetInt64(4),
                    rested_until = row.GetInt64(6),
                    own_match_since = MatchOfTheDay.OwnSince(call, call.Player, id, row.GetString(0)),
                    final_scores = row.GetBoolean(3) ? PlayFacts.ScoresOf(call, id) : null,
                    moves = new JRaw($"[{string.Join(',', moves)}]"),
                    users = players.Select(player => Find(player, id)),
                    game_data = new JRaw(
                        SuperScore.ShowMeter(
                            call,
                            id,
                            WithoutOthersTurn(
                                Encoding.UTF8.GetString((byte[])row[5]),
                                players[row.GetInt32(2) % players.Count]
                            )
                        )
                    ),
                }
            )
            .SingleOrDefault();
    }

    /// <summary>What a player does within his turn, the other one learns with its word.</summary>
    private string WithoutOthersTurn(string data, HqxId playerToMove)
    {
        const string Turn = "intermediate_state";
        if (playerToMove == call.Player || !data.Contains($"\"{Turn}\"", StringComparison.Ordinal))
            return data;
        var rest = JObject.Parse(data);
        rest.Remove(Turn);
        return rest.ToString(Newtonsoft.Json.Formatting.None);
    }

    /// <summary>Who wears other tiles in this game has a record of his own there.</summary>
    private UserResponse Find(HqxId id, long game)
    {
        if (TileStyles.WornIn(call, game, id) is { } style)
        {
            var dressed = call.Feature<Players>().FindOrGone(call, id);
            dressed.CustomTilesetIdForGame = style;
            return dressed;
        }
        if (!_players.TryGetValue(id, out var player))
            _players.Add(id, player = call.Feature<Players>().FindOrGone(call, id));
        return player;
    }
}
