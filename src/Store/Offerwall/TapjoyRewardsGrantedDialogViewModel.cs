namespace Lexaloo.Store;

/// <summary>Tells how many coins somebody's offer has brought.</summary>
public sealed class TapjoyRewardsGrantedDialogViewModel : DialogViewModelBase
{
    private int _coins;

    /// <summary>0 where nobody has said how many.</summary>
    public int RewardAmount => _coins;

    public string TitleKey => _coins > 0 ? "offerwall_granted_title" : "offerwall_granted_title_some";

    public void StartOfferwallFlow()
    {
        Close();
        ModelRoot.Get<TapjoyOfferwallUIManager>().DisplayOfferwall();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _coins))
            base.InitializeInternal(parent, data);
    }
}
