using Google.Protobuf;

namespace Lexaloo.Backend;

/// <summary>An answer: a record, a message, or a refusal. Nothing that was changed on the way to a refusal stays.</summary>
/// <param name="Value">A record, or bytes as they are.</param>
public sealed record Reply(int Status, object? Value)
{
    /// <summary>For answers of which only the success counts.</summary>
    public static Reply Done { get; } = new(200, null);

    /// <summary>Beside those that every answer has.</summary>
    public IReadOnlyDictionary<string, string> Headers { get; init; } = new Dictionary<string, string>();

    public bool IsRefusal => Status >= 400;

    /// <summary>For the rare refusal that has something to note, such as a wrong code.</summary>
    public bool KeepsChanges
    {
        get => field || !IsRefusal;
        init;
    }

    public string ContentType { get; init; } = "application/json";

    /// <summary>Holds what only the player may know, so it isn't kept for a question that comes again.</summary>
    public bool IsSecret { get; init; }

    /// <summary>To be done before there is an answer.</summary>
    internal Action? Work { get; private init; }

    public static Reply With(object record) => new(200, record);

    /// <summary>Clients read a message only under exactly this type.</summary>
    public static Reply With(IMessage message) =>
        new(200, message.ToByteArray()) { ContentType = "application/x-protobuf" };

    /// <summary>Says no, with a record that the client reads.</summary>
    public static Reply Refuse(int status, object? record = null) => new(status, record);

    public static Reply Refuse(int status, string reason) => Refuse(status, new { reason });

    /// <summary>Has something slow done outside of any transaction. Then the question is answered anew.</summary>
    internal static Reply After(Action work) => new(503, null) { Work = work };

    /// <summary>As it goes out. What a record still reads from the data, it reads now.</summary>
    internal Reply Encoded() => this with { Value = Encode() };

    internal byte[] Encode() =>
        Value switch
        {
            null => "{}"u8.ToArray(),
            byte[] bytes => bytes,
            var record => BackendJson.Write(record),
        };
}
