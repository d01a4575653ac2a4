namespace Brisko.Plenk.Services.Identity;

public sealed record FacebookState(bool Verified, string? Name = null) : IdentityRecord
{
    internal static FacebookState Read(RecordReader json)
    {
        json.Value("connected");
        return new(json.Flag("verified"), json.Text("name"));
    }

    private protected override void Write(RecordWriter json) => json.Put("verified", Verified).PutSecret("name", Name);
}
