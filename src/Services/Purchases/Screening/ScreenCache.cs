/*
 * Keeps one JSON map in a file, from each player to the last verdict and the time it was written.
 * Both asking and writing load the whole file anew, so nothing is held in memory between calls.
 * Trouble with file access is logged and not thrown, and a failed read counts as an empty map,
 * which permits nobody to buy.
 */
using System.Globalization;
using System.Text;
using Brisko.Core.JsonUtil;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

/// <summary>Remembers on the device which players the back end sells to, for when it can't be asked.</summary>
internal sealed class ScreenCache(string path, TimeSpan life)
{
    private const int MostPlayers = 100;

    /// <summary>Only a fresh yes counts.</summary>
    public bool MayBuy(string player) =>
        Read().GetValueOrDefault(player) is Dictionary<string, object?> entry
        && !IsTooOld(entry)
        && CollectionsUtil.GetBool(CollectionsUtil.GetDictionaryOrDefault(entry, "result"), "success");

    public void Write(string player, bool mayBuy, string error = "")
    {
        var players = Read();
        players[player] = new Dictionary<string, object?>
        {
            ["result"] = new Dictionary<string, object?> { ["success"] = mayBuy, ["error"] = error },
            ["timestamp"] = TimeUtil.CurrentDateTime().ToString("o", CultureInfo.InvariantCulture),
        };
        // Above 100 players, entries that are too old or malformed are dropped. Fresh ones stay,
        // so the map may remain larger than that.
        if (players.Count > MostPlayers)
            foreach (var (old, entry) in players)
                if (entry is not Dictionary<string, object?> map || IsTooOld(map))
                    players.Remove(old);
        try
        {
            WholeFile.Write(path, Encoding.UTF8.GetBytes(Json.Serialize(players)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log<ScreenCache>.Error(e, "Something went wrong when attempting to cache screen result");
        }
    }

    /// <summary>
    /// An entry without a readable time counts as too old. So does one exactly at the limit: with a
    /// life of one hour, an entry from 12:00 no longer counts at 13:00.
    /// </summary>
    private bool IsTooOld(Dictionary<string, object?> entry) =>
        !DateTime.TryParse(
            CollectionsUtil.GetString(entry, "timestamp"),
            CultureInfo.InvariantCulture,
            DateTimeStyles.RoundtripKind,
            out var time
        )
        || TimeUtil.CurrentDateTime() - time >= life;

    private Dictionary<string, object?> Read()
    {
        try
        {
            if (File.Exists(path))
                return Json.Deserialize(File.ReadAllText(path)) as Dictionary<string, object?> ?? [];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log<ScreenCache>.Error(e, "Something went wrong when attempting to read cached screen results");
        }
        return [];
    }
}
