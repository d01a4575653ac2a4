namespace Lexaloo.Game;

/// <summary>Tells something about the player that experiments may choose them by.</summary>
public interface IExvoCustomAttributesProvider
{
    IReadOnlyDictionary<string, string> ProvideAttributes();
}
