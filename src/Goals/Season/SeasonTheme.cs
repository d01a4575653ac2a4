namespace Lexaloo.Goals;

/// <summary>What a season is called, says and looks like.</summary>
/// <param name="Key">As "forest".</param>
public readonly record struct SeasonTheme(string Key)
{
    public LocKey NameKey => LocMain.Key($"season_{Key}");

    public string Name => LocMain.Text($"season_{Key}");

    public string Greeting => LocMain.Text($"season_greeting_{Key}");

    public string Farewell => LocMain.Text($"season_farewell_{Key}");

    /// <param name="name">As "icon".</param>
    public AssetRef<object>? GetPicture(string name) => AssetRef.Of($"pictures/pass/{Key}/{name}");
}
