/*
 * Turns the samples that the other half of the profiler gathers into warnings, ranked lists and
 * one log record. Steps are listed and summed only once they are complete, because a sample has no
 * time of its own before its end. So the record belongs after the steps it is to tell of; one that
 * is still open is missing from it and shows up in the warnings instead.
 */
using System.Text;
using Brisko.Core.QLogger;
using Lexaloo.Common.Text;

namespace Lexaloo.Common.Loading;

public sealed partial class LoadingProfiler
{
    /// <summary>
    /// Holds for each of the three ranked lists by itself, so together they name at most 30 steps.
    /// </summary>
    private const int NumTopSteps = 10;

    public void WarnIfIncompleteLoadingSamples()
    {
        // A step that began again has replaced its earlier sample under the same name, so only the
        // latest one is checked.
        foreach (var sample in _samples.Values.Where(sample => !sample.IsComplete))
            Log<LoadingProfiler>.Warn("Incomplete '{0}' sample for '{1}'", sample.Type, sample.Name);
    }

    /// <summary>Sends what was measured as one record.</summary>
    /// <param name="timedOut">Whether some managers were not ready in time.</param>
    /// <param name="extraFields">What else the record tells.</param>
    /// <param name="log">Takes the name of a record and its fields.</param>
    public void LogLoadingMetricsToSplunk(
        bool timedOut,
        IReadOnlyDictionary<string, object?>? extraFields,
        Action<string, Dictionary<string, object?>> log
    )
    {
        // Copied, as both the profile and the sum go through it. The sum takes exclusive times so
        // that nested steps count once: a step of 5 s around one of 2 s adds 3 + 2 = 5, not 7.
        var steps = CompleteSamples(SampleType.Default).ToList();
        // Zero if the kit's step never began, and also if it has not ended yet.
        var kitTime = _samples.GetValueOrDefault(PlenkLabel)?.InclusiveTime ?? TimeSpan.Zero;
        // The extra fields are copied first: the caller's dictionary stays unchanged, and a field
        // below wins over an extra one of the same name.
        log(
            "LoadingInfo",
            new Dictionary<string, object?>(extraFields ?? new Dictionary<string, object?>())
            {
                ["TimedOut"] = timedOut,
                ["DefaultProfile"] = GenerateTextualProfile(steps),
                ["DefaultExcSum"] = Seconds(new TimeSpan(steps.Sum(step => step.ExclusiveTime.Ticks))),
                ["PlenkStopwatch"] = Seconds(kitTime),
                ["PlenkTopIncSteps"] = GetTopTimeSteps(NumTopSteps, SampleType.Plenk, TimingType.Inclusive),
                ["PlenkTopExcSteps"] = GetTopTimeSteps(NumTopSteps, SampleType.Plenk, TimingType.Exclusive),
                ["InjStopwatch"] = Seconds(_injectablesTime),
                ["InjTopIncSteps"] = GetTopTimeSteps(NumTopSteps, SampleType.Injectable, TimingType.Inclusive),
                ["Discard"] = DiscardLoadingProfile,
            }
        );
    }

    /// <summary>The slowest steps of a kind, the slowest first, with their seconds.</summary>
    public Dictionary<string, string> GetTopTimeSteps(int count, SampleType sampleType, TimingType timingType) =>
        CompleteSamples(sampleType)
            .OrderByDescending(sample => sample.GetTiming(timingType))
            .Take(count)
            .ToDictionary(sample => sample.Name, sample => Seconds(sample.GetTiming(timingType)));

    private static string GenerateTextualProfile(IEnumerable<Sample> samples)
    {
        var text = new StringBuilder("\n");
        foreach (var sample in samples)
        {
            // Two spaces for each step around this one, of whatever kind: a default step inside a
            // kit step is indented below a parent that is not listed.
            text.Append(' ', 2 * sample.Depth)
                .Append(
                    $"{sample.Name}  total={Seconds(sample.InclusiveTime)}  self={Seconds(sample.ExclusiveTime)}\n"
                );
        }
        return text.ToString();
    }

    private IEnumerable<Sample> CompleteSamples(SampleType type) =>
        _samples.Values.Where(sample => sample.Type == type && sample.IsComplete);

    /// <summary>
    /// Three decimals, so 1.5 s is written as "1.500".
    /// </summary>
    private static string Seconds(TimeSpan time) => BriskoConvert.ToStringInvariant(time.TotalSeconds, "0.000");
}
