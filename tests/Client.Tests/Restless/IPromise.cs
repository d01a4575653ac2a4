namespace Lexaloo.Tests;

/// <summary>What always holds, whatever the player does. <see cref="RestlessGuest"/> names all that are looked at.</summary>
internal interface IPromise
{
    /// <summary>For so many steps with a good line the same breach may last, since answers are on their way.</summary>
    int Patience { get; }

    /// <summary>Asked after each step.</summary>
    /// <returns>None while it holds.</returns>
    string? FindBreach();
}
