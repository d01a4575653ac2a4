namespace Brisko.Ads.Engine;

/// <summary>Which ad it is, for whoever looks into it.</summary>
/// <param name="Revenue">In dollars, for being shown once.</param>
public sealed record LoadedAdDetails(
    string SlotName,
    string SlotType,
    string CreativeType,
    int LineItemId,
    int CreativeId,
    string ProviderId,
    double Revenue
)
{
    internal static LoadedAdDetails Of(LineItem item) =>
        new(
            item.AdSlotName,
            $"{item.Type}",
            $"{item.CreativeType}",
            item.LineItemId,
            item.CreativeId,
            item.ProviderId,
            item.Revenue
        );
}
