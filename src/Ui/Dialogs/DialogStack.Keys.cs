using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

// What keys do to the top dialog.
public sealed partial class DialogStack
{
    private const float Pause = 0.5f;

    private double _lastSurprise = double.NegativeInfinity;

    /// <summary>
    /// Who goes on pressing keys means what was there when he began: a dialog that has just come takes none until he has
    /// paused. Clicks are told apart by their place too, which keys don't have.
    /// </summary>
    internal bool TakesKeys => _ways == 0 && Clock.Now - _lastSurprise >= Pause;

    public bool OnBackButton() => FirstDialog() is not null && (!IsKeyMeant() || Dismiss());

    /// <summary>Taps the dialog's main button, or its only one, unless that costs something. Screens have keys of their own.</summary>
    public void OnEnter()
    {
        if (
            Selection.Object?.Get<TextInput>() is null
            && FirstDialog() is { IsScreen: false, IsEmbedded: false } dialog
            && FindMainButton(dialog) is { } button
            && IsKeyMeant()
        )
            Touches.TryTap(button.Object);
    }

    private bool IsKeyMeant()
    {
        if (TakesKeys)
            return true;
        _lastSurprise = Clock.Now;
        return false;
    }

    private static BasicButtonBase? FindMainButton(DialogBase dialog)
    {
        BasicButtonBase[] buttons = [.. dialog.Object.Below<BasicButtonBase>()];
        var main = Array.FindAll(buttons, static button => button.Purpose == ButtonPurpose.Main);
        // While the main one waits for something to be written, the only one left is the way out. Cards side by side each
        // have their own.
        return
            Array.FindAll(main is [] ? buttons : main, static button =>
                button.IsReactive && Touches.IsOnScreen(button.Object)
            )
                is [{ Purpose: ButtonPurpose.Main or ButtonPurpose.Other } only]
            ? only
            : null;
    }
}
