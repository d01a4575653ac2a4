using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>Answers a request that comes again like the first time, so that it happens once.</summary>
internal sealed class Repeats : IBackendFeature
{
    /// <summary>For so long clients ask again.</summary>
    public const int DaysKept = 30;

    /// <summary>Longer than any client's.</summary>
    private const int LongestKey = 200;

    private static readonly TimeSpan Life = TimeSpan.FromDays(DaysKept);

    public IReadOnlyList<string> Schema =>
        [
            """
                create table answers (
                    player integer not null,
                    key text not null,
                    time integer not null,
                    status integer not null,
                    type text not null,
                    headers text not null,
                    body blob not null,
                    primary key (player, key)
                ) without rowid;
                create index answers_by_time on answers (time);
                """,
        ];

    public void Forget(Call call, HqxId player) => call.Data.Run($"delete from answers where player = {player.Value}");

    public static Reply Once(Call call, Func<Call, Reply> answer)
    {
        var key = call.Question.Headers["Idempotency-Key"].ToString();
        if (key.Length > LongestKey)
            return Reply.Refuse(StatusCodes.Status400BadRequest);
        if (key.Length == 0 || call.Player.IsEmpty())
            return answer(call);
        if (Find(call, key) is { } first)
            return first;
        var changes = call.Data.Changes;
        var reply = answer(call);
        if (!reply.IsRefusal && !reply.IsSecret && call.Data.Changes != changes)
            Keep(call, key, reply);
        return reply;
    }

    private static Reply? Find(Call call, string key) =>
        call
            .Data.All(
                $"select status, type, headers, body from answers where player = {call.Player.Value} and key = {key}",
                row => new Reply(row.GetInt32(0), (byte[])row[3])
                {
                    ContentType = row.GetString(1),
                    Headers = JsonConvert.DeserializeObject<Dictionary<string, string>>(row.GetString(2))!,
                }
            )
            .SingleOrDefault();

    private static void Keep(Call call, string key, Reply reply)
    {
        call.Data.Run($"delete from answers where time < {(call.Now - Life).ToUnixTimeSeconds()}");
        call.Data.Run(
            $"""
            insert into answers values (
                {call.Player.Value}, {key}, {call.Unix}, {reply.Status}, {reply.ContentType},
                {JsonConvert.SerializeObject(reply.Headers)}, {reply.Encode()}
            )
            """
        );
    }
}
