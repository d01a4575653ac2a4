/*
 * Checks which messages the log sampler lets through for a given number of the run, and where its
 * rates come from: built-in ones, those of a config event, or an experiment that overrides them.
 * The number is passed in, so nothing here is left to chance. Two samplers that share the same
 * preferences play two starts of the game.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Client;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class LexaPlenkLogSamplerTest
{
    private const string Board = "Lexaloo.Board.Anything";

    private readonly InMemoryPreferences _preferences = new();
    private readonly Experiments _experiments = new();

    public LexaPlenkLogSamplerTest() => TestApp.NewProcess();

    /// <summary>
    /// A message is sent when the number of the run is below the rate of its logger and level.
    /// Board errors pass at 0.05 but not at 0.5, so their rate lies between; a message without a
    /// logger's name doesn't pass even at 0.05.
    /// </summary>
    [Theory]
    [InlineData(0.05, Board, LogLevel.Error, true)]
    [InlineData(0.5, Board, LogLevel.Error, false)]
    [InlineData(0.5, "Lexaloo.Game.LoginManager", LogLevel.Warn, true)]
    [InlineData(0.5, "Lexaloo.Game.LoginManager", LogLevel.Info, false)]
    [InlineData(0.05, Board, LogLevel.Debug, false)]
    [InlineData(0.05, "", LogLevel.Error, false)]
    public void A_run_sends_all_that_a_logger_says_or_nothing(double run, string name, LogLevel level, bool isSent)
    {
        using var sampler = new LexaPlenkLogSampler(_preferences, () => _experiments, run);
        Assert.Equal(isSent, sampler.IsSampled(level, name, "", null, null));
    }

    [Fact]
    public void The_back_end_decides_also_at_the_next_start()
    {
        using (var sampler = new LexaPlenkLogSampler(_preferences, () => _experiments, 0.5))
        {
            // With the run at 0.5, the general rate of 0.6 lets other loggers through, while 0.4
            // holds the board back. Both patterns match the board, so this also shows which one
            // wins.
            Decide(new(".*", "Warn", 0.6), new(Board, "Warn", 0.4));
            Check(sampler);
        }
        using (var sampler = new LexaPlenkLogSampler(_preferences, () => _experiments, 0.5))
        {
            // No event has come since this sampler was made, so it can know the rates only from
            // the preferences.
            Check(sampler);
            // An empty list takes the earlier rates away, and the board's warnings fall from 0.4
            // to 0.1.
            Decide();
            Assert.Equal(0.1, sampler.GetSampleRate(LogLevel.Warn, Board, "", null, null));
            // The same sampler has to see this at its next call, without another event.
            _experiments.IsOverridden = true;
            Assert.Equal(1, sampler.GetSampleRate(LogLevel.Warn, Board, "", null, null));
        }

        static void Decide(params SampleRateOverride[] overrides) =>
            GameEventBus.Instance.Dispatch(
                new ConfigUpdatedEvent(
                    new ConfigModel(new ProtoDatabase(), new() { QLoggerSampleRates = [.. overrides] }),
                    new()
                )
            );
        static void Check(LexaPlenkLogSampler sampler)
        {
            Assert.True(sampler.IsSampled(LogLevel.Warn, "Lexaloo.Ui.Anything", "", null, null));
            Assert.False(sampler.IsSampled(LogLevel.Warn, Board, "", null, null));
        }
    }

    private sealed class Experiments : IExvoManager
    {
        public bool IsOverridden { get; set; }

        /// <summary>
        /// Made anew at each call, so that a change of IsOverridden shows at once. The value reads
        /// "True" or "False", with a capital letter.
        /// </summary>
        public ExvoResult? GetOptimization(ExvoOptimization optimization) =>
            new(optimization.Name, "", new Dictionary<string, string> { ["override_sampling"] = $"{IsOverridden}" });

        public void AddAttributeProvider(IExvoCustomAttributesProvider provider) { }
    }
}
