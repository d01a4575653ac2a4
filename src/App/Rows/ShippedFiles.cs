namespace Lexaloo.App;

/// <summary>Where the files lie that are made of rows and texts.</summary>
public static class ShippedFiles
{
    public const string Database = "ProtoDatabase.protodb";
    public const string Experiments = "optimizationDefaults.json";
    public const string Economy = "economy.json";
    public const string BackendRows = "backend-rows.json";
    public const string Catalog = "catalog.json";

    /// <summary>What the device's store sells.</summary>
    public const string PurchaseCatalog = "IAP/GOOGLE_PLAY.json";

    /// <param name="language">As in "de".</param>
    public static string Page(string language, string name) => $"pages/{language}/{name}.json";

    /// <summary>Of the page of that name as players of a server elsewhere read it, when that is another one.</summary>
    public static string Elsewhere(string page) => $"{page}-elsewhere";

    public static string FolderOfTexts(string locale) => $"texts/{locale}";

    public static string TextsOf(string locale, string package) => $"{FolderOfTexts(locale)}/{package}";
}
