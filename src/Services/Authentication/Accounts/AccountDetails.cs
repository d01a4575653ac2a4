using Brisko.Core.JsonUtil;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>An account that is logged in, or was on this install: all it takes to log in to it again.</summary>
/// <param name="UserAccount">Null while the player has given no address.</param>
public sealed record AccountDetails(
    InstallCredentials InstallCredentials,
    GameAccount GameAccount,
    IrvoToken IrvoToken,
    UserAccount? UserAccount = null,
    SsoToken? SsoToken = null,
    IReadOnlyDictionary<string, object?>? Metadata = null
) : IdentityRecord
{
    /// <summary>Whether only this install can log in to it.</summary>
    public bool IsAnonymous => GameAccount.Logins.Count == 0 && UserAccount == null;

    /// <returns>Null when the account could not be logged in to again.</returns>
    public static AccountDetails? Parse(JsonReader? reader) =>
        RecordReader.Read(reader, json => new Stored(Read(json)))?.Account;

    /// <returns>Null for an answer that lacks a part.</returns>
    public static AccountDetails? From(AccountCreated created) =>
        created is { InstallCredentials: { } install, GameAccount: { } player, IrvoToken: { } token }
            ? Complete(new(install, player, token, created.UserAccount, created.SsoToken, NoMetadata))
            : null;

    /// <returns>Null for an answer that lacks a part.</returns>
    public static AccountDetails? From(AccountUpdated updated, AccountDetails existing) =>
        updated is { GameAccount: { } player, IrvoToken: { } token }
            ? Complete(
                existing with
                {
                    GameAccount = player,
                    IrvoToken = token,
                    UserAccount = updated.UserAccount,
                    SsoToken = updated.SsoToken,
                }
            )
            : null;

    /// <summary>Whether the player proved in this session that the account is his own.</summary>
    public bool HasUserAccountAuthContext() =>
        IrvoToken.AuthenticationContexts.Any(AuthenticationFlowUtils.IsUserAccountLevel);

    public bool Equals(AccountDetails? other) => HasSameJson(other);

    public override int GetHashCode() => InstallCredentials.Identifier.GetHashCode();

    private protected override void Write(RecordWriter json) =>
        json.Put("install_credentials", InstallCredentials)
            .Put("game_account", GameAccount)
            .Put("irvo_token", IrvoToken)
            .Put("user_account", UserAccount)
            .Put("sso_token", SsoToken)
            .PutValue("metadata", Metadata);

    private static readonly Dictionary<string, object?> NoMetadata = [];

    private static AccountDetails? Read(RecordReader json) =>
        (
            json.Record("install_credentials", InstallCredentials.Read),
            json.Record("game_account", GameAccount.Read),
            json.Record("irvo_token", IrvoToken.Read),
            json.Record("user_account", UserAccount.Read),
            json.Record("sso_token", SsoToken.Read),
            json.Map("metadata")
        )
            is ({ } install, { } player, { } token, var user, var sso, var metadata)
            ? Complete(new(install, player, token, user, sso, metadata))
            : null;

    private static AccountDetails? Complete(AccountDetails account) =>
        account.InstallCredentials is { Identifier: not 0, Secret: not null }
        && account.GameAccount.PlayerId != default
        && account.IrvoToken.Token.Length > 0
            ? account
            : null;

    private sealed record Stored(AccountDetails? Account);
}
