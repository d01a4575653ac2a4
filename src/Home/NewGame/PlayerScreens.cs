using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Home;

public sealed class PlayerScreens(DialogManager dialogs) : IPlayerScreens
{
    public void ShowCreateGameDialog(UserModel opponent, GameCreateType createType) =>
        dialogs.SpawnDialogWithData<CreateGameDialogViewModel>(opponent, createType);
}
