using Brisko.Core.Net;
using Brisko.Plenk.Services.Protection;
using Lexaloo.App;
using Lexaloo.Common.Json;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Game;

/// <summary>Something the player did that the back end hasn't judged yet, with all that it takes to ask again.</summary>
/// <param name="Kind">The type of the deed.</param>
/// <param name="Subject">Of which only the latest of its kind counts; several are named with commas between them.</param>
/// <param name="Time">When it was done, in seconds of Unix time.</param>
/// <param name="IsPlay">It may come too late to count.</param>
public sealed record Errand(
    string Kind,
    string Deed,
    string? Subject,
    long Time,
    string Key,
    string RequestId,
    string Microservice,
    WebMethod Verb,
    string? Server,
    string Path,
    Dictionary<string, string>? Parameters,
    string? Body,
    bool IsPlay = false
)
{
    /// <summary>How many wait for the answer.</summary>
    [JsonIgnore]
    public int Waiting { get; set; }

    /// <summary>Ends with the answer to who asked last, or once he gets none.</summary>
    internal Task Delivery { get; set; } = Task.CompletedTask;

    /// <summary>What whoever waits for this one hears, since a newer one has replaced it.</summary>
    internal Task? NewerAnswer { get; set; }

    private string[] Subjects => Subject?.Split(',') ?? [];

    /// <summary>Whether this one says anew all that the other says.</summary>
    internal bool Replaces(Errand other) =>
        Kind == other.Kind && other.Subject is not null && other.Subjects.All(Subjects.Contains);

    /// <summary>Whether this one says anew something that the other says.</summary>
    internal bool MustFollow(Errand other) =>
        this != other && Kind == other.Kind && other.Subjects.Any(Subjects.Contains);

    /// <returns>None when it is of another kind.</returns>
    public T? Read<T>()
        where T : class =>
        Kind == typeof(T).Name ? JsonConvert.DeserializeObject<T>(Deed, LexaJsonSerializer.LocalStorageSettings) : null;

    public bool IsFor(object deed) => Kind == deed.GetType().Name && Deed == Write(deed);

    private static string Write(object deed) =>
        JsonConvert.SerializeObject(deed, LexaJsonSerializer.LocalStorageSettings);

    internal static Errand Of(QSRRequest request, WebMethod verb, long time, ProtectedText protection) =>
        new(
            request.Deed!.GetType().Name,
            Write(request.Deed),
            request.LatestOf,
            time,
            request.IdempotencyKey,
            request.RequestId,
            request.Microservice,
            verb,
            request.Service,
            request.Method,
            request.Parameters?.AllKeys.ToDictionary(static key => key!, key => request.Parameters[key]!),
            request.Data is not { } data ? null
                : JsonConvert.SerializeObject(data, LexaJsonSerializer.ServerResponseSettings) is var text
                && request.IsPrivate
                    ? protection.Protect(text)
                : text,
            request.Deed is PlayDeed
        );

    internal QSRRequest NewRequest(ProtectedText protection)
    {
        var request = new QSRRequest(RequestId, Microservice, Key)
        {
            Service = Server,
            Method = Path,
            Parameters = [],
            Data = Body is null ? null : new JRaw(protection.Unprotect(Body)),
            IdempotencyKey = Key,
        };
        foreach (var (key, value) in Parameters ?? [])
            request.Parameters.Add(key, value);
        return request;
    }
}
