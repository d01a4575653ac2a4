/*
 * Unfolds the Pair of the card it is given into a list of two, the left one first; a card without
 * a pair leaves Cards as it was.
 */
namespace Lexaloo.People;

/// <summary>Two small cards side by side.</summary>
public sealed class YourMonthInWordsStatCardPairViewModel : ViewModelBase
{
    public IReadOnlyList<YourMonthInWordsStatCard> Cards { get; private set; } = [];

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data[0] is YourMonthInWordsStatCard { Pair: var (left, right) })
            Cards = [left, right];
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(Cards));
    }
}
