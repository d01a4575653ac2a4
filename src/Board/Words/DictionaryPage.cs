namespace Lexaloo.Board;

/// <summary>What the dictionary shows below its search field.</summary>
public enum DictionaryPage
{
    /// <summary>Nothing yet.</summary>
    Opened,

    /// <summary>That one can look words up.</summary>
    Hint,

    /// <summary>The word, and that its meaning is on its way.</summary>
    Searching,

    /// <summary>That it can't be reached.</summary>
    Disconnected,

    Definition,

    /// <summary>That the word counts, but nobody has written down what it means.</summary>
    NoDefinition,

    /// <summary>That there is no such word.</summary>
    Invalid,

    /// <summary>That no board has room for it.</summary>
    TooLong,
}
