namespace Lexaloo.Clubs;

/// <summary>A row of coloured squares.</summary>
public sealed class PuzzleSquaresViewModel : ViewModelBase
{
    private string _row = "";

    public string First => At(0);

    public string Second => At(1);

    public string Third => At(2);

    public string Fourth => At(3);

    public string Fifth => At(4);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _row = (string)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    private string At(int place) => place < _row.Length ? $"{_row[place]}" : "0";
}
