/*
 * Turns a collection's id into the theme key under which its assets lie, and reads its colour
 * theme by the same id. The manager is asked for through a function at each call, and while there
 * is none, there is no theme key and no core label.
 */
namespace Lexaloo.Goals;

/// <summary>The looks of the collections. Each is asked for by the collection's id.</summary>
public sealed class CollectionsDLCSystem : FollowingDLCSystemBase<CollectionsDataUpdatedEvent>
{
    private readonly ThemedAssetService _themes;
    private readonly Func<CollectionsManager?> _collections;

    public CollectionsDLCSystem(ThemedAssetService themes, Func<CollectionsManager?> collections)
        : base(themes) => (_themes, _collections) = (themes, collections);

    public override ThemedFeature Feature => ThemedFeature.Collections;

    protected override string DebugName => "CollectionsDLC";

    /// <param name="context">The id of a collection.</param>
    public override string? GetThemeKey(string? context) => _collections()?.GetCollectionModel(context)?.ThemeKey;

    /// <summary>Whether its pictures and words ship or were fetched.</summary>
    public bool HasTheme(string collectionId) =>
        GetThemeKey(collectionId) is { } key && Content.Has<string>($"{key}/theme_config");

    /// <summary>
    /// A collection without a theme configuration gets the light colours, as does one whose
    /// configuration names none.
    /// </summary>
    public PresetColorTheme GetColorTheme(string collectionId) =>
        _themes.GetThemeConfig(Feature, collectionId)?.GetPreset("color_theme", PresetColorTheme.Light)
        ?? PresetColorTheme.Light;

    protected override bool DoesCheckpointRequireCoreGroups(CheckpointContext context) =>
        context.CheckpointLocation is CheckpointLocation.RewardsPass or CheckpointLocation.Collections;

    /// <summary>
    /// Collections without a theme key are passed over, and a key that two of them share is given
    /// once. The list is a copy, so later changes to the collections don't disturb whoever walks
    /// through it.
    /// </summary>
    protected override IEnumerable<string> GetCoreAssetGroupLabels() =>
        _collections()
            ?.Model.Collections.Values.Select(static collection => collection.ThemeKey)
            .OfType<string>()
            .Where(static key => key.Length > 0)
            .Distinct()
            .ToList()
        ?? [];
}
