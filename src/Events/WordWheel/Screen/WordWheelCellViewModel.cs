namespace Lexaloo.Events;

/// <summary>A square above the wheel. What is found lies there in the player's own tiles.</summary>
public sealed class WordWheelCellViewModel : ViewModelBase, IPointerDown, IPointerUp
{
    private const float LargestTile = 1.5f;
    private const float FallSeconds = 0.3f;
    private const float GlowSeconds = 1.2f;
    private const float BetweenTiles = 0.07f;
    private const float LargestJump = 1.2f;
    private const float JumpSeconds = 0.15f;
    private const float LongPressSeconds = 0.6f;

    private WheelCell? _cell;
    private TileStyleLook _look;
    private Routine? _press;
    private float _size;

    [Set, RequireField]
    public SceneObject Tile { get; set; } = null!;

    public string Letter { get; private set; } = "";

    public bool IsSquare => _cell?.IsSquare == true;

    /// <summary>A hint has just opened it.</summary>
    public bool IsGlowing { get; private set; }

    public bool IsFilled => Letter != "";

    public IAssetRef<Sprite>? TilesetAssetId => _look.Face;

    public Color? LetterLabelColor => _look.Letters;

    public Color? PointsLabelColor => _look.Letters;

    private WordWheelScreenViewModel? Screen => Object.Above<WordWheelScreenViewModel>();

    /// <summary>A long press tells what the word means.</summary>
    public void OnPointerDown(PointerEvent e) => _press = StartRoutine(LookUp());

    public void OnPointerUp(PointerEvent e) => StopRoutine(_press);

    /// <param name="order">Its place among those that get their letters now.</param>
    /// <param name="isHint">The player has to find it among the others.</param>
    internal void Fill(string letter, int order, bool isHint)
    {
        if (Object.IsActive)
            StartRoutine(isHint ? Reveal(letter) : Fall(letter, order));
        else
            Show(letter);
    }

    /// <summary>Until so many letters lie there.</summary>
    internal static float SecondsToFill(int letters) => (letters - 1) * BetweenTiles + FallSeconds;

    internal void Clear() => Show("");

    /// <summary>The word was found before.</summary>
    internal void Jump() =>
        new Sequence()
            .Append(Tile.Place.ScaleTo(LargestJump * _size, JumpSeconds).Ease(Ease.OutQuad))
            .Append(Tile.Place.ScaleTo(_size, JumpSeconds).Ease(Ease.InQuad))
            .On(this);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _cell = (WheelCell)data[0]!;
        _size = Tile.Place.LocalScale.X;
        base.InitializeInternal(parent, data);
        _look = TileStyleLook.Of(ModelRoot.CustomTilesManager.GetShownStyle(game: null, isLocalPlayer: true));
        Letter = Screen?.LetterAt(_cell.Place) ?? "";
        NotifyEverything();
    }

    private IEnumerator<object?> Fall(string letter, int order)
    {
        yield return Wait.Seconds(order * BetweenTiles);
        Show(letter);
        Tile.Place.ScaleTo(LargestTile, FallSeconds).From().Ease(Ease.OutBack).On(this);
    }

    /// <summary>Once nothing lies over it any more.</summary>
    private IEnumerator<object?> Reveal(string letter)
    {
        yield return Wait.Until(() => ModelRoot.DialogManager.DialogStack.FirstDialog()?.ViewModel == Screen);
        IsGlowing = true;
        yield return Fall(letter, order: 0);
        yield return Wait.Seconds(GlowSeconds);
        IsGlowing = false;
        NotifyPropertyChanged(nameof(IsGlowing));
    }

    private void Show(string letter)
    {
        Letter = letter;
        NotifyEverything();
    }

    private IEnumerator<object?> LookUp()
    {
        yield return Wait.Seconds(LongPressSeconds);
        Screen?.ShowMeaning(_cell!.Place);
    }
}
