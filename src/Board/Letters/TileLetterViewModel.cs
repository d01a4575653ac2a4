/*
 * Shows one letter and a number, taken from the arguments of its initialization. The first
 * argument may be a TileLetterModel, a LocLetter, a string or a char, and is kept as it came. A
 * tap hands it to the parent if that implements ITileLetterClickHandler, and is only logged
 * otherwise. The tileset is set separately and changes the look alone.
 */
using Lexaloo.Simulation.Words;

namespace Lexaloo.Board;

/// <summary>A letter tile that only shows, or can be tapped.</summary>
public class TileLetterViewModel : ViewModelBase
{
    private object? _passedModel;
    private TileStyleLook _look;

    public string Letter { get; private set; } = "";

    /// <summary>Its points, or how many of it there are.</summary>
    public int Points { get; private set; }

    /// <summary>It stands for any letter.</summary>
    public bool IsBlank => string.IsNullOrWhiteSpace(Letter);

    /// <summary>
    /// False for a count of 0 too, not only for a letter without points.
    /// </summary>
    public bool ArePointsVisible => Points > 0;

    /// <summary>None for the game's own tiles.</summary>
    public IAssetRef<Sprite>? TilesetAssetId => _look.Face;

    public Color? LetterLabelColor => _look.Letters;

    public Color? PointsLabelColor => _look.Letters;

    public void SetCustomTileset(CustomTileModel? style)
    {
        _look = TileStyleLook.Of(style);
        NotifyEverything();
    }

    public void HandleClick()
    {
        if (ParentViewModel is ITileLetterClickHandler handler)
            handler.HandleTileClick(_passedModel!);
        else
            Log<TileLetterViewModel>.Info(
                "Attempted to call ITileLetterClickHandler.HandleTileClick, but parent ViewModel does not implement that interface"
            );
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data.Length == 0)
        {
            Log<TileLetterViewModel>.Error("Need to pass at least a letter to the TileLetterViewModel");
            return;
        }
        // The second argument is optional: if it is missing or isn't an int, the points are 0. A
        // TileLetterModel brings its own number instead.
        var points = data.ElementAtOrDefault(1) as int? ?? 0;
        switch (_passedModel = data[0])
        {
            case TileLetterModel model:
                (Letter, Points) = (model.Letter.ToUpperInvariant(), model.Amount);
                break;
            case LocLetter letter:
                (Letter, Points) = (letter.Text, points);
                break;
            // The arguments 'q' and 10 give "Q" and 10, whereas a LocLetter keeps its text
            // unchanged.
            case string or char:
                (Letter, Points) = ($"{data[0]}".ToUpperInvariant(), points);
                break;
            default:
                Log<TileLetterViewModel>.Error("Invalid letter type {0}", data[0]?.GetType());
                return;
        }
        base.InitializeInternal(parent, data);
        Object.Name = $"Letter {Letter}";
        NotifyEverything();
    }
}
