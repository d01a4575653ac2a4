/*
 * Builds the replies of the identity service from what the tables hold about a player. Welcome
 * adds an install and a token to it, and Updated adds a new token for an install that exists,
 * while Info only reads. All three go through With, which turns a record into JSON. Updated takes
 * the player from call.Player, so that must be set before; Welcome and Info are told the player.
 */
using Brisko.Plenk.Services.Identity;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>How the identity service tells of an account.</summary>
internal static class IdentityReply
{
    /// <summary>Lets a player in on a new install.</summary>
    public static Reply Welcome(Call call, HqxId player, AuthenticationMethod? proof, bool isCreated = false)
    {
        var accounts = call.Feature<Accounts>();
        // The install comes first: the token is stored with its number, and AddToken reads the
        // proofs from its row.
        var install = accounts.AddInstall(call, player, proof);
        var account = new AccountCreated(
            install,
            GameAccountOf(call, player, isCreated),
            accounts.AddToken(call, player, install.Identifier),
            UserAccountOf(call, player)
        );
        return With(account);
    }

    /// <summary>Renews the player's token.</summary>
    /// <param name="proof">By what he has just proved who he is.</param>
    public static Reply Updated(Call call, long install, AuthenticationMethod? proof)
    {
        var accounts = call.Feature<Accounts>();
        // Must precede AddToken, which lists the proofs of the install in the token; otherwise
        // this one would be missing until the next renewal.
        if (proof is { } method)
            accounts.AddProof(call, install, method);
        var account = new AccountUpdated(
            GameAccountOf(call, call.Player),
            accounts.AddToken(call, call.Player, install),
            UserAccountOf(call, call.Player)
        );
        return With(account);
    }

    public static Reply Info(Call call, HqxId player) =>
        With(new AccountInfo(GameAccountOf(call, player), UserAccountOf(call, player)));

    /// <summary>
    /// The record writes its own JSON, which is parsed again so that the reply holds a tree.
    /// </summary>
    public static Reply With(IdentityRecord record) =>
        Reply.With(JObject.Parse(record.ToJson().ToString())) with
        {
            IsSecret = true,
        };

    /// <param name="owner">Whose login it is already.</param>
    public static Reply Refuse(string category, HqxId? owner = null)
    {
        // The client gets the account number, not the number in the tables: player 1100 is told as
        // 2000100. Without an owner the detail is null.
        var detail = owner is { } player ? new { game_account_id = Accounts.PidOf(player).ToString() } : null;
        return Reply.Refuse(
            400,
            new
            {
                code = 400,
                category,
                message = category,
                detail,
            }
        );
    }

    private static GameAccount GameAccountOf(Call call, HqxId player, bool isCreated = false)
    {
        var app = (int)call.Question.PathNumber("app");
        return new GameAccount(true, app, new Dictionary<Snid, Vrid>(), Accounts.PidOf(player), isCreated);
    }

    /// <summary>A guest has none.</summary>
    private static UserAccount? UserAccountOf(Call call, HqxId player) =>
        call.Data.All(
            $"select email, verified, opt_in, password is not null from accounts where id = {player.Value}",
            row =>
                row.IsDBNull(0)
                    ? null
                    : new UserAccount(
                        Accounts.PersonOf(player),
                        Email: new EmailState(row.GetString(0), row.GetBoolean(1), row.GetBoolean(2)),
                        Password: new EmailPassword(row.GetBoolean(1), row.GetBoolean(3))
                    )
        )[0];
}
