namespace Lightbox;

/// <summary>Sprites by name that share one texture. The parts that a drawing names make one.</summary>
public sealed class SpriteAtlas : StageItem
{
    private readonly Dictionary<string, Sprite> _sprites = [];

    public SpriteAtlas(string name, IEnumerable<Sprite> sprites)
    {
        Name = name;
        foreach (var sprite in sprites)
            _sprites[sprite.Name] = sprite;
    }

    public override string Name { get; set; }

    public IReadOnlyCollection<Sprite> Sprites => _sprites.Values;

    public Sprite? Find(string name) => _sprites.GetValueOrDefault(name);

    public override void Destroy()
    {
        IsDestroyed = true;
        foreach (var sprite in _sprites.Values)
            sprite.Destroy();
    }
}
