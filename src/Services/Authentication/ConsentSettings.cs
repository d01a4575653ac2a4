namespace Brisko.Authentication;

/// <summary>What a player who gets an account is asked about e-mails.</summary>
/// <param name="DisplayDoubleOptIn">Whether he must also be told to confirm by e-mail.</param>
public sealed record ConsentSettings(bool DisplayOptIn, bool DisplayDoubleOptIn)
{
    public static ConsentSettings InDoubt { get; } = new(true, false);
}
