using Lexaloo.Common.Time;

namespace Lexaloo.Backend;

/// <summary>
/// Deletes the moves of games that ended long ago, and with them most of what such a game takes. What they count for lies
/// elsewhere and stays.
/// </summary>
internal sealed class OldMoves : IBackendFeature
{
    /// <summary>In seconds. Nobody opens an older game.</summary>
    private const long Life = 180 * TimeUtils.DayInSeconds;

    private const string DeleteTask = "moves.delete";

    /// <summary>Others wait meanwhile.</summary>
    private const int MostGamesAtOnce = 100;
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(10);

    /// <summary>Until then somebody is waiting for his home screen.</summary>
    private static readonly TimeSpan Start = TimeSpan.FromMinutes(1);

    public void Map(Routes routes) => routes.Due(DeleteTask, Delete);

    public void Begin(Call call)
    {
        call.Data.Run($"delete from later where name = {DeleteTask}");
        call.Later(call.Now + Start, DeleteTask, new { });
    }

    /// <returns>In seconds of Unix time. Games that ended before have no moves.</returns>
    public static long LimitOf(Call call) => call.Unix - Life;

    private static void Delete(Call call)
    {
        var old = call.Data.All(
            $"""
            select game from seats
            where seat = 0 and ended < {LimitOf(call)} and exists (select 1 from moves where game = seats.game)
            limit {MostGamesAtOnce}
            """,
            static row => row.GetInt64(0)
        );
        foreach (var game in old)
            call.Data.Run($"delete from moves where game = {game}");
        call.Later(old.Count == MostGamesAtOnce ? call.Now + Pause : call.Now.AddDays(1), DeleteTask, new { });
    }
}
