namespace Lexaloo.Board;

/// <summary>Offers something after a turn. Rows say how it looks, and which cards get a place first.</summary>
public interface IAfterTurnFeature
{
    IEnumerable<AfterTurnCellKind> AfterTurnCells => [];

    /// <summary>Above the cards. Dispatch an AfterTurnBannersChangedEvent when they change while the cards are shown.</summary>
    /// <param name="isOnBoard">Elsewhere only the first banner has room.</param>
    IEnumerable<AfterTurnBanner> GetAfterTurnBanners(bool isOnBoard) => [];
}
