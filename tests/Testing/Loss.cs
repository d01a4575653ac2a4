namespace Lexaloo.Tests;

/// <summary>What a bad connection takes away.</summary>
public enum Loss
{
    Nothing,
    Request,
    Answer,
}
