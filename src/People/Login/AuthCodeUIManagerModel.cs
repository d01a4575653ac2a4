namespace Lexaloo.People;

public sealed class AuthCodeUIManagerModel
{
    /// <summary>Until then the player gets no other code; none while he may have one.</summary>
    public DateTime? ResendCodeExhaustionResetTime { get; set; }

    /// <summary>To which none is sent; none in what was saved before addresses were told apart.</summary>
    public string? ExhaustedEmail { get; set; }
}
