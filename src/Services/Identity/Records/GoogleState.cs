using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Identity;

public sealed record GoogleState(Vrid Vrid, bool Verified, string? Name = null) : IdentityRecord
{
    internal static GoogleState Read(RecordReader json) =>
        new(json.Id("vrid") is { } id ? new Vrid(id) : default, json.Flag("verified"), json.Text("name"));

    private protected override void Write(RecordWriter json) =>
        json.Put("vrid", Vrid.ToString()).Put("verified", Verified).PutSecret("name", Name);
}
