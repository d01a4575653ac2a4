namespace Lexaloo.Wire;

/// <summary>How configurations name the types of sequences.</summary>
public static class SoloChallengeSequenceTypes
{
    public const string MiniLadders = "mini_ladders";
    public const string Flash = "flash";
}
