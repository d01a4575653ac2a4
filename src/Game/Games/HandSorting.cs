namespace Lexaloo.Game;

/// <summary>How the letters of a favourable hand lie at first.</summary>
public enum HandSorting
{
    /// <summary>They spell the word.</summary>
    Ordered,
    Scrambled,

    /// <summary>They spell it but for two letters.</summary>
    Typo,
}
