namespace Lexaloo.Events;

/// <summary>A word of the list, with the colour of its bar once it is found.</summary>
public sealed class WordSearchFindableWordViewModel : ViewModelBase, IEventSubscriber<WordSearchChangedEvent>
{
    private const float PulseDelay = 0.5f;
    private const float BetweenPulses = 0.05f;
    private const float PulseSeconds = 0.25f;
    private const float LargestJump = 1.25f;
    private const float JumpSeconds = 0.1f;

    private WordSearchEntry _entry = null!;

    public string Word => _entry.Word;

    public bool IsFound => _entry.Board.WordsFound.Exists(found => found.Word == Letters);

    /// <summary>That of its bar.</summary>
    public Color? BarColor => IsFound ? WordSearchColors.Of(_entry.Board, Letters) : null;

    private string Letters => WordSearchHelper.WithoutSpaces(Word);

    public void OnEvent(WordSearchChangedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _entry = (WordSearchEntry)data[0]!;
        base.InitializeInternal(parent, data);
        Events.Add<WordSearchChangedEvent>(this);
        NotifyEverything();
        if (!IsFound)
            Pulse(place: (int)data[1]!);
    }

    /// <summary>The word was found.</summary>
    internal void Jump() =>
        new Sequence()
            .Append(Place.ScaleTo(LargestJump, JumpSeconds).Ease(Ease.OutQuad))
            .Append(Place.ScaleTo(1, PulseSeconds).Ease(Ease.OutBack))
            .On(this);

    /// <summary>Shows what is left when the player comes, one after the other.</summary>
    private void Pulse(int place) =>
        new Sequence()
            .Append(Place.ScaleTo(1.12f, PulseSeconds).Ease(Ease.OutQuad))
            .Append(Place.ScaleTo(1, PulseSeconds).Ease(Ease.InQuad))
            .Delay(PulseDelay + place * BetweenPulses)
            .On(this);
}
