using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows the picture of the state; for any other state, the one that was there first.</summary>
public sealed class UISpriteSwitchBinder : UIStateBinderBase
{
    private Sprite? _defaultSprite;

    [Set]
    public StateSpritePair[] Sprites { get; set; } = [];

    [Set]
    public Picture? Target { get; set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        Target ??= Object.Get<Picture>();
        if (Target is null)
            Log<UISpriteSwitchBinder>.Warn($"There is no picture for the states on {Name}");
        _defaultSprite = Target?.Sprite;
    }

    protected override void OnStateChanged(object stateObject)
    {
        var state = TextOf(stateObject);
        Target
            .OrNull()
            ?.Sprite = Array.Find(Sprites, pair => pair.State == state) is { } row ? row.Sprite : _defaultSprite;
    }
}
