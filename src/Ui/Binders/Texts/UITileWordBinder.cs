using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Words;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows a word in tiles, if need be with its points and in a style of its own.</summary>
public sealed class UITileWordBinder : UIBinderBase
{
    /// <summary>Without one, that beside it.</summary>
    [Set]
    public TileWord? Target { get; set; }

    /// <summary>A text, a word of a language, a move, or a list of letters.</summary>
    [Set]
    public PropertyIndexPair BindProperty { get; set; }

    [Set, Gives(typeof(int))]
    public PropertyIndexPair PointsProperty { get; set; }

    /// <summary>A tile style or its id, or a picture or a reference to it. Nothing is the game's own tiles.</summary>
    [Set]
    public PropertyIndexPair CustomTilesetProperty { get; set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        Target ??= Object.Get<TileWord>();
    }

    protected override void OnBind()
    {
        BindCustomTileset();
        BindTileWord();
    }

    private void BindTileWord()
    {
        if (!BindProperty.IsBound || Target is not { } target)
            return;
        var points = !PointsProperty.IsBound ? -1 : GetPropertyValue<int>(PointsProperty);
        switch (GetPropertyValue<object>(BindProperty))
        {
            case null:
                target.HideAll();
                break;
            case string text:
                target.SetWord(text, points);
                break;
            case LocWord word:
                target.SetWord(word, points);
                break;
            case MoveData move:
                target.SetWord(move);
                break;
            case IReadOnlyList<LetterDescription> letters:
                (target as TileWordPersonalGoalsList)?.SetWord(letters);
                break;
            case var other:
                Log<UITileWordBinder>.Warn("Unsupported word type received {0}", other.GetType());
                break;
        }
    }

    private void BindCustomTileset()
    {
        if (!CustomTilesetProperty.IsBound)
            return;
        switch (GetPropertyValue<object>(CustomTilesetProperty))
        {
            case null:
                Target?.SetCustomTileset(sprite: null);
                break;
            case CustomTileModel style:
                Target?.SetCustomTileset(style);
                break;
            case string id:
                Target?.SetCustomTileset(ModelRoot?.CustomTilesManager.GetStaticData(id));
                break;
            case Sprite sprite:
                Target?.SetCustomTileset(sprite);
                break;
            case IAssetRef<Sprite> reference:
                Target?.SetCustomTilesetAssetId(reference);
                break;
            case var other:
                Log<UITileWordBinder>.Error(
                    "Unknown tile type {0}, in property={1}, gameObject={2}",
                    other.GetType(),
                    CustomTilesetProperty.PropertyName,
                    TraceSource
                );
                break;
        }
    }
}
