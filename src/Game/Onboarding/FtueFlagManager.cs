using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.Tasks;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>What the player was introduced to, and which features he has. The back end keeps both.</summary>
public sealed class FtueFlagManager : InjectableBase
{
    private readonly IFtueFlagService _service;
    private readonly IEconomyManager? _economy;
    private readonly RepeatedRequest _fetching;
    private Flags _flags = new();

    public FtueFlagManager(IFtueFlagService service, IEconomyManager? economy, IReadOnlyObservable<bool> isOnline)
    {
        (_service, _economy) = (service, economy);
        _fetching = Own(new RepeatedRequest(isOnline, FetchFtueFlags));
        FlagDataReady = Own(new Knowledge(isOnline, question: _fetching));
        Init();
    }

    /// <summary>Turns true once in each login, and stays so.</summary>
    public Knowledge FlagDataReady { get; }

    /// <returns>None for what the back end doesn't know of.</returns>
    public static FeatureName GetProtoFeatureName(MilestoneFeatureNames feature) =>
        Enum.TryParse<FeatureName>($"{feature}", ignoreCase: true, out var name) ? name : FeatureName.Invalid;

    public FtueFlagData? GetFlagData(FtueFlagType type) => _flags.Introductions.GetValueOrDefault(type);

    public FtueFlagState GetFlagState(FtueFlagType type) => GetFlagData(type)?.State ?? FtueFlagState.Unassigned;

    /// <summary>Whoever asks right after a start waits for the answer. Without one, nobody is told what he may know.</summary>
    public async Task<bool> IsIntroduced(FtueFlagType type)
    {
        await FlagDataReady.WhenNotAwaited();
        return !FlagDataReady.Value || GetFlagState(type) == FtueFlagState.FtueComplete;
    }

    /// <returns>Whether the player has the feature; nothing if nobody ever said.</returns>
    public bool? GetFeatureFlagState(MilestoneFeatureNames feature) =>
        _flags.Features.TryGetValue(GetProtoFeatureName(feature), out var isUnlocked) ? isUnlocked : null;

    public void SetFtueFlagData(FtueFlagType type, FtueFlagState state) =>
        SetFtueFlagDataWithResult(type, state).DoNotAwait(Log<FtueFlagManager>.Instance);

    public async Task<FtueFlagSetData> SetFtueFlagDataWithResult(FtueFlagType type, FtueFlagState state) =>
        (await SetFtueFlagDataWithResult([new PostFtueFlagJsonData(type, state)]))[type];

    /// <summary>The flags change at once, and back unless the back end takes them.</summary>
    /// <param name="flags">No type twice.</param>
    public async Task<IReadOnlyDictionary<FtueFlagType, FtueFlagSetData>> SetFtueFlagDataWithResult(
        IReadOnlyList<PostFtueFlagJsonData> flags
    )
    {
        var (known, latest) = (_flags.Introductions, _flags.Latest);
        var before = flags.ToDictionary(flag => flag.Type, flag => known.GetValueOrDefault(flag.Type)?.State);
        foreach (var flag in flags)
            latest[flag.Type] = flag;
        // What comes with a present is true only when the back end has given it.
        foreach (var flag in flags.Where(flag => known.GetValueOrDefault(flag.Type)?.IsGrant != true))
            SetState(known, flag.Type, flag.State);

        var answer = await _fetching.Change(() => _service.SetFtueFlags(flags));
        if (!answer.IsSuccessful)
        {
            Log<FtueFlagManager>.Error("Error while SetFtueFlagData {0}", answer.ErrorInfo);
            foreach (var (type, state) in before)
                SetUnlessOld(type, state);
            return flags.ToDictionary(flag => flag.Type, _ => new FtueFlagSetData(new FtueFlagFailData()));
        }
        foreach (var flag in flags)
            SetUnlessOld(flag.Type, flag.State);
        var failed = answer.ResponseValue?.FailedFlags ?? [];
        foreach (var flag in failed)
            SetUnlessOld(flag.Type, flag.State);
        foreach (var (product, count) in answer.ResponseValue?.GrantedProducts ?? [])
            _economy?.AddGranted(product, count ?? 0);
        return flags.ToDictionary(
            flag => flag.Type,
            flag => new FtueFlagSetData(failed.LastOrDefault(fail => fail.Type == flag.Type))
        );

        // The player may have gone on before the answer came.
        void SetUnlessOld(FtueFlagType type, FtueFlagState? state)
        {
            if (flags.Contains(latest[type]))
                SetState(known, type, state);
        }
    }

    public void SetFeatureFlagData(IEnumerable<MilestoneFeatureNames> features, bool isUnlocked) =>
        SetFeatureFlagDataAsync(features, isUnlocked).DoNotAwait(Log<FtueFlagManager>.Instance);

    /// <returns>Whether the back end took it. Only then anything changes.</returns>
    public async Task<bool> SetFeatureFlagDataAsync(IEnumerable<MilestoneFeatureNames> features, bool isUnlocked)
    {
        var known = _flags.Features;
        FeatureName[] names = [.. features.Select(GetProtoFeatureName).Where(name => name != FeatureName.Invalid)];
        var answer = await _fetching.Change(() =>
            _service.SetFeatureFlags(names.Select(name => new PostFeatureFlagJsonData(name, isUnlocked)))
        );
        if (!answer.IsSuccessful)
        {
            Log<FtueFlagManager>.Error("Error while SetFeatureFlagData {0}", answer.ErrorInfo);
            return false;
        }
        // Nobody loses a feature, in whatever order answers come.
        foreach (var name in names)
            known[name] = isUnlocked || known.GetValueOrDefault(name);
        return true;
    }

    protected override Task DoLogin()
    {
        _fetching.Begin().DoNotAwait(Log<FtueFlagManager>.Instance);
        return Task.CompletedTask;
    }

    protected override void DoLogout()
    {
        _flags = new Flags();
        FlagDataReady.Value = false;
    }

    private static void SetState(Dictionary<FtueFlagType, FtueFlagData> known, FtueFlagType type, FtueFlagState? state)
    {
        if (state is null)
            known.Remove(type);
        else if (known.TryGetValue(type, out var flag))
            flag.State = state.Value;
        else
            known[type] = new FtueFlagData { Type = type, State = state.Value };
    }

    private async Task<Action?> FetchFtueFlags()
    {
        var answer = await _service.FetchFtueFlags();
        if (answer.IsSuccessful)
            return () => Take(answer.ResponseValue);
        Log<FtueFlagManager>.Error("Error while FetchFtueFlags {0}", answer.ErrorInfo);
        return null;
    }

    private void Take(ProtoGetFtueFlagsResponse? told)
    {
        if (told is not null)
        {
            _flags.Introductions.Clear();
            _flags.Features.Clear();
            foreach (var flag in told.Flags)
                _flags.Introductions[flag.Type] = flag;
            foreach (var feature in told.Features)
                _flags.Features[feature.FeatureName] = feature.Seen;
        }
        FlagDataReady.Value = true;
    }

    /// <summary>Those of one login, so that late answers can't reach the next.</summary>
    private sealed class Flags
    {
        public Dictionary<FtueFlagType, FtueFlagData> Introductions { get; } = [];

        public Dictionary<FeatureName, bool> Features { get; } = [];

        /// <summary>What was last said of each introduction, whether it has arrived or not.</summary>
        public Dictionary<FtueFlagType, PostFtueFlagJsonData> Latest { get; } = [];
    }
}
