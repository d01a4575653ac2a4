using Brisko.Core;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Singleton;
using Lexaloo.Common.CrashReports;

namespace Lexaloo.Common.Loading;

/// <summary>
/// Measures the app's start as a tree of named steps. A step lies in the one that was current when it began. Used on the
/// engine's thread.
/// </summary>
public sealed partial class LoadingProfiler
{
    /// <summary>The step around the construction of the kit.</summary>
    public const string PlenkLabel = "PLENK";

    /// <summary>The preferences that hold 1 or 0 for the breadcrumbs of each kind of step.</summary>
    private static readonly Dictionary<SampleType, string> BreadcrumbPreferences = new()
    {
        [SampleType.Default] = "lxo::emitDefBreadcrumbs",
        [SampleType.Plenk] = "lxo::emitPlenkBreadcrumbs",
        [SampleType.Injectable] = "lxo::emitInjBreadcrumbs",
    };

    private readonly PreferencesBase _preferences;
    private readonly TimeProvider _time;
    private readonly HashSet<SampleType> _typesWithBreadcrumbs;

    /// <summary>In the order in which each name was first begun.</summary>
    private readonly OrderedDictionary<string, Sample> _samples = [];

    private Sample? _currentSample;
    private TimeSpan _injectablesTime;
    private long _injectablesBegin;

    /// <summary>Builds the kit that is measured; kits of other threads tell of their services too.</summary>
    private int _plenkThread;

    /// <param name="preferences">Hold the breadcrumbs to leave; what changes there counts from the next start.</param>
    public LoadingProfiler(PreferencesBase preferences, TimeProvider time)
    {
        _preferences = preferences;
        _time = time;
        _typesWithBreadcrumbs =
        [
            .. from preference in BreadcrumbPreferences
            where preferences.GetInt(preference.Value, 1) > 0
            select preference.Key,
        ];
    }

    // Where nobody has handed it preferences.
    private LoadingProfiler()
        : this(new InMemoryPreferences(), TimeUtil.Clock) { }

    /// <summary>The one of the process, which start-up sets before the first step.</summary>
    public static LoadingProfiler Instance
    {
        get => Singleton<LoadingProfiler>.Instance;
        set => Singleton<LoadingProfiler>.Instance = value;
    }

    /// <summary>Whether this start says nothing about others, as when the player had to log in.</summary>
    public bool DiscardLoadingProfile { get; set; }

    public void BeginLoadingStep(
        string stepName,
        SampleType sampleType = SampleType.Default,
        bool forceBreadcrumb = false
    )
    {
        var emitBreadcrumb = forceBreadcrumb || ShouldEmitBreadcrumbForSampleType(sampleType);
        if (emitBreadcrumb)
            CrashReporter.LeaveBreadcrumb("Begin Loading Step", stepName);
        if (_samples.TryGetValue(stepName, out var previous))
        {
            Log<LoadingProfiler>.Warn(
                $"Duplicate Step for '{stepName}'; discarding previous {Seconds(previous.InclusiveTime)} sec"
            );
        }
        _samples[stepName] = _currentSample = new Sample(stepName, sampleType, _currentSample, emitBreadcrumb, _time);
    }

    /// <exception cref="KeyNotFoundException">The step never began.</exception>
    public void EndLoadingStep(string stepName)
    {
        var sample = _samples[stepName];
        sample.End();
        if (sample.EmitBreadcrumb)
            CrashReporter.LeaveBreadcrumb("End Loading Step", stepName);
        // Managers overlap: one may end before another that began in it.
        for (_currentSample = sample.Parent; _currentSample is { IsComplete: true }; )
            _currentSample = _currentSample.Parent;
    }

    public string? GetCurrentSampleName() => _currentSample?.Name;

    /// <summary>Makes a step of the kit's construction, and one of that of each of its services.</summary>
    public void BeginProfilingPlenkInitialization()
    {
        _plenkThread = Environment.CurrentManagedThreadId;
        Plenk.Initializer.OnTypeConstructionStarted += OnPlenkTypeConstructionStarted;
        Plenk.Initializer.OnTypeConstructionFinished += OnPlenkTypeConstructionFinished;
        BeginLoadingStep(PlenkLabel, SampleType.Plenk);
    }

    public void EndProfilingPlenkInitialization()
    {
        EndLoadingStep(PlenkLabel);
        Plenk.Initializer.OnTypeConstructionStarted -= OnPlenkTypeConstructionStarted;
        Plenk.Initializer.OnTypeConstructionFinished -= OnPlenkTypeConstructionFinished;
    }

    /// <summary>Begins to measure how long the construction of all managers takes.</summary>
    public void BeginProfilingInjectables() => _injectablesBegin = _time.GetTimestamp();

    public void EndProfilingInjectables() => _injectablesTime += _time.GetElapsedTime(_injectablesBegin);

    /// <summary>Chooses the steps that leave breadcrumbs from the next start on.</summary>
    public void SetBreadcrumbConfig(bool emitForDefault, bool emitForPLENK, bool emitForInjectable)
    {
        Set(SampleType.Default, emitForDefault);
        Set(SampleType.Plenk, emitForPLENK);
        Set(SampleType.Injectable, emitForInjectable);

        void Set(SampleType type, bool emit) => _preferences.SetInt(BreadcrumbPreferences[type], emit ? 1 : 0);
    }

    public bool ShouldEmitBreadcrumbForSampleType(SampleType sampleType) => _typesWithBreadcrumbs.Contains(sampleType);

    private void OnPlenkTypeConstructionStarted(string typeName)
    {
        if (Environment.CurrentManagedThreadId == _plenkThread)
            BeginLoadingStep(typeName, SampleType.Plenk);
    }

    private void OnPlenkTypeConstructionFinished(string typeName)
    {
        if (Environment.CurrentManagedThreadId == _plenkThread)
            EndLoadingStep(typeName);
    }
}
