using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>A small picture that players send with a word or in a talk.</summary>
public sealed record StickersModel(CoinProductModel CoinProduct)
{
    public string StickerId => CoinProduct.ProductIdentifier;

    /// <summary>Where its picture is. As a message it is sent by that.</summary>
    public string StickerUrl => CoinProduct.ClientDefinition?.IconAddress ?? "";

    public string DisplayName => CoinProduct.GetLocalizedProductName();

    public AssetRef<object>? Icon => CoinProduct.ClientDefinition?.IconRef;
}
