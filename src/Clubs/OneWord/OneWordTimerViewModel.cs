namespace Lexaloo.Clubs;

/// <summary>Above the board: what is left of the player's time.</summary>
public sealed class OneWordTimerViewModel : ViewModelBase
{
    public long MoveTimeLimitInSeconds => ModelRoot.OneWordManager.MoveTimeLeftSeconds;

    /// <summary>As "2:05".</summary>
    public string TimeLeft => $"{TimeSpan.FromSeconds(MoveTimeLimitInSeconds):m\\:ss}";

    public void OpenFTUE()
    {
        OneWordTaxonomy.TrackInfoButton("click");
        ModelRoot.OneWordUIManager.ShowFTUE();
    }

    protected override void HandleModelRootReady()
    {
        Initialize();
        NotifyEverything();
    }
}
