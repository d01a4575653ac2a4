namespace Lexaloo.Board;

/// <summary>A view model whose letters can be tapped.</summary>
public interface ITileLetterClickHandler
{
    /// <param name="passedModel">What the letter was made of.</param>
    void HandleTileClick(object passedModel);
}
