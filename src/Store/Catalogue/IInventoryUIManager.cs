namespace Lexaloo.Store;

/// <summary>The player's things.</summary>
public interface IInventoryUIManager
{
    /// <summary>The player's things have a place of their own, where he also gets frames for his picture.</summary>
    bool IsV2Enabled { get; }
}
