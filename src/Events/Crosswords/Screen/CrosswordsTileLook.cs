namespace Lexaloo.Events;

/// <summary>What a square looks like.</summary>
public enum CrosswordsTileLook
{
    Empty,

    /// <summary>The chosen word leads through it.</summary>
    EmptyInWord,
    Letter,
    LetterInWord,

    /// <summary>Its letter was bought.</summary>
    Revealed,
    Selected,
}
