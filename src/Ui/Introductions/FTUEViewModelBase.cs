/*
 * Sees to it that an introduction is answered once. Answer notes the answer, tells that it is
 * seen, runs the callback and closes; WillClose calls OnClose only if no answer came before.
 */
namespace Lexaloo.Ui;

/// <summary>The base of dialogs that introduce something.</summary>
public abstract class FTUEViewModelBase : DialogViewModelBase
{
    private bool _isAnswered;
    private bool _isSeen;

    public abstract string ButtonLocKey { get; }

    protected FTUECallbacks Callbacks { get; set; } = new();

    public void HandleClose() => Answer(Callbacks.OnContinue);

    public void OnNotNowPress() => Answer(Callbacks.OnNotNow);

    public void OnClosePressed() => Close();

    public override void WillClose()
    {
        base.WillClose();
        // A dialog that counts as left isn't marked as seen by closing; without a Dialog it is.
        if (Dialog is not { IsLeft: true })
            TellSeen();
        if (!_isAnswered)
            Callbacks.OnClose?.Invoke();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // Where the button leads on, he has to choose.
        Dialog?.DismissOnTapOutside = ButtonLocKey == "dialog_got_it";
    }

    protected void TellSeen()
    {
        if (_isSeen)
            return;
        _isSeen = true;
        Callbacks.OnSeen?.Invoke();
    }

    private void Answer(Action? action)
    {
        if (_isAnswered)
            return;
        // Set before the callback and Close, so that neither can lead to a second answer or to
        // OnClose.
        _isAnswered = true;
        TellSeen();
        action?.Invoke();
        Close();
    }
}
