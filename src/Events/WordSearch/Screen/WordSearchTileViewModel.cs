/*
 * Holds one letter, handed over as the first piece of data on initialization, and notifies
 * whatever shows it.
 */
namespace Lexaloo.Events;

/// <summary>A letter among many.</summary>
public sealed class WordSearchTileViewModel : ViewModelBase
{
    public string Letter { get; private set; } = "";

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        Letter = (string)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(Letter));
    }
}
