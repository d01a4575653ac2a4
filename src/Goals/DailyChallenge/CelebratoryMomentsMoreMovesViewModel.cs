namespace Lexaloo.Goals;

/// <summary>Celebrates the boards that a scene has brought.</summary>
public sealed class CelebratoryMomentsMoreMovesViewModel : ViewModelBase
{
    public static int MoreMovesNum => ModelRoot.DailyChallengeManager.FreeBoardsRemaining.Value;

    protected override void HandleModelRootReady()
    {
        Initialize();
        NotifyPropertyChanged(nameof(MoreMovesNum));
    }
}
