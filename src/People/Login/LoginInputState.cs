namespace Lexaloo.People;

/// <summary>How far the player is with what he types.</summary>
public enum LoginInputState
{
    Empty = 0,
    InputReceived = 1,

    /// <summary>Waits for an answer.</summary>
    InputProcessing = 2,

    Succeeded = 3,
    ErrorReceived = 4,
}
