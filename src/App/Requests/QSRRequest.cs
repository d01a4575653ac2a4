using System.Collections.Specialized;

namespace Lexaloo.App;

/// <summary>One request to the game's back end. It is made for one use.</summary>
public sealed class QSRRequest
{
    /// <param name="requestHashSuffix">Tells apart requests of one kind that ask for different things.</param>
    public QSRRequest(string requestId, string microservice, string? requestHashSuffix = null)
    {
        RequestId = requestId;
        Microservice = microservice;
        RequestHash = requestHashSuffix is null ? requestId : $"{requestId}_{requestHashSuffix}";
    }

    /// <summary>Names the kind of request; policies and measurements go by it.</summary>
    public string RequestId { get; }

    /// <summary>The group of services that measurements name.</summary>
    public string Microservice { get; set; }

    public string RequestHash { get; }

    /// <summary>Why data is fetched; there may be another policy for it.</summary>
    public string? FetchType { get; set; }

    /// <summary>Asks although the data is fresh. It needs a fetch type.</summary>
    public bool Force { get; set; }

    /// <summary>The server's name, which begins the path.</summary>
    public string? Service { get; set; }

    /// <summary>The path below the server.</summary>
    public string Method { get; set; } = "";

    public NameValueCollection? Parameters { get; set; }

    /// <summary>Written as JSON when the request is made, so it may change afterwards.</summary>
    public object? Data { get; set; }

    /// <summary>These replace the standard ones of the same names.</summary>
    public Dictionary<string, string> AdditionalHeaders { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>There may be nothing yet, which is an answer and no failure.</summary>
    public bool MayFindNothing { get; set; }

    /// <summary>Asks in nobody's name.</summary>
    public bool UsePublicAuthentication { get; set; }

    /// <summary>Tells where push notifications reach this device.</summary>
    public bool InjectDeviceTokenParams { get; set; }

    /// <summary>
    /// What the player does by it, as a record that can be stored. It waits in the outbox until the back end has judged it;
    /// an equal one that is still open is the same.
    /// </summary>
    public object? Deed { get; set; }

    /// <summary>
    /// For a deed that can be changed or taken back: it takes the place of an open one about the same, and goes out after
    /// it. Commas stand between several things.
    /// </summary>
    public string? LatestOf { get; set; }

    /// <summary>For a deed of which several are done at once. All are kept at once, and go out one after the other.</summary>
    public bool GoesInTurn { get; set; }

    /// <summary>For a deed whose data may be in no file that others can read.</summary>
    public bool IsPrivate { get; set; }

    /// <summary>A change for which nobody waits: the player sees it at once, or the game asks for it by itself.</summary>
    public bool IsQuiet { get; set; }

    /// <summary>
    /// The back end carries out requests with the same key once. Only who asks again after a restart needs a key of its
    /// own.
    /// </summary>
    public string IdempotencyKey { get; set; } = Guid.NewGuid().ToString("N");
}
