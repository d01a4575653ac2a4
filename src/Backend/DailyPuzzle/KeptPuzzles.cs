using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>
/// Puzzles stay as they were when somebody first saw them. An update may bring others, since they are made from lists of
/// words, but nobody begins anew for that.
/// </summary>
internal sealed class KeptPuzzles : IBackendFeature
{
    public IReadOnlyList<string> Schema =>
        [
            """
                create table kept_puzzles (
                    name text primary key,
                    until integer not null,
                    puzzle text not null
                ) without rowid;
                """,
        ];

    /// <returns>The one that players know by this name, or else the given one, which they know from now on.</returns>
    /// <param name="name">As "word search 20260310 FR".</param>
    /// <param name="end">When the next one takes its place.</param>
    public static T Keep<T>(Call call, string name, DateTimeOffset end, T puzzle)
        where T : class
    {
        if (
            call.Data.Text($"select puzzle from kept_puzzles where name = {name}") is { } kept
            && Read<T>(kept) is { } known
        )
            return known;
        var until = InTime.LastArrival(end);
        if (until <= call.Now)
            return puzzle;
        call.Data.Run($"delete from kept_puzzles where until <= {call.Unix}");
        call.Data.Run(
            $"""
            insert or replace into kept_puzzles values (
                {name}, {until.ToUnixTimeSeconds()}, {JsonConvert.SerializeObject(puzzle)}
            )
            """
        );
        return puzzle;
    }

    /// <returns>None for what this version would write in another way, and so can't rely on.</returns>
    private static T? Read<T>(string kept)
        where T : class
    {
        try
        {
            var json = JToken.Parse(kept);
            return json.ToObject<T>() is { } puzzle && JToken.DeepEquals(json, JToken.FromObject(puzzle))
                ? puzzle
                : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
