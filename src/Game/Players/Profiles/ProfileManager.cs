using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>The profiles of all players that are known, by their accounts.</summary>
public sealed class ProfileManager : InjectableBaseWithModel<ProfileManagerModel>
{
    private readonly INetworkAccountService _service;
    private readonly BadgeManager _badges;
    private readonly Outbox _outbox;

    public ProfileManager(INetworkAccountService service, BadgeManager badges, Outbox outbox)
    {
        (_service, _badges, _outbox) = (service, badges, outbox);
        Init(badges, outbox);
    }

    public OwnChanges OwnChanges { get; } = new();

    public ProfileModel? GetProfile(Pid id) => Model.ProfileMap.GetValueOrDefault(id);

    public ProfileModel GetOrAddProfile(Pid id) => Model.ProfileMap.GetOrAddEntry(id);

    public ProfileModel CreateOrUpdateProfileModelFromResponse(UserResponse response)
    {
        var profile = GetOrAddProfile(response.BriskoAccountId);
        profile.UpdateFromResponse(response);
        if (response.LatestBadges is { } badges)
        {
            profile.BadgeCount = response.BadgeCount;
            _badges.MergeBadgeUserData(profile, badges);
        }
        // The next start shows faces before anybody is asked.
        Save();
        return profile;
    }

    /// <summary>Changes the profile of whoever is logged in.</summary>
    /// <param name="updatedFields">Only what changes, under the keys of <see cref="Profile"/>.</param>
    /// <param name="onRefused">Gets what the back end says about a refusal. What is on its way isn't refused.</param>
    public async Task<NetworkAccountUpdateProfileResponse?> UpdateProfile(
        ProfileModel profile,
        IReadOnlyDictionary<string, object?> updatedFields,
        Action<string?>? onRefused = null
    )
    {
        if (updatedFields.Count == 0)
        {
            Log<ProfileManager>.Warn("UpdateProfile called with empty fields!");
            return null;
        }
        // What waits is stored, and a password must not be.
        var canWait = !updatedFields.ContainsKey("password");
        var answer = await _service.UpdateProfile(
            canWait ? WithOpen(updatedFields) : updatedFields,
            mustArrive: canWait
        );
        if (!answer.IsSuccessful)
        {
            if (!canWait || answer.Verdict != Verdict.Open)
                onRefused?.Invoke(answer.Response?.Text);
            return null;
        }
        if (answer.ResponseValue is { } updated)
        {
            OwnChanges.Make(() => profile.UpdateFromProfileUpdateResponse(updated));
            Save();
        }
        return answer.ResponseValue;
    }

    /// <summary>There was no answer yet, and the change arrives by itself.</summary>
    public bool IsOnItsWay(IReadOnlyDictionary<string, object?> updatedFields) =>
        _outbox.GetOpen<ProfileChange>().Any(change => updatedFields.Keys.All(change.Fields.ContainsKey));

    /// <summary>What the player has last written about himself, though the back end may not have judged it yet.</summary>
    /// <param name="field">A key of <see cref="Profile"/>.</param>
    /// <param name="known">What the back end has told.</param>
    public T? LastWritten<T>(string field, T? known) =>
        _outbox.GetOpen<ProfileChange>().LastOrDefault(change => change.Fields.ContainsKey(field)) is { } open
            ? (T?)open.Fields[field]
            : known;

    public void SetPersistenceFilter(Func<ProfileModel, bool> filter)
    {
        Model.ProfileMap.SetPersistenceFilter((_, profile) => filter(profile));
        Save();
    }

    public void Prune(IReadOnlySet<Pid> idsToKeep) => Model.ProfileMap.Prune(idsToKeep);

    /// <summary>An open change of one of these fields would arrive later and undo this one. Its others go along.</summary>
    private Dictionary<string, object?> WithOpen(IReadOnlyDictionary<string, object?> updatedFields)
    {
        var fields = new Dictionary<string, object?>(updatedFields);
        foreach (var open in _outbox.GetOpen<ProfileChange>().Reverse())
            if (open.Fields.Keys.Any(updatedFields.ContainsKey))
                foreach (var (field, value) in open.Fields)
                    fields.TryAdd(field, value);
        return fields;
    }
}
