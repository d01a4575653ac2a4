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

    public static Reply With(object record) => new(200, record);

    /// <summary>Clients read a message only under exactly this type.</summary>
    public static Reply With(IMessage message) =>
        new(200, message.ToByteArray()) { ContentType = "application/x-protobuf" };

    /// <summary>Says no, with a record that the client reads.</summary>
    public static Reply Refuse(int status, object? record = null) => new(status, record);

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
