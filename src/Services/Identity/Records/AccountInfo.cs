using Brisko.Core.JsonUtil;

namespace Brisko.Plenk.Services.Identity;

/// <summary>Whom some credentials belong to.</summary>
public sealed record AccountInfo(GameAccount? GameAccount, UserAccount? UserAccount) : IdentityRecord
{
    public static AccountInfo? Parse(JsonReader? reader) => RecordReader.Read(reader, Read);

    internal static AccountInfo Read(RecordReader json) =>
        new(json.Record("game_account", GameAccount.Read), json.Record("user_account", UserAccount.Read));

    private protected override void Write(RecordWriter json) =>
        json.Put("game_account", GameAccount).Put("user_account", UserAccount);
}
