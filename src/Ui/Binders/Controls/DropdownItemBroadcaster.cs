using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Tells the text of the option that was chosen.</summary>
public sealed class DropdownItemBroadcaster : Component
{
    private Dropdown? _dropdown;

    /// <summary>Tells of the option that is chosen from the start.</summary>
    [Set]
    public bool BroadcastInitialState { get; set; } = true;

    [Set]
    public Signal<string> FunctionToCallWithDropdownItemValue { get; set; } = new();

    /// <summary>Templates wire the dropdown's change to it.</summary>
    public void OnDropdownValueChanged(int dropdownItemIndex)
    {
        if (_dropdown?.Options.ElementAtOrDefault(dropdownItemIndex) is { } option)
            FunctionToCallWithDropdownItemValue.Raise(option.Text);
    }

    protected override void OnCreated()
    {
        _dropdown = Object.Get<Dropdown>();
        if (BroadcastInitialState && _dropdown is not null)
            OnDropdownValueChanged(_dropdown.Value);
    }
}
