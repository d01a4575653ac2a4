using Lexaloo.Wire;

namespace Lexaloo.Game;

public sealed class WotdManagerModel
{
    /// <summary>What the word of the day means, under the word as it was chosen.</summary>
    public DictionaryDefinitionResponse? WotdModel { get; set; }
}
