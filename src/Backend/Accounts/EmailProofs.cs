namespace Lexaloo.Backend;

/// <summary>
/// Codes that prove whose an address is, and the tokens that are given for them. A code is good on the device that has asked
/// for it, so that nobody else can spoil it.
/// </summary>
internal sealed class EmailProofs : IBackendFeature
{
    private const int MostTries = 5;
    private const int MostCodes = 5;

    /// <summary>
    /// To one address in a day for all devices that haven't proved yet that it is theirs. Then there is one an hour, for the
    /// owner's new device.
    /// </summary>
    private const int MostForStrangers = 20;

    /// <summary>By the same device to addresses that nobody here has.</summary>
    private const int MostUnknown = 30;
    private const int LongestDevice = 100;
    private static readonly TimeSpan Life = TimeSpan.FromMinutes(10);
    private static readonly TimeSpan Hour = TimeSpan.FromHours(1);
    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    public IReadOnlyList<string> Schema =>
        [
            """
                create table codes (
                    email text primary key collate nocase,
                    code blob not null,
                    expires integer not null,
                    tries integer not null default 0
                ) without rowid;
                create table email_tokens (
                    hash blob primary key,
                    email text not null collate nocase,
                    expires integer not null
                ) without rowid;
                """,
            "create table sent_codes (email text not null collate nocase, time integer not null)",
            "alter table sent_codes add sender integer not null default 0",
            // What waits here is forgotten after minutes anyway.
            """
                drop table codes;
                create table codes (
                    email text not null collate nocase,
                    device text not null,
                    code blob not null,
                    expires integer not null,
                    tries integer not null default 0,
                    primary key (email, device)
                ) without rowid;
                drop table sent_codes;
                create table sent_codes (email text not null collate nocase, device text not null, time integer not null);
                create table email_devices (
                    email text not null collate nocase,
                    device text not null,
                    primary key (email, device)
                ) without rowid;
                """,
            "alter table sent_codes add request text not null default ''",
            // Anybody may ask for codes without end, and everybody waits while they are looked through.
            """
                create index codes_by_end on codes (expires);
                create index email_tokens_by_end on email_tokens (expires);
                create index sent_codes_by_email on sent_codes (email);
                create index sent_codes_by_device on sent_codes (device);
                create index sent_codes_by_time on sent_codes (time);
                """,
        ];

    public void Forget(Call call, HqxId player)
    {
        if (call.Data.Text($"select email from accounts where id = {player.Value}") is not { } email)
            return;
        call.Afterwards(() => call.Options.AddressLeft(email));
        call.Data.Run($"delete from codes where email = {email}");
        call.Data.Run($"delete from email_tokens where email = {email}");
        call.Data.Run($"delete from sent_codes where email = {email}");
        call.Data.Run($"delete from email_devices where email = {email}");
    }

    /// <summary>The one that asks, as it names itself; empty if it doesn't.</summary>
    public static string DeviceOf(Call call) =>
        call.Question.Headers["device-id"].ToString() is { Length: <= LongestDevice } device ? device : "";

    /// <summary>Whether the device that asks has proved once that the address is its player's.</summary>
    public static bool IsFromOwner(Call call, string email) =>
        call.Data.Number($"select 1 from email_devices where email = {email} and device = {DeviceOf(call)}") != null;

    /// <summary>What others do with the address hinders this device no more.</summary>
    public static void TrustDevice(Call call, string email)
    {
        if (DeviceOf(call) is { Length: > 0 } device)
            call.Data.Run($"insert or ignore into email_devices values ({email}, {device})");
    }

    /// <summary>
    /// Sends a new code; an earlier one is no longer good on this device. A request whose answer got lost comes again, and
    /// sends no other.
    /// </summary>
    /// <returns>A refusal when there were so many that somebody could be guessing.</returns>
    public Reply? Send(Call call, string email, string? locale)
    {
        // Also those of a later time, after which the clock was set back.
        var day = (long)Day.TotalSeconds;
        call.Data.Run($"delete from sent_codes where time <= {call.Unix - day} or time >= {call.Unix + day}");
        var device = DeviceOf(call);
        var request = call.Question.Headers["Idempotency-Key"].ToString();
        if (
            request != ""
            && call.Data.Number(
                $"select 1 from sent_codes where email = {email} and device = {device} and request = {request}"
            ) != null
        )
            return null;
        if (
            CountOfDevice(call, email) >= MostCodes
            || !IsFromOwner(call, email)
                && CountForStrangers(call, email, Day) >= MostForStrangers
                && CountForStrangers(call, email, Hour) > 0
            || !IsKnown(call, email) && CountUnknown(call) >= MostUnknown
        )
            return IdentityReply.Refuse("irvo.request.denied");
        call.Data.Run($"insert into sent_codes values ({email}, {device}, {call.Unix}, {request})");
        var code = Secrets.NewCode();
        call.Data.Run($"delete from codes where expires < {call.Unix}");
        call.Data.Run($"insert or replace into codes values ({email}, {device}, {Hash(email, code)}, {End(call)}, 0)");
        call.Options.Post(Letter.WithCode(email, code, locale));
        return null;
    }

    /// <summary>A code stays good until it expires, since an answer may get lost.</summary>
    /// <returns>What is wrong with it; null when it is right.</returns>
    public string? Check(Call call, string email, string code)
    {
        var device = DeviceOf(call);
        var sent = call.Data.All(
            $"select code, expires, tries from codes where email = {email} and device = {device}",
            row => (Code: (byte[])row[0], Expires: row.GetInt64(1), Tries: row.GetInt64(2))
        );
        if (sent is not [var (hash, expires, tries)])
            return "irvo.emailAuth.authCodeNotFound";
        // After too many guesses only another code helps.
        if (expires <= call.Unix || tries >= MostTries)
            return "irvo.auth.codeExpired";
        if (hash.AsSpan().SequenceEqual(Hash(email, code)))
        {
            call.Options.LetterUsed();
            return null;
        }
        call.Data.Run($"update codes set tries = tries + 1 where email = {email} and device = {device}");
        return "irvo.emailAuth.authCodeInvalid";
    }

    public string AddToken(Call call, string email)
    {
        var token = Secrets.New();
        call.Data.Run($"delete from email_tokens where expires < {call.Unix}");
        call.Data.Run($"insert into email_tokens values ({Secrets.Hash(token)}, {email}, {End(call)})");
        return token;
    }

    public bool IsToken(Call call, string email, string token) =>
        call.Data.Number(
            $"select 1 from email_tokens where hash = {Secrets.Hash(token)} and email = {email} and expires > {call.Unix}"
        ) != null;

    private static bool IsKnown(Call call, string email) =>
        call.Data.Number($"select 1 from accounts where email = {email}") is not null;

    private static long? CountOfDevice(Call call, string email) =>
        call.Data.Number(
            $"""
            select count(*) from sent_codes
            where email = {email} and device = {DeviceOf(call)} and abs(time - {call.Unix}) < {(long)Life.TotalSeconds}
            """
        );

    private static long? CountForStrangers(Call call, string email, TimeSpan lately) =>
        call.Data.Number(
            $"""
            select count(*) from sent_codes
            where email = {email} and abs(time - {call.Unix}) < {(long)lately.TotalSeconds}
                and device not in (select device from email_devices where email = {email})
            """
        );

    private static long CountUnknown(Call call) =>
        call.Data.Number(
            $"""
            select count(*) from sent_codes
            where device = {DeviceOf(call)} and abs(time - {call.Unix}) < {(long)Life.TotalSeconds}
                and not exists (select 1 from accounts where email = sent_codes.email)
            """
        ) ?? 0;

    private static byte[] Hash(string email, string code) => Secrets.Hash($"{email.ToLowerInvariant()} {code}");

    private static long End(Call call) => (call.Now + Life).ToUnixTimeSeconds();
}
