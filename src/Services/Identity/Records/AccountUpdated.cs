using Brisko.Core.JsonUtil;

namespace Brisko.Plenk.Services.Identity;

/// <summary>An account as it is after a login was attached, an address confirmed or a token renewed.</summary>
public sealed record AccountUpdated(
    GameAccount? GameAccount,
    IrvoToken? IrvoToken,
    UserAccount? UserAccount = null,
    SsoToken? SsoToken = null,
    VerificationMethod? VerificationMethod = null
) : IdentityRecord
{
    public static AccountUpdated? Parse(JsonReader? reader) => RecordReader.Read(reader, Read);

    internal static AccountUpdated Read(RecordReader json) =>
        new(
            json.Record("game_account", GameAccount.Read),
            json.Record("irvo_token", IrvoToken.Read),
            json.Record("user_account", UserAccount.Read),
            json.Record("sso_token", SsoToken.Read),
            IdentityServiceUtils.ReadVerificationMethod(json, "verification_method")
        );

    private protected override void Write(RecordWriter json) =>
        json.Put("game_account", GameAccount)
            .Put("irvo_token", IrvoToken)
            .Put("user_account", UserAccount)
            .Put("sso_token", SsoToken);
}
