using Lexaloo.People;

namespace Lexaloo.Home;

public sealed class PlayerScreens(DialogManager dialogs) : IPlayerScreens
{
    public void ShowCreateGameDialog(UserModel opponent, GameCreateType createType) =>
        dialogs.SpawnDialogWithData<CreateGameDialogViewModel>(opponent, createType);

    public Task ShowInvitingPlayer(UserModel opponent, Action accept)
    {
        PlayerCardModel[] cards = [new(opponent, "sog_screen", accept)];
        return dialogs.SpawnDialogWithData<PlayerCardCarouselDialogViewModel>(opponent.HqxId, cards)?.WhenClosed
            ?? Task.CompletedTask;
    }
}
