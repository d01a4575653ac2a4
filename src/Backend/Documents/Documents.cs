using System.Globalization;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>
/// Texts that a client keeps here for its player's other devices. Each has a number that every change raises, and who
/// doesn't know the last one can't overwrite it.
/// </summary>
internal sealed class Documents : IBackendFeature
{
    private const string Success = "1.0";
    private const string NotModified = "1.1";
    private const string Failure = "0.0";
    private const int MostCharacters = 4_000_000;

    /// <summary>Guests can be made without end, so each has little room until he plays.</summary>
    private const int MostOfNewGuest = 100_000;

    /// <summary>Of all of them together, in bytes.</summary>
    private const int MostOfNewGuests = 10_000_000;

    public IReadOnlyList<string> Schema =>
        [
            """
                create table documents (
                    player integer not null references accounts on delete cascade,
                    name text not null,
                    cas integer not null,
                    content text not null,
                    primary key (player, name)
                ) without rowid
                """,
        ];

    public void Map(Routes routes)
    {
        const string path = "storage/v1/app/{app}/privateBlob/{name}/user/{user}";
        routes.Plain.Get(path, Show);
        routes.Plain.Put(path, Save, longTexts: true);
    }

    private static Reply Show(Call call)
    {
        if (!IsOwn(call))
            return Reply.Refuse(403);
        if (Find(call) is not var (cas, content))
            return Fail(call, new { reason = "No data." });
        return call.Question.QueryNumber("if-cas-differ") == cas
            ? Answer(call, new { status_code = NotModified })
            : Answer(call, new { status_code = Success, data = new { cas, blob = content } });
    }

    private static Reply Save(Call call)
    {
        if (!IsOwn(call))
            return Reply.Refuse(403);
        if (call.Question.Read<SaveRequest>().Payload is not { Value: { } content } payload)
            return Reply.Refuse(400);
        var stored = Find(call);
        var isNew = string.IsNullOrEmpty(payload.Cas);
        if (isNew && stored != null)
            return Fail(call, new { reason = "Post save.Cannot create.Data present." });
        if (!isNew && payload.Cas != stored?.Cas.ToString(CultureInfo.InvariantCulture))
            return Fail(call, new { deleteWithCas = "Incorrect CAS" });
        if (LengthOfOthers(call) + content.Length > RoomOf(call))
            return Reply.Refuse(413);
        // Never one that an earlier document of this name had.
        var cas = Math.Max(call.Now.ToUnixTimeMilliseconds(), (stored?.Cas ?? 0) + 1);
        call.Data.Run(
            $"insert or replace into documents values ({call.Player.Value}, {call.Question.Path("name")}, {cas}, {content})"
        );
        if (PlayFacts.IsNewGuest(call, call.Player))
            MakeRoom(call);
        call.TellElsewhere(HubletChangedElsewhereResponse.Document);
        return Answer(call, new { status_code = Success, data = new { cas } });
    }

    private static int RoomOf(Call call) => PlayFacts.IsNewGuest(call, call.Player) ? MostOfNewGuest : MostCharacters;

    /// <summary>The latest documents of new guests stay.</summary>
    private static void MakeRoom(Call call) =>
        call.Data.Run(
            $"""
            delete from documents where (player, name) in (
                select player, name from (
                    select player, name, sum(octet_length(content)) over (order by cas desc, player, name) as total
                    from documents join new_guests on id = player
                )
                where total > {MostOfNewGuests}
            )
            """
        );

    private static long LengthOfOthers(Call call) =>
        call.Data.Number(
            $"""
            select sum(length(name) + length(content)) from documents
            where player = {call.Player.Value} and name <> {call.Question.Path("name")}
            """
        ) ?? 0;

    private static bool IsOwn(Call call) => call.Question.PathNumber("user") == Accounts.PidOf(call.Player).Value;

    private static (long Cas, string Content)? Find(Call call) =>
        call.Data.All(
            $"select cas, content from documents where player = {call.Player.Value} and name = {call.Question.Path("name")}",
            row => (row.GetInt64(0), row.GetString(1))
        )
            is [var document]
            ? document
            : null;

    private static Reply Fail(Call call, object reason) =>
        Answer(call, new { status_code = Failure, error_data = reason });

    private static Reply Answer(Call call, object result)
    {
        var byUser = new Dictionary<string, object> { [call.Question.Path("user")] = result };
        return Reply.With(
            new Dictionary<string, object>
            {
                ["data"] = new Dictionary<string, object> { [call.Question.Path("name")] = byUser },
            }
        );
    }

    private sealed record SaveRequest([property: JsonProperty("payload")] SaveRequest.Document? Payload)
    {
        internal sealed record Document(
            [property: JsonProperty("value")] string? Value,
            [property: JsonProperty("cas")] string? Cas
        );
    }
}
