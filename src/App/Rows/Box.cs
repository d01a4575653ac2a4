namespace Lexaloo.App;

/// <summary>A package whose contents are a surprise: each time one of its rolls.</summary>
internal sealed class Box
{
    /// <summary>Begins with "mystery_box_".</summary>
    public string Id { get; set; } = "";

    /// <summary>Another package that holds it, for features that know it by a name of their own.</summary>
    public string? Package { get; set; }

    [RowId(typeof(ProtoMysteryBoxDefinition))]
    public string Look { get; set; } = "";

    /// <summary>Where the feature that gives the box looks up what may be in it, if it does.</summary>
    public string? Experiment { get; set; }

    public Roll[] Rolls { get; set; } = [];
}
