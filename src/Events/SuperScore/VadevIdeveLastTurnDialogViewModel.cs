namespace Lexaloo.Events;

/// <summary>Says for a moment that the next move is the player's last one.</summary>
public sealed class VadevIdeveLastTurnDialogViewModel : DialogViewModelBase
{
    private const float Seconds = 2;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        VadevIdeveTaxonomy.TrackLastMoveBanner();
        CloseAfterSeconds(Seconds);
    }
}
