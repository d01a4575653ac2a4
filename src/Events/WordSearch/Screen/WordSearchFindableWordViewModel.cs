namespace Lexaloo.Events;

/// <summary>A word of the list, with the colour of its bar once it is found.</summary>
public sealed class WordSearchFindableWordViewModel : ViewModelBase, IEventSubscriber<WordSearchChangedEvent>
{
    public string Word { get; private set; } = "";

    public bool IsFound =>
        ModelRoot.WordSearchManager.BoardModel?.WordsFound.Exists(found =>
            found.Word == WordSearchHelper.WithoutSpaces(Word)
        ) == true;

    public void OnEvent(WordSearchChangedEvent eventData) => NotifyPropertyChanged(nameof(IsFound));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        Word = (string)data[0]!;
        base.InitializeInternal(parent, data);
        Events.Add<WordSearchChangedEvent>(this);
        NotifyEverything();
    }
}
