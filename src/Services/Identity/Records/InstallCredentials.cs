using Brisko.Core.JsonUtil;

namespace Brisko.Plenk.Services.Identity;

/// <summary>With what this install logs in again.</summary>
public sealed record InstallCredentials(long Identifier, string? Secret) : IdentityRecord
{
    public static InstallCredentials? Parse(JsonReader? reader) => RecordReader.Read(reader, Read);

    internal static InstallCredentials Read(RecordReader json) => new(json.Id("id") ?? 0, json.Text("secret"));

    private protected override void Write(RecordWriter json) => json.Put("id", Identifier).PutSecret("secret", Secret);
}
