namespace Lexaloo.Goals;

/// <summary>What a season is called, says and looks like. All of it comes with the season's own content.</summary>
/// <param name="Key">As "rp_season_forest".</param>
public readonly record struct SeasonTheme(string Key)
{
    /// <summary>Before a season is known.</summary>
    public const string First = "rp_season_forest";

    public LocKey NameKey => SeasonTexts.KeyOf(Key, "season_name");

    public string Name => GetText("season_name");

    public string Greeting => GetText("season_greeting");

    public string Farewell => GetText("season_farewell");

    /// <summary>Whether its pictures and words ship or were fetched.</summary>
    public bool IsThere => Content.Has<string>($"{Key}/theme_config");

    /// <param name="name">As "icon".</param>
    public AssetRef<object>? GetPicture(string name) => AssetRef.Of($"{Key}/{name}");

    private string GetText(string key) => IsThere ? LocUtils.Packages?.Translator.T(Key, key) ?? "" : "";

    private sealed class SeasonTexts : LocKeyContainer
    {
        public static LocKey KeyOf(string season, string key) => MakeKey(season, key);
    }
}
