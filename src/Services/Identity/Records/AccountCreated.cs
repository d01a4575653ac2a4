using Brisko.Core.JsonUtil;

namespace Brisko.Plenk.Services.Identity;

/// <summary>An account that was created, or recovered on this install.</summary>
public sealed record AccountCreated(
    InstallCredentials? InstallCredentials,
    GameAccount? GameAccount,
    IrvoToken? IrvoToken,
    UserAccount? UserAccount = null,
    SsoToken? SsoToken = null,
    VerificationMethod? VerificationMethod = null
) : IdentityRecord
{
    public static AccountCreated? Parse(JsonReader? reader) => RecordReader.Read(reader, Read);

    internal static AccountCreated Read(RecordReader json) =>
        new(
            json.Record("install_credentials", InstallCredentials.Read),
            json.Record("game_account", GameAccount.Read),
            json.Record("irvo_token", IrvoToken.Read),
            json.Record("user_account", UserAccount.Read),
            json.Record("sso_token", SsoToken.Read),
            IdentityServiceUtils.ReadVerificationMethod(json, "verification_method")
        );

    private protected override void Write(RecordWriter json) =>
        json.Put("install_credentials", InstallCredentials)
            .Put("game_account", GameAccount)
            .Put("irvo_token", IrvoToken)
            .Put("user_account", UserAccount)
            .Put("sso_token", SsoToken);
}
