using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Home;

/// <summary>Somebody to play with.</summary>
public sealed class NewGameOpponentViewModel : ViewModelBase
{
    public UserModel? Opponent { get; private set; }

    public string OpponentName => Opponent?.DisplayName ?? "";

    public string Subtitle => Opponent is null ? "" : ModelRoot.DiscoverManager.GetSubtitleForDiscoverCard(Opponent);

    public void OnPressed()
    {
        if (Opponent is { } opponent)
            ModelRoot.DialogManager.SpawnDialogWithData<CreateGameDialogViewModel>(
                opponent,
                ParentViewModel is CreateGameScreenViewModel { IsSearching: true }
                    ? GameCreateType.AlphaSearch
                    : DiscoverManager.GetDiscoverBaseCreateType(opponent.SourceSet.Value)
            );
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        Opponent = data[0] as UserModel;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(Opponent));
        NotifyPropertyChanged(nameof(OpponentName));
        NotifyPropertyChanged(nameof(Subtitle));
    }
}
