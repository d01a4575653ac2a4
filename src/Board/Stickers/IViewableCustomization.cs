namespace Lexaloo.Board;

/// <summary>The cell of something that is new until the player has looked at it.</summary>
public interface IViewableCustomization
{
    /// <summary>The player has the cell before his eyes.</summary>
    void DelayedMarkViewed();
}
