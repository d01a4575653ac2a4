namespace Lexaloo.Board;

/// <summary>The cell of something that is new until the player has looked at it.</summary>
public interface IViewableCustomization
{
    /// <summary>It is before the player's eyes.</summary>
    void DelayedMarkViewed();
}
