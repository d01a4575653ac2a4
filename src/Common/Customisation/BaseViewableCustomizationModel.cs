using Newtonsoft.Json;

namespace Lexaloo.Common.Customisation;

/// <summary>An item that knows where the player has seen it.</summary>
public abstract class BaseViewableCustomizationModel
{
    [JsonProperty("seenCustomizationSections")]
    private List<CustomizationSection>? _seenCustomizationSections;

    public bool HasBeenSeen(CustomizationSection customizationSection) =>
        _seenCustomizationSections?.Contains(customizationSection) ?? false;

    public void MarkAsSeen(CustomizationSection section) => (_seenCustomizationSections ??= []).Add(section);
}
