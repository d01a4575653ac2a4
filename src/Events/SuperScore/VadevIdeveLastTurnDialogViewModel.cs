namespace Lexaloo.Events;

/// <summary>Says for a moment that the next move is the player's last one.</summary>
public sealed class VadevIdeveLastTurnDialogViewModel : DialogViewModelBase, IShow
{
    private const float Seconds = 2;

    /// <summary>Whoever has begun the game is answered once more.</summary>
    public string TextKey =>
        ModelRoot.GameboardManager.GameSimulation?.LocalPlayerIndex == 0
            ? "super_score_last_each"
            : "super_score_last_of_all";

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
        VadevIdeveTaxonomy.TrackLastMoveBanner();
        CloseAfterSeconds(Seconds);
    }
}
