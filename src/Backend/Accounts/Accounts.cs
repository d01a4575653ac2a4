using Brisko.Plenk.Services.Identity;

namespace Lexaloo.Backend;

/// <summary>Who is known here, on which installs, and whose a token is.</summary>
internal sealed class Accounts : IBackendFeature
{
    private static readonly TimeSpan TokenLife = TimeSpan.FromDays(7);

    public IReadOnlyList<string> Schema =>
        [
            """
                create table accounts (
                    id integer primary key autoincrement,
                    created integer not null,
                    email text unique collate nocase,
                    verified integer not null default 0,
                    opt_in integer not null default 0,
                    password blob
                );
                insert into sqlite_sequence values ('accounts', 1099);
                create table installs (
                    id integer primary key,
                    player integer not null references accounts on delete cascade,
                    secret blob not null,
                    proofs text not null
                );
                create index installs_of_player on installs (player);
                create table tokens (
                    hash blob primary key,
                    player integer not null,
                    expires integer not null
                ) without rowid;
                create index tokens_by_end on tokens (expires);
                """,
            "alter table tokens add install integer not null default 0",
            "alter table installs add device text not null default ''",
        ];

    /// <summary>He has given no address.</summary>
    public static bool IsGuest(Call call, HqxId player) =>
        call.Data.Number($"select 1 from accounts where id = {player.Value} and email is null") is not null;

    /// <summary>Accounts have another number than players, so that a mix-up shows at once.</summary>
    public static Pid PidOf(HqxId player) => new(player.Value + 1_999_000);

    /// <summary>For whoever looks after players: the number of the tables, and the one that the player himself is told.</summary>
    public static string NumbersOf(HqxId player) => $"{player.Value} (account number {PidOf(player)})";

    /// <summary>The number of the person who owns the account, for all apps.</summary>
    public static Vrid PersonOf(HqxId player) => new(player.Value + 2_999_000);

    public static HqxId PlayerOf(Pid account) => new(account.Value - 1_999_000);

    /// <returns>A refusal, or null when the token is good.</returns>
    public static Reply? Identify(Call call) => Identify(call, TokenOf(call));

    /// <inheritdoc cref="Identify(Call)"/>
    public static Reply? Identify(Call call, string token)
    {
        call.Player = FindPlayer(call, token);
        if (!call.Player.IsEmpty())
            return call.Data.Number($"select 1 from accounts where id = {call.Player.Value}") is null
                ? RefuseGone()
                : Restrictions.RefuseLocked(call);
        return Refuse(
            call.Data.Number($"select 1 from tokens where hash = {Secrets.Hash(token)}") == null
                ? "tuxil.auth.invalidated"
                : "tuxil.auth.expired"
        );
    }

    /// <summary>By these words the client knows that the account is deleted.</summary>
    public static Reply RefuseGone() => Reply.Refuse(401, new { message = "Your account has been disabled." });

    public HqxId Create(Call call) => new(call.Data.Insert($"insert into accounts (created) values ({call.Unix})"));

    /// <summary>Another install from which the player logs in by himself.</summary>
    public InstallCredentials AddInstall(Call call, HqxId player, AuthenticationMethod? proof)
    {
        var secret = Secrets.New();
        var proofs = proof is { } method ? IdentityServiceUtils.ToServiceString(method) : "";
        var id = call.Data.Insert(
            $"""
            insert into installs (player, secret, proofs, device)
            values ({player.Value}, {Secrets.Hash(secret)}, {proofs}, {EmailProofs.DeviceOf(call)})
            """
        );
        return new InstallCredentials(id, secret);
    }

    /// <returns>Whose install it is; none when the secret is wrong.</returns>
    public HqxId FindInstall(Call call, long id, string secret) =>
        new(call.Data.Number($"select player from installs where id = {id} and secret = {Secrets.Hash(secret)}") ?? 0);

    /// <summary>Notes by what the player has proved on this install who he is.</summary>
    public void AddProof(Call call, long install, AuthenticationMethod proof)
    {
        var text = IdentityServiceUtils.ToServiceString(proof);
        call.Data.Run(
            $"update installs set proofs = trim(proofs || ' ' || {text}) where id = {install} and instr(proofs, {text}) = 0"
        );
    }

    public IrvoToken AddToken(Call call, HqxId player, long install)
    {
        var (token, end) = AddToken(call, player, TokenLife, install);
        var proofs = call.Data.Text($"select proofs from installs where id = {install}") ?? "";
        return new IrvoToken(
            token,
            call.Now.UtcDateTime,
            end.UtcDateTime,
            proofs
                .Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(proof => IdentityServiceUtils.LoginTypes[proof])
                .ToHashSet()
        );
    }

    /// <summary>The one that asks; 0 for who has no install.</summary>
    public static long InstallOf(Call call) => InstallOf(call, TokenOf(call));

    /// <inheritdoc cref="InstallOf(Call)"/>
    public static long InstallOf(Call call, string token) =>
        call.Data.Number($"select install from tokens where hash = {Secrets.Hash(token)}") ?? 0;

    public (string Token, DateTimeOffset End) AddToken(Call call, HqxId player, TimeSpan life, long install = 0)
    {
        var token = Secrets.New();
        var end = call.Now + life;
        call.Data.Run($"delete from tokens where expires < {(call.Now - TokenLife).ToUnixTimeSeconds()}");
        call.Data.Run(
            $"insert into tokens values ({Secrets.Hash(token)}, {player.Value}, {end.ToUnixTimeSeconds()}, {install})"
        );
        return (token, end);
    }

    public void Forget(Call call, HqxId player) => call.Data.Run($"delete from accounts where id = {player.Value}");

    /// <returns>Nobody when the token isn't good.</returns>
    private static HqxId FindPlayer(Call call, string token) =>
        new(
            call.Data.Number($"select player from tokens where hash = {Secrets.Hash(token)} and expires > {call.Unix}")
                ?? 0
        );

    private static string TokenOf(Call call) =>
        call.Question.Headers.Authorization.ToString() is ['t', 'o', 'k', 'e', 'n', ' ', .. var text] ? text : "";

    private static Reply Refuse(string category) =>
        Reply.Refuse(403) with
        {
            Headers = new Dictionary<string, string>
            {
                ["ERROR-CATEGORY"] = category,
                ["ERROR-MESSAGE"] = "The token isn't valid.",
            },
        };
}
