using Lexaloo.People;

namespace Lexaloo.Home;

/// <summary>Proposes the first opponents. Each can be left out.</summary>
public sealed class NuxStartGameDialogViewModel : DialogViewModelBase, IBackButtonHandler
{
    private readonly List<UserModel> _selectedUsers = [];

    public IReadOnlyList<UserModel> Users { get; private set; } = [];

    public int Amount => _selectedUsers.Count;

    /// <summary>Friends may be found where the player has them already.</summary>
    public static bool ShowFbConnect => Manager.ShowFbConnect;

    private static NuxStartGameDialogUIManager Manager => ModelRoot.NuxStartGameDialogUIManager;

    /// <summary>Chooses one, or leaves him out again.</summary>
    public void SetSelected(UserModel user)
    {
        if (!_selectedUsers.Remove(user))
            _selectedUsers.Add(user);
        NotifyPropertyChanged(nameof(Amount));
    }

    public void OnAccept()
    {
        NuxGuidedTourTaxonomy.TrackStartGameDialogClick(Amount, Manager);
        ModelRoot.DialogManager.SpawnDialogWithData<NuxStartGameConfirmDialogViewModel>(_selectedUsers);
        Close();
    }

    public void OnFBButtonClicked()
    {
        NuxGuidedTourTaxonomy.TrackFbConnectCell();
        ModelRoot
            .IncentivizedFBConnectUIManager.ConnectToFacebook()
            .DoNotAwait(Log<NuxStartGameDialogViewModel>.Instance);
    }

    public void OnCloseBtnPressed()
    {
        NuxGuidedTourTaxonomy.TrackStartGameDialogDismiss(Amount, Manager);
        ModelRoot.DialogManager.SpawnDialogWithData<NuxStartGameCloseDialogViewModel>();
        Close();
    }

    /// <summary>It comes once, so that nobody should lose it by mistake.</summary>
    public bool OnBackButton()
    {
        OnCloseBtnPressed();
        return true;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Users = Manager.Users;
        if (Users.Count != NuxStartGameDialogUIManager.PreselectNumber)
        {
            Close();
            return;
        }
        _selectedUsers.AddRange(Users);
        NuxGuidedTourTaxonomy.TrackStartGameDialogView(Amount, Manager);
    }
}
