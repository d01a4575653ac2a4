/*
 * Supplies the after-turn dialog on the board with the banners features give there, uncut.
 */
using Lexaloo.Board;

namespace Lexaloo.Home;

/// <summary>On the board.</summary>
public sealed class AfterTurnGameboardDialogViewModel : AfterTurnDialogViewModelBase
{
    protected override IReadOnlyList<AfterTurnBanner> FindBanners() =>
        ModelRoot.AfterTurnUIManager.GetBanners(isOnBoard: true);
}
