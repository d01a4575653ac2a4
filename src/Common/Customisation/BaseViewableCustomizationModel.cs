using Newtonsoft.Json;

namespace Lexaloo.Common.Customisation;

/// <summary>An item that knows where the player has seen it.</summary>
public abstract class BaseViewableCustomizationModel
{
    [JsonProperty("seenCustomizationSections")]
    public List<CustomizationSection>? SeenSections { get; private set; }

    public bool HasBeenSeen(CustomizationSection customizationSection) =>
        SeenSections?.Contains(customizationSection) ?? false;

    public void MarkAsSeen(CustomizationSection section) => (SeenSections ??= []).Add(section);
}
