namespace Lexaloo.Board;

/// <summary>Tells whoever could take the language of a game for another one what it is.</summary>
internal static class LanguageOfWords
{
    /// <returns>Nothing for who couldn't.</returns>
    public static string NameFor(GameModel? game) =>
        game?.LocalPlayer?.CouldMistake(game.Language) == true
            ? LocMain.Text(LocUtils.GetLanguageDisplayLocKey(game.Language))
            : "";
}
