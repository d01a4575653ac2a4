namespace Lexaloo.Board;

/// <summary>A word that somebody has played.</summary>
/// <param name="ShowAvatar">It is the main one of its move.</param>
/// <param name="ShowColorAccent">It was played last.</param>
public sealed record WordsPlayedListItem(
    string? Word,
    UserModel? UserModel = null,
    int Score = 0,
    bool ShowAvatar = false,
    bool ShowColorAccent = false
);
