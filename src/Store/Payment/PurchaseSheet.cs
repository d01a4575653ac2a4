namespace Lexaloo.Store;

/// <summary>The store's question on the player's screen, whatever else is there.</summary>
public sealed class PurchaseSheet : IPurchaseSheet
{
    public async Task<bool> Confirm(string productId, string price)
    {
        var template = Content.Load<SceneObject>("store/PurchaseSheet");
        var sheet = (await template.Task)!.Clone(null).Get<PurchaseSheetViewModel>()!;
        sheet.Initialize(productId, price);
        var isConfirmed = await sheet.Answer;
        template.Release();
        return isConfirmed;
    }
}
