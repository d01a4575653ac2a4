namespace Lexaloo.Board;

/// <summary>What squares multiply, in the player's language. It can be read over the colours of helpers too.</summary>
public sealed class BonusLettersGraphic : MeldedBoardTilesGraphic
{
    protected override void OnCreated()
    {
        BoardTileSprites = Content.Load<SpriteAtlas>(AddressIn(Language)).WaitInPlace();
        base.OnCreated();
    }

    private static string Language =>
        LocUtils.Packages?.LocaleSelector.CurrentLocale.Culture.TwoLetterISOLanguageName ?? "en";

    /// <param name="language">Two letters.</param>
    public static string AddressIn(string language) => $"pictures/board/letters-{language}";
}
