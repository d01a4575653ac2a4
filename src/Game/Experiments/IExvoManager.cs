using Lexaloo.App;

namespace Lexaloo.Game;

public interface IExvoManager
{
    /// <summary>The player's variant of an experiment; none when nobody knows of one.</summary>
    ExvoResult? GetOptimization(ExvoOptimization optimization);

    /// <summary>Has the provider asked whenever the player's variants are.</summary>
    void AddAttributeProvider(IExvoCustomAttributesProvider provider);
}
