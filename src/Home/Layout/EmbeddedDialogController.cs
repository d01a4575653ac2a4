namespace Lexaloo.Home;

/// <summary>Keeps the choice of a new opponent open beside the home screen of a tablet that lies.</summary>
public sealed class EmbeddedDialogController : EmbeddedDialogControllerBase<CreateGameScreenViewModel>
{
    protected override DialogController? Spawn(DialogManager dialogs) =>
        dialogs.SpawnEmbeddedDialogWithData<CreateGameScreenViewModel>();
}
