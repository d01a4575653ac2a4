namespace Lexaloo.Board;

/// <summary>Which buttons there are when two players meet.</summary>
public enum AcceptRequiredState
{
    AcceptNotRequired,

    /// <summary>Whoever has seen enough taps.</summary>
    AcceptNotRequiredWithTapToSkip,
    AcceptRequiredWithNotNow,
    AcceptRequiredWithoutNotNow,
}
