namespace Lexaloo.Events;

/// <summary>The words that aren't in the grid.</summary>
public sealed class WordWheelBonusWordsViewModel : DialogViewModelBase
{
    private string _words = "";

    public string BonusWords => _words;

    public bool NoBonusWords => _words == "";

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _words))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
