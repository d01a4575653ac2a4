namespace Lexaloo.Home;

/// <summary>Says how many games begin now.</summary>
public sealed class NuxStartGameConfirmDialogViewModel : DialogViewModelBase, IBackButtonHandler
{
    private List<UserModel> _selectedUsers = [];

    public int Amount => _selectedUsers.Count;

    public LocKey TitleKey => LocMain.Key("nux_confirm_title_" + Case);

    public LocKey BodyKey => LocMain.Key("nux_confirm_body_" + Case);

    private string Case =>
        Amount switch
        {
            0 => "none",
            1 => "one",
            _ => "several",
        };

    public void OnAccept()
    {
        var manager = ModelRoot.NuxStartGameDialogUIManager;
        NuxGuidedTourTaxonomy.TrackStartGameDialogClick(Amount, manager);
        manager.StartGames(_selectedUsers).DoNotAwait(Log<NuxStartGameConfirmDialogViewModel>.Instance);
        Close();
    }

    /// <summary>The player has chosen already; there is only one way on.</summary>
    public bool OnBackButton()
    {
        OnAccept();
        return true;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _selectedUsers))
            base.InitializeInternal(parent, data);
    }
}
