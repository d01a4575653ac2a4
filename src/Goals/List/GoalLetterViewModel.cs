namespace Lexaloo.Goals;

/// <summary>A letter of the word that a goal has the player lay.</summary>
public sealed class GoalLetterViewModel : ViewModelBase
{
    private LetterDescription _letter;

    public string Letter => $"{_letter.Letter}";

    public bool IsComplete => _letter.IsComplete;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _letter = (LetterDescription)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
