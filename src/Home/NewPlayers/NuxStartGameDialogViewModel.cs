using Brisko.Core.Tasks;
using Lexaloo.People;

namespace Lexaloo.Home;

/// <summary>Proposes the first opponents, and begins a game with each that isn't left out.</summary>
public sealed class NuxStartGameDialogViewModel : DialogViewModelBase, IBackButtonHandler
{
    // A game that takes longer begins behind the closed dialog.
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    private readonly List<UserModel> _selectedUsers = [];

    public IReadOnlyList<UserModel> Users { get; private set; } = [];

    public int Amount => _selectedUsers.Count;

    public LocKey GamesKey =>
        LocMain.Key(
            Amount switch
            {
                0 => "nux_start_games_none",
                1 => "nux_start_games_one",
                _ => "nux_start_games_several",
            }
        );

    /// <summary>The player has chosen, and the games are on their way.</summary>
    public bool IsBeginning { get; private set; }

    public LocKey AcceptKey => LocMain.Key(Amount == 0 ? "dialog_ok" : "nux_start_play");

    /// <summary>Friends may be found where the player has them already.</summary>
    public static bool ShowFbConnect => Manager.ShowFbConnect;

    private static NuxStartGameDialogUIManager Manager => ModelRoot.NuxStartGameDialogUIManager;

    /// <summary>Chooses one, or leaves him out again.</summary>
    public void SetSelected(UserModel user)
    {
        if (!_selectedUsers.Remove(user))
            _selectedUsers.Add(user);
        NotifyPropertyChanged(nameof(Amount));
        NotifyPropertyChanged(nameof(GamesKey));
        NotifyPropertyChanged(nameof(AcceptKey));
    }

    public void OnAccept()
    {
        IsBeginning = true;
        NotifyPropertyChanged(nameof(IsBeginning));
        NuxGuidedTourTaxonomy.TrackStartGameDialogClick(Amount, Manager);
        var game = Manager.StartGames(_selectedUsers);
        game.DoNotAwait(Log<NuxStartGameDialogViewModel>.Instance);
        // Until then, the list below says that there are none.
        CloseAfter(Task.WhenAny(game, TaskUtil.Delay(Patience)));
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

    /// <summary>The dialog comes once, so that nobody should lose it by mistake.</summary>
    public bool OnBackButton()
    {
        if (!IsBeginning)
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
        Events.Add<GamesUpdatedEvent>(CloseWhenBegunElsewhere);
        _selectedUsers.AddRange(Users);
        NuxGuidedTourTaxonomy.TrackStartGameDialogView(Amount, Manager);
    }

    /// <summary>The same opponents may have been accepted on another device.</summary>
    private void CloseWhenBegunElsewhere()
    {
        if (!IsBeginning && ModelRoot.GamesManager.HasBegunGame)
            Close();
    }
}
