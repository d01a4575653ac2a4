namespace Lexaloo.Home;

/// <summary>Says that the connection is away. It goes when that is back, and in no other way.</summary>
public sealed class OfflineModeOverlayViewModel : DialogViewModelBase, IShow, IBackButtonHandler
{
    public bool OnBackButton() => true;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        OfflineModeTaxonomy.TrackOfflineModeEnabled();
    }
}
