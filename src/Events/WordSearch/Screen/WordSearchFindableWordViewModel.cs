namespace Lexaloo.Events;

/// <summary>A word of the list, with the colour of its bar once it is found.</summary>
public sealed class WordSearchFindableWordViewModel : ViewModelBase, IEventSubscriber<WordSearchChangedEvent>
{
    private const float PulseDelay = 0.5f;
    private const float PulseSeconds = 0.25f;
    private const float LargestJump = 1.25f;
    private const float JumpSeconds = 0.1f;

    private WordSearchEntry _entry = null!;

    public string Word => _entry.Word;

    public bool IsFound => Order >= 0;

    /// <summary>That of its bar.</summary>
    public Color? BarColor => IsFound ? WordSearchColors.At(Order) : null;

    /// <summary>Among those that were found; -1 before.</summary>
    private int Order => _entry.Board.WordsFound.FindIndex(found => found.Word == WordSearchHelper.WithoutSpaces(Word));

    public void OnEvent(WordSearchChangedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _entry = (WordSearchEntry)data[0]!;
        base.InitializeInternal(parent, data);
        Events.Add<WordSearchChangedEvent>(this);
        NotifyEverything();
        if (!IsFound)
            Pulse();
    }

    /// <summary>It was found.</summary>
    internal void Jump() =>
        new Sequence()
            .Append(Place.ScaleTo(LargestJump, JumpSeconds).Ease(Ease.OutQuad))
            .Append(Place.ScaleTo(1, PulseSeconds).Ease(Ease.OutBack))
            .On(this);

    /// <summary>Shows what is left when the player comes.</summary>
    private void Pulse() =>
        new Sequence()
            .Insert(PulseDelay, Place.ScaleTo(1.12f, PulseSeconds).Ease(Ease.OutQuad))
            .Insert(PulseDelay + PulseSeconds, Place.ScaleTo(1, PulseSeconds).Ease(Ease.InQuad))
            .On(this);
}
