using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>What rows may name that isn't a row itself.</summary>
public interface IAppContent
{
    bool HasAddress(AddressKind kind, string address);

    bool HasClass(string name);

    bool HasSetting(string name);

    /// <summary>Whether the back end counts it.</summary>
    bool IsCounted(AchievementFact fact);
}
