namespace Lexaloo.Game;

/// <summary>A text that a message brings along, in a form that every device can show in its language.</summary>
public interface ILocalizedData
{
    /// <returns>None where there is none in this language.</returns>
    string? GetLocalizedString();
}
