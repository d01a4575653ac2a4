namespace Lightbox.Templates;

/// <summary>Gives what the fields of a template name by address.</summary>
internal interface ITemplateReferences
{
    /// <summary>Whether things of this type are named by an address.</summary>
    bool IsAsset(Type type);

    /// <returns>False when there is none; what exists but isn't loaded is none too.</returns>
    bool TryFindAsset(Type type, string address, out object? asset);

    SceneObject? FindTemplate(string address);
}
