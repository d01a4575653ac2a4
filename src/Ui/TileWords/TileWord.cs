/*
 * Lays a word out as tiles, one per text element, and hides those left over. SetWord sizes and
 * places the row, fills in the letters, hangs the points on the last used tile and then publishes
 * the word through CurrentWord. The tile face arrives separately, given directly or loaded, and
 * ShowTiles keeps it for words set later. With LockVisibilityForAnimations on, the class still
 * hides tiles but leaves showing them to an animation. OnCreated has to run before a word is set,
 * as it settles the container that Fit measures.
 */
using System.Globalization;
using System.Numerics;
using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Words;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows a word as a row of tiles that fit into its width, if need be with the points at its end.</summary>
public class TileWord : Component
{
    /// <summary>
    /// Owned here: released before another face takes its place and when the component is
    /// destroyed.
    /// </summary>
    private AssetLoadHandler<Sprite>? _customTile;

    /// <summary>None for the game's own tiles.</summary>
    private Sprite? _tile;

    private Color? _letterColor;

    /// <summary>As many as the longest word has letters.</summary>
    [Set, RequireField]
    public TileLetter[] TileLetters { get; set; } = [];

    /// <summary>Gives the width; without one, its own box.</summary>
    [Set]
    public Box? ParentContainer { get; set; }

    /// <summary>The bubble with the points.</summary>
    [Set]
    public ToggleableVisibility? PointsContainer { get; set; }

    [Set]
    public TextGraphic? PointsLabel { get; set; }

    /// <summary>An animation shows the tiles.</summary>
    [Set]
    public bool LockVisibilityForAnimations { get; set; }

    /// <summary>The largest edge of a tile.</summary>
    [Set]
    public float DefaultTileSize { get; set; } = 25;

    [Set]
    public WordAlignment WordAlignment { get; set; }

    [Set]
    public Signal OnTileSizeUpdated { get; set; } = new();

    public Observable<string> CurrentWord { get; } = new("");

    /// <summary>
    /// Counts text elements, not chars, so a letter with a combining accent takes one tile. The cap
    /// keeps it usable as a slice bound on TileLetters.
    /// </summary>
    public int Length => Math.Min(new StringInfo(CurrentWord.Value).LengthInTextElements, TileLetters.Length);

    public bool ShowsPoints => PointsContainer is not null && PointsLabel is not null;

    /// <summary>The width of all tiles that show.</summary>
    public float WotdFullWidth =>
        TileLetters.Where(static tile => tile.IsVisible).Sum(static tile => tile.Object.Box!.Area.Width);

    public void SetWord(MoveData move)
    {
        if (!Enabled)
            return;
        // Only the first word of a move is shown; a move without one, or with an empty one, clears
        // the row.
        if (move.Words is [{ Length: > 0 } word, ..])
            SetWord(word, move.Points);
        else
            HideAll();
    }

    public void SetWord(LocWord word, int points) => SetWord(word.Text, points);

    /// <param name="points">Below 0 for none.</param>
    public void SetWord(string word, int points)
    {
        // An empty word leaves the row as it is; HideAll is what clears it. Further down,
        // ShowPoints relies on at least one letter, or it would ask for tile -1.
        if (!Enabled || word.Length == 0)
            return;
        var letters = LettersOf(word).ToList();
        Fit(letters.Count);
        SetLetters(letters);
        ShowPoints(letters.Count, points);
        // Comes last, so that listeners such as an animation find letters, sizes and points
        // already in place.
        CurrentWord.Value = word;
    }

    public void HideAll()
    {
        foreach (var tile in TileLetters)
            Hide(tile);
        PointsContainer?.SetVisibility(false);
        CurrentWord.Value = "";
    }

    /// <param name="style">None for the game's own tiles.</param>
    public void SetCustomTileset(CustomTileModel? style)
    {
        var look = TileStyleLook.Of(style);
        if (look.Face is null)
            SetCustomTileset(sprite: null);
        else
            Load(look.Face, look.Letters);
    }

    /// <param name="assetRef">None for the game's own tiles.</param>
    public void SetCustomTilesetAssetId(IAssetRef<Sprite>? assetRef)
    {
        if (assetRef is { IsValid: true })
            Load(assetRef, letterColor: null);
        else
            SetCustomTileset(sprite: null);
    }

    /// <param name="sprite">None for the game's own tiles.</param>
    public void SetCustomTileset(Sprite? sprite)
    {
        _customTile?.Release();
        ShowTiles(sprite, letterColor: null);
    }

    protected override void OnCreated()
    {
        if (TileLetters.Length == 0)
        {
            Log<TileWord>.Error("No tile letters initialized for use");
            // Once disabled, SetWord returns early and never reaches the code that needs a last
            // tile.
            Enabled = false;
        }
        // True when exactly one of the two is set; ShowsPoints is then false and no points appear.
        if (PointsContainer is null != PointsLabel is null)
            Log<TileWord>.Warn("Both pointsTransform AND pointsLabel need to be set to show points");
        ParentContainer ??= Object.Box;
        HideAll();
    }

    protected override void OnDestroyed() => _customTile?.Release();

    protected void SetLetters(IReadOnlyList<LetterDescription> letters)
    {
        foreach (var (index, tile) in TileLetters.Index())
        {
            // Tiles beyond the word are hidden even while an animation controls visibility.
            if (index >= letters.Count)
            {
                Hide(tile);
                continue;
            }
            tile.SetLetter(letters[index].Letter);
            tile.SetTileImage(_tile, _letterColor, letters[index].IsComplete);
            // The game's own tiles take the place of others only after a moment.
            if (!LockVisibilityForAnimations)
                tile.SetVisibility(_tile is not null || _customTile is not { IsSoonThere: true });
        }
        // Letters beyond the last tile are dropped with an error in the log; the rest of the word
        // still shows.
        if (letters.Count > TileLetters.Length)
        {
            Log<TileWord>.Error(
                "Word length ({0}) is longer than the length we support ({1})!",
                letters.Count,
                TileLetters.Length
            );
        }
    }

    /// <summary>Makes the tiles as large as the width allows, and puts them in their places.</summary>
    protected void Fit(int wordLength)
    {
        // The width is read right after a layout pass, so that it reflects the current layout.
        LayoutPass.Now(ParentContainer!);
        var size = Math.Min(ParentContainer!.Area.Width / wordLength, DefaultTileSize);
        var start = WordAlignment switch
        {
            WordAlignment.Right => -wordLength * size,
            WordAlignment.Center => -wordLength * size / 2,
            _ => 0,
        };
        // Put takes the middle of a tile, hence the half size. Five letters in a width of 100 get
        // size 20; centred, the row starts at -50 and the middles lie at -40, -20, 0, 20 and 40.
        // Aligned right, they run from -90 to -10.
        foreach (var (index, tile) in TileLetters.Index())
            tile.Put(start + size / 2 + index * size, size);
        OnTileSizeUpdated.Raise();
    }

    private static IEnumerable<LetterDescription> LettersOf(string word)
    {
        for (var each = StringInfo.GetTextElementEnumerator(word); each.MoveNext(); )
            yield return new(each.GetTextElement(), IsComplete: true);
    }

    private static void Hide(TileLetter tile) => tile.SetVisibility(false);

    private void ShowPoints(int wordLength, int points)
    {
        if (!ShowsPoints)
            return;
        if (points < 0)
        {
            PointsLabel!.Text = "";
            PointsContainer!.SetVisibility(false);
            return;
        }
        if (!LockVisibilityForAnimations)
            PointsContainer!.SetVisibility(true);
        Span<Vector3> corners = stackalloc Vector3[4];
        // A word too long for the row hangs its points on the last tile there is: nine letters on
        // seven tiles give index 6.
        TileLetters[Math.Min(wordLength, TileLetters.Length) - 1].Object.Box!.Corners(corners);
        PointsContainer!.Place.Position = corners[2];
        PointsLabel!.Text = points.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>The letters change their colour with the tiles, else nobody could read them meanwhile.</summary>
    private void Load(IAssetRef<Sprite> face, Color? letterColor)
    {
        // Asking again for the face already held neither releases nor reloads it.
        if (_customTile?.AssetId == face.Path)
            return;
        _customTile?.Release();
        _customTile = new(tile => ShowTiles(tile, letterColor), FailCustomTileset, ShowWord);
        // Starts only once the handler is in the field, because FailCustomTileset and SetLetters
        // read it there.
        _customTile.LoadAsync(face);
    }

    private void ShowWord()
    {
        if (!LockVisibilityForAnimations)
            foreach (var tile in TileLetters.Take(Length))
                tile.SetVisibility(true);
    }

    /// <summary>
    /// Both values are stored as well as applied, since SetLetters uses them for each later word.
    /// </summary>
    private void ShowTiles(Sprite? tile, Color? letterColor)
    {
        (_tile, _letterColor) = (tile, letterColor);
        foreach (var letter in TileLetters)
            letter.SetTileImage(tile, letterColor, isUsingDefaultBackground: true);
        ShowWord();
    }

    private void FailCustomTileset(Exception error)
    {
        Log<TileWord>.Error(error, "Failed to load custom tileset {0}", _customTile?.AssetId);
        ShowTiles(tile: null, letterColor: null);
    }
}
