namespace Lexaloo.Board;

/// <summary>Keeps the dictionary open beside the board of a tablet that lies.</summary>
public sealed class EmbeddedDictionaryController : EmbeddedDialogControllerBase<DictionaryScreenViewModel>
{
    protected override DialogController? Spawn(DialogManager dialogs) =>
        ModelRoot?.Find<DictionaryUIManager>()?.ShowEmbeddedDictionaryScreen();
}
