using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>What the player owns.</summary>
public interface IEconomyManager
{
    /// <summary>Uses one at the back end.</summary>
    /// <param name="locallyDecrement">Whether the player then has one less.</param>
    Task<ServiceClientResult<UseInventoryItemResponse>> UseInventoryItem(
        bool locallyDecrement,
        UseInventoryItemParams use
    );

    /// <returns>Whether the player had one.</returns>
    bool LocallyDecrementInventoryItem(string productIdentifier, bool dispatchInventoryUpdatedEvent);

    /// <summary>Adds what the back end gave the player to the coins and products that the game knows of.</summary>
    void AddGranted(string productIdentifier, uint count);
}
