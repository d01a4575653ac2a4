namespace Lexaloo.Ui;

/// <summary>
/// Who hears of the back key, one of each kind of thing on the screen. Whoever wants it puts itself into its slot, and
/// empties that when it goes.
/// </summary>
/// <param name="navigation">Asked at each press, since it may come later.</param>
public sealed class BackButtonStack(IBackButtonManager manager, Func<INavigationManager?> navigation)
{
    /// <summary>Every press that counts, whoever takes it.</summary>
    public event Action? Pressed;

    public IBackButtonHandler? InputDisablerHandler { get; set; }
    public IBackButtonHandler? OverlayHandler { get; set; }
    public IBackButtonHandler? TooltipHandler { get; set; }
    public IBackButtonHandler? DialogHandler { get; set; }
    public IBackButtonHandler? HUDHandler { get; set; }
    public IBackButtonHandler? SettingsMenuHandler { get; set; }

    /// <summary>Gets what nobody else has taken.</summary>
    public IBackButtonHandler? DefaultHandler { get; set; }

    // In the order in which they are asked.
    private IBackButtonHandler?[] Handlers =>
        [InputDisablerHandler, OverlayHandler, TooltipHandler, DialogHandler, HUDHandler, SettingsMenuHandler];

    public void OnBackButton()
    {
        if (!manager.IsEnabled || navigation()?.IsNavigating.Value == true)
            return;
        using var deed = Deed.Begin();
        Pressed?.Invoke();
        if (!Array.Exists(Handlers, static handler => handler?.OnBackButton() == true))
            DefaultHandler?.OnBackButton();
    }
}
