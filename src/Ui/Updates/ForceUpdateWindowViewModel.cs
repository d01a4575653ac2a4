using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;

namespace Lexaloo.Ui;

/// <summary>Asks the player to get the newer version of the game. He may put it off unless the game can't go on without.</summary>
public sealed class ForceUpdateWindowViewModel : DialogViewModelBase, IBackButtonHandler
{
    private bool _isSoftUpdate;

    public bool IsSoftUpdate => _isSoftUpdate;

    public LocKey TitleKey => LocMain.Key(_isSoftUpdate ? "update_available_title" : "update_required_title");

    public LocKey BodyKey => LocMain.Key(_isSoftUpdate ? "update_available_body" : "update_required_body");

    /// <summary>Where no store has the game, there is nothing to open.</summary>
    public static bool CanUpdate => ModelRoot.ForceUpdateManager.StoreAddress != "";

    public void OnUpdateClicked()
    {
        ForceUpdateTaxonomy.Track("click", _isSoftUpdate);
        ModelRoot.ForceUpdateManager.UpdateApplication();
    }

    public void OnCloseClicked() => Close();

    public bool OnBackButton() => true;

    public override void WillClose()
    {
        base.WillClose();
        ForceUpdateTaxonomy.Track("dismiss", isSoftUpdate: true);
        GameEventBus.Instance.Dispatch(ForceUpdateDialogClosedEvent.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _isSoftUpdate))
            return;
        base.InitializeInternal(parent, data);
        Dialog?.DismissOnTapOutside = _isSoftUpdate;
    }
}
