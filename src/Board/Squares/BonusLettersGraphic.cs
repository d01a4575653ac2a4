namespace Lexaloo.Board;

/// <summary>What squares multiply, in the player's language. It can be read over the colours of helpers too.</summary>
public sealed class BonusLettersGraphic : MeldedBoardTilesGraphic
{
    // So large they fit into the ring that a power-up draws.
    private const float InRing = 0.76f;

    protected override void OnCreated()
    {
        BoardTileSprites = Content.Load<SpriteAtlas>(AddressIn(Language)).WaitInPlace();
        base.OnCreated();
    }

    protected override Area PlaceOn(BoardTileViewModel square, Area area)
    {
        var size = area.Size * (square.TileColorStatus == TileColorStatus.None ? 1 : InRing);
        return new(area.Center - size / 2, size);
    }

    private static string Language =>
        LocUtils.Packages?.LocaleSelector.CurrentLocale.Culture.TwoLetterISOLanguageName ?? "en";

    /// <param name="language">Two letters.</param>
    public static string AddressIn(string language) => $"pictures/board/letters-{language}";
}
