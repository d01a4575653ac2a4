namespace Lexaloo.Ui;

/// <summary>The base of dialogs that introduce something.</summary>
public abstract class FTUEViewModelBase : DialogViewModelBase
{
    private bool _isAnswered;

    protected FTUECallbacks Callbacks { get; set; } = new();

    public void HandleClose() => Answer(Callbacks.OnContinue);

    public void OnNotNowPress() => Answer(Callbacks.OnNotNow);

    public void OnClosePressed() => Close();

    public override void WillClose()
    {
        base.WillClose();
        if (!_isAnswered)
            Callbacks.OnClose?.Invoke();
    }

    private void Answer(Action? action)
    {
        if (_isAnswered)
            return;
        _isAnswered = true;
        action?.Invoke();
        Close();
    }
}
