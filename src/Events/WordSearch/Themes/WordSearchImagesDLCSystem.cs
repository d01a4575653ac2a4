/*
 * Takes the theme key for the picture from the board; the base class turns it into the assets to
 * fetch.
 */
namespace Lexaloo.Events;

/// <summary>The picture behind the letters.</summary>
public sealed class WordSearchImagesDLCSystem(ThemedAssetService themes, Func<WordSearchManager?> wordSearch)
    : WordSearchDLCSystemBase(themes, wordSearch)
{
    public override ThemedFeature Feature => ThemedFeature.WordSearchImages;

    protected override string DebugName => "WordSearchImagesDLC";

    protected override string KeyOf(WordSearchBoardModel board) => board.ImageThemeKey;
}
