namespace Lexaloo.Tests;

/// <summary>What players press most.</summary>
/// <param name="Begin">Leads to the first press.</param>
internal sealed record Way(string Name, Action<TestGame> Begin, Action<TestGame> Go)
{
    /// <summary>What it brings, if it isn't only on the way.</summary>
    public Deed? Deed { get; init; }
}
