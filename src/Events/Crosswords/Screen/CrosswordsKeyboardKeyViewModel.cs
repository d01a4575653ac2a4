namespace Lexaloo.Events;

/// <summary>A key of the crossword's keyboard.</summary>
public sealed class CrosswordsKeyboardKeyViewModel : ViewModelBase
{
    [Set, RequireField]
    public string Key { get; set; } = "";

    public void OnKeyPress() => ModelRoot.CrosswordsUIManager.PressKey(Key);
}
