/*
 * Holds one player's unsettled credits in a dictionary by RewardClaim and writes the whole list as
 * JSON to the preferences after each save or removal. The constructor reads the list back, so
 * credits outlive a restart. IncentivizedCreditQueue works on the same credit objects, so a
 * changed NotificationCount is in memory at once but reaches the preferences only through
 * SaveCredit.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.Util;
using Members = System.Collections.Generic.Dictionary<string, object?>;

namespace Brisko.Ads.Engine;

/// <summary>Keeps what a player is owed until the ad server has said what comes of it. Others of this device have their own.</summary>
internal sealed class PendingCreditStorage
{
    private const string Key = "unidrav_adengine_pendingcredits";
    private const string ListKey = "pendingCredits";

    private readonly PreferencesBase _preferences;
    /// <summary>
    /// Player "42" gets the key "unidrav_adengine_pendingcredits42". It is fixed at construction,
    /// so another player needs another instance.
    /// </summary>
    private readonly string _key;
    private readonly Dictionary<string, UniDravCredit> _credits = [];

    /// <param name="player">To whom it is owed.</param>
    public PendingCreditStorage(PreferencesBase preferences, string player)
    {
        (_preferences, _key) = (preferences, $"{Key}{player}");
        if (Json.Deserialize(preferences.GetString(_key)) is not Members stored)
            return;
        foreach (var credit in CollectionsUtil.GetListOrDefault<Members>(stored, ListKey).Select(Read))
        {
            // Stored entries that lack one of the needed texts are left out, and vanish from the
            // preferences with the next write. If a claim occurs twice, the later entry wins.
            if (credit.IsComplete)
                _credits[credit.RewardClaim] = credit;
        }
    }

    /// <summary>
    /// A copy, because the queue saves and removes credits while it loops over this list.
    /// </summary>
    public IReadOnlyList<UniDravCredit> GetPendingCredits() => [.. _credits.Values];

    public void SaveCredit(UniDravCredit credit)
    {
        // A credit with a known RewardClaim replaces the old one, so saving again after each count
        // adds no second entry.
        _credits[credit.RewardClaim] = credit;
        Write();
    }

    public void RemoveCredit(UniDravCredit credit)
    {
        _credits.Remove(credit.RewardClaim);
        Write();
    }

    /// <summary>
    /// The keys must match those in Write, or a value is lost at the next start. A missing text is
    /// read as "", which IsComplete may then turn down.
    /// </summary>
    private static UniDravCredit Read(Members credit)
    {
        return new()
        {
            ImpressionId = Text("impressionId"),
            ProviderPayload = Text("providerPayload"),
            ProviderPayloadSignature = Text("providerPayloadSignature"),
            RewardClaim = Text("rewardClaim"),
            RewardClaimSignature = Text("rewardClaimSignature"),
            SlotName = Text("slotName"),
            SurfaceName = Text("surfaceName"),
            LineItemId = CollectionsUtil.GetInt(credit, "lineItemId"),
            CreativeId = CollectionsUtil.GetInt(credit, "creativeId"),
            NotificationCount = CollectionsUtil.GetInt(credit, "notificationCount"),
        };

        string Text(string key) => CollectionsUtil.GetString(credit, key, "");
    }

    // The app may be killed at any moment.
    private void Write()
    {
        var credits = _credits.Values.Select(static credit =>
            (object?)
                new Members
                {
                    ["impressionId"] = credit.ImpressionId,
                    ["providerPayload"] = credit.ProviderPayload,
                    ["providerPayloadSignature"] = credit.ProviderPayloadSignature,
                    ["rewardClaim"] = credit.RewardClaim,
                    ["rewardClaimSignature"] = credit.RewardClaimSignature,
                    ["slotName"] = credit.SlotName,
                    ["surfaceName"] = credit.SurfaceName,
                    ["lineItemId"] = credit.LineItemId,
                    ["creativeId"] = credit.CreativeId,
                    ["notificationCount"] = credit.NotificationCount,
                }
        );
        // ToList runs the lazy Select here, so the serializer gets a finished list.
        _preferences.SetString(_key, Json.Serialize(new Members { [ListKey] = credits.ToList() }));
        _preferences.Save();
    }
}
