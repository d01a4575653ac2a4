/*
 * Shows one row of the list of games, with texts and scores worked out from its number alone.
 * Remove hands the number and the cell's place to the parent.
 */
using Lexaloo.Ui;

namespace Lexaloo.Client.Gallery;

/// <summary>One of many games, whose scores follow from its number.</summary>
public sealed class SampleGameViewModel : ViewModelBase
{
    private static readonly string[] Names = ["Maya", "Émile", "Ada", "Bruno", "Zoë"];

    private int _game;
    private CellMetaData? _place;

    /// <summary>
    /// Game 7 is Ada 7, who played a word for 12, at 49 to 77.
    /// </summary>
    public string PlayerName => $"{Names[_game % Names.Length]} {_game}";

    public string News => $"played a word for {_game % 47 + 5}";

    public int Mine => _game * 7 % 400;

    public int Theirs => _game * 11 % 400;

    public void Remove()
    {
        if (_place is { } place)
            (ParentViewModel as SampleGamesViewModel)?.Remove(_game, place);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Only the number is validated. Without a CellMetaData the place is null, and Remove does
        // nothing.
        if (!ValidateArguments(data[..1], out _game))
            return;
        _place = data[1] as CellMetaData;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
