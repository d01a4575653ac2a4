using Brisko.Core.JsonUtil;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Identity;

/// <summary>A person's account for all apps of the maker, with the ways in which it can be logged in to.</summary>
public sealed record UserAccount(
    Vrid Id,
    string? Name = null,
    EmailState? Email = null,
    FacebookState? Facebook = null,
    SiwaState? Siwa = null,
    EmailPassword? Password = null,
    GoogleState? Google = null,
    bool Created = false
) : IdentityRecord
{
    public static UserAccount? Parse(JsonReader? reader) => RecordReader.Read(reader, Read);

    internal static UserAccount Read(RecordReader json) =>
        new(
            json.Id("id") is { } id ? new Vrid(id) : default,
            json.Text("name"),
            json.Record("email", EmailState.Read),
            json.Record("facebook", FacebookState.Read),
            json.Record("siwa", SiwaState.Read),
            json.Record("password", EmailPassword.Read),
            json.Record("google", GoogleState.Read),
            json.Flag("created")
        );

    private protected override void Write(RecordWriter json) =>
        json.Put("id", Id.ToString())
            .Put("created", Created)
            .PutSecret("name", Name)
            .Put("email", Email)
            .Put("facebook", Facebook)
            .Put("siwa", Siwa)
            .Put("password", Password)
            .Put("google", Google);
}
