using System.Security.Cryptography;

namespace Lexaloo.Backend;

/// <summary>
/// Checks passwords. Only some can be tried for an address; then its owner comes in with a code, or waits. On his own devices
/// he hears nothing of what others try.
/// </summary>
internal sealed class Passwords : IBackendFeature
{
    private const int MostGuesses = 5;
    private static readonly TimeSpan Pause = TimeSpan.FromMinutes(10);

    public IReadOnlyList<string> Schema =>
        [
            "create table password_guesses (email text not null collate nocase, time integer not null)",
            "alter table password_guesses add device text not null default ''",
        ];

    public void Forget(Call call, HqxId player) =>
        call.Data.Run(
            $"delete from password_guesses where email = (select email from accounts where id = {player.Value})"
        );

    /// <returns>Null when it is the right one.</returns>
    public static Reply? Refuse(Call call, string email, string password)
    {
        if (
            call.Data.All($"select password from accounts where email = {email}", row => row[0] as byte[])
            is not [{ } hash]
        )
            return IdentityReply.Refuse("irvo.auth.passwordInvalid");
        if (call.Question.PasswordHash is not { } given)
            return RefuseMore(call, email) ?? call.Question.Hash(password, hash);
        if (!CryptographicOperations.FixedTimeEquals(given, hash))
            return IdentityReply.Refuse("irvo.auth.passwordInvalid");
        call.Data.Run($"delete from password_guesses where email = {email}");
        return null;
    }

    /// <summary>Each try counts until it turns out to be right, since many may come at once.</summary>
    private static Reply? RefuseMore(Call call, string email)
    {
        // Also those of a later time, after which the clock was set back.
        call.Data.Run($"delete from password_guesses where abs(time - {call.Unix}) >= {(long)Pause.TotalSeconds}");
        var device = EmailProofs.IsFromOwner(call, email) ? EmailProofs.DeviceOf(call) : "";
        if (
            call.Data.Number($"select count(*) from password_guesses where email = {email} and device = {device}")
            >= MostGuesses
        )
            return IdentityReply.Refuse("irvo.request.denied");
        call.Data.Run($"insert into password_guesses values ({email}, {call.Unix}, {device})");
        return null;
    }
}
