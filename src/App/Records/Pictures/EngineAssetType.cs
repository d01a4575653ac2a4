namespace Lexaloo.App;

/// <summary>What a picture becomes.</summary>
public enum EngineAssetType
{
    Sprite = 0,
    Texture = 1,
    Template = 2,
}
