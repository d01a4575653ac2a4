namespace Brisko.Plenk.Services.Identity;

/// <param name="Id">The address.</param>
/// <param name="Attributed">Only told, never stored.</param>
public sealed record EmailState(string? Id, bool Verified, bool MarketingOptIn = false, bool Attributed = false)
    : IdentityRecord
{
    internal static EmailState Read(RecordReader json) =>
        new(json.Text("id"), json.Flag("verified"), json.Flag("marketing_opt_in"), json.Flag("attributed"));

    private protected override void Write(RecordWriter json) =>
        json.PutSecret("id", Id).Put("verified", Verified).Put("marketing_opt_in", MarketingOptIn);
}
