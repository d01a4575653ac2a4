using System.Text;
using Brisko.Core.JsonUtil;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

/// <summary>The file from which the next start has products and prices before anybody answers.</summary>
public sealed class CatalogCache(string path)
{
    private string? _saved;

    /// <returns>Null when there is none that can be read.</returns>
    public CachedCatalog? Load()
    {
        if (!File.Exists(path))
            return null;
        try
        {
            var root = Json.Deserialize(File.ReadAllText(path)) as Dictionary<string, object?> ?? [];
            var items = CollectionsUtil
                .GetListOrThrow<Dictionary<string, object?>>(root, "catalog")
                .Select(PurchasableItem.FromDictionary)
                .OfType<PurchasableItem>();
            var time = TimeUtil.TimestampToDateTime(CollectionsUtil.GetLongOrThrow(root, "timestamp"));
            return new CachedCatalog([.. items], time);
        }
        catch (Exception e)
            when (e is IOException or UnauthorizedAccessException or InvalidDataException or FormatException)
        {
            Log<CatalogCache>.Warn(e, "Exception while loading the catalog.");
            return null;
        }
    }

    /// <summary>Writes nothing when nothing is new.</summary>
    /// <returns>False, and the file is as it was, when it couldn't be written.</returns>
    public bool Save(CachedCatalog catalog)
    {
        var items = Json.Serialize(catalog.Items.Select(item => item.ToDictionary()));
        if (items == _saved)
            return true;
        var text = $$"""{"timestamp":{{TimeUtil.DateTimeToTimestamp(catalog.CatalogTimestamp)}},"catalog":{{items}}}""";
        try
        {
            WholeFile.Write(path, Encoding.UTF8.GetBytes(text));
            _saved = items;
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log<CatalogCache>.Warn(e, "Could not save cached catalog.");
            return false;
        }
    }
}
