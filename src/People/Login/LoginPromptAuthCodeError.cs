namespace Lexaloo.People;

/// <summary>What became of a code that the player entered or asked for.</summary>
public enum LoginPromptAuthCodeError
{
    /// <summary>Something that isn't said on the screen itself.</summary>
    None = 0,

    IncorrectCode = 1,
    ResendAttemptsExhausted = 2,

    /// <summary>Too old, or tried too often: only another code helps.</summary>
    ExpiredCode = 3,
}
