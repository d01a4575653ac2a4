using Lexaloo.People;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Home;

/// <summary>Keeps the choice of a new opponent open beside the home screen of a tablet that lies.</summary>
public sealed class EmbeddedDialogController : WidgetBase
{
    private DialogController? _embedded;

    protected override void OnEnabled()
    {
        Display.Resized += ShowOrHide;
        ShowOrHide();
    }

    protected override void OnDisabled()
    {
        Display.Resized -= ShowOrHide;
        Hide();
    }

    private void ShowOrHide()
    {
        if (!SidePane.Exists)
        {
            Hide();
            return;
        }
        if (!_embedded.IsNullOrClosed() || ModelRoot?.Find<DialogManager>() is not { } dialogs)
            return;
        // What covers the whole screen would hide it.
        Destroy<CreateGameScreenViewModel>(dialogs);
        Destroy<ChatScreenViewModel>(dialogs);
        _embedded = dialogs.SpawnEmbeddedDialogWithData<CreateGameScreenViewModel>();
    }

    private void Hide()
    {
        // At the end of the app it goes with everything else.
        if (ModelRoot is not null)
            _embedded?.Close();
        _embedded = null;
    }

    private static void Destroy<T>(DialogManager dialogs)
        where T : DialogViewModelBase => dialogs.DialogStack.GetDialog<T>()?.Dialog?.DestroyDialogImmediately();
}
