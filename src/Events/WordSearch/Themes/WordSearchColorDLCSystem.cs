/*
 * Takes the theme key for the colours from the board; the base class turns it into the assets to
 * fetch.
 */
namespace Lexaloo.Events;

/// <summary>The colours behind the letters.</summary>
public sealed class WordSearchColorDLCSystem(ThemedAssetService themes, Func<WordSearchManager?> wordSearch)
    : WordSearchDLCSystemBase(themes, wordSearch)
{
    public override ThemedFeature Feature => ThemedFeature.WordSearchColor;

    protected override string DebugName => "WordSearchColorDLC";

    protected override string KeyOf(WordSearchBoardModel board) => board.ColorThemeKey;
}
