using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Players send only stickers that they have, in talks and with words.</summary>
internal sealed class Stickers : IBackendFeature
{
    public void Map(Routes routes) => routes.On<MessageWritten>(Check);

    public static bool Has(Call call, HqxId player, string? id) =>
        id != null
        && call.Options.Content.Economy.Products.TryGetValue(id, out var product)
        && product.Type == CoinProductType.Sticker
        && call.Feature<Wallet>().Has(call, player, id);

    /// <summary>Such a message says where the picture is, which is then all that is told of it.</summary>
    private static Reply? Check(Call call, MessageWritten news)
    {
        var message = news.Message;
        if (message.Meta!.Type.Value is not (MessageType.Sticker or MessageType.GameboardSticker))
            return null;
        var id = call
            .Options.Content.Economy.Products.FirstOrDefault(product => product.Value.Picture == message.Text)
            .Key;
        if (!Has(call, call.Player, id))
            return Reply.Refuse(400);
        message.Meta.StickerId = id;
        return null;
    }
}
