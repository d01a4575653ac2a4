namespace Lexaloo.Board;

/// <summary>What banners above the cards after a turn have in common.</summary>
public class AfterTurnBannerViewModel : ViewModelBase
{
    protected IAfterTurnDialog? Dialog => ParentViewModel as IAfterTurnDialog;
}
