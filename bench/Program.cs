/*
 * Runs the benchmarks named on the command line, one after the other, and tells by the exit code
 * how it went. Errors logged on the way reach one Problems appender, whose flag decides between 0
 * and 1 at the end. Without arguments the names are only listed, and a lone --once hands them all
 * to Trial. Otherwise the loop looks up a name, gives it the words that follow, and goes on behind
 * them.
 */
using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Lexaloo.Bench;

ProgramStart.Prepare();

// Only the results are of interest here, and what fails beside them.
var problems = new Problems();
// The rule in the next statement refers to the appender by this same name, so the two have to
// agree.
Config.RegisterAppender(nameof(problems), problems);
Config.Current = new Config([new Config.LogConfig(true, LogLevel.Error, ".*", [nameof(problems)])]);

// A name runs its cases; what follows a name up to the next one is handed to it.
var groups = new SortedDictionary<string, Action<string[]>>(StringComparer.Ordinal)
{
    ["ads"] = _ => AdsBench.Run(),
    ["backend"] = _ => BackendBench.Run().GetAwaiter().GetResult(),
    ["board"] = _ => BoardBench.Run(),
    ["bus"] = _ => EventBusBench.Run(),
    ["clubs"] = _ => ClubsBench.Run(),
    ["daily"] = _ => DailyBench.Run(),
    ["dialogs"] = _ => DialogsBench.Run(),
    ["dictionary"] = _ => DictionaryBench.Run(),
    ["downloads"] = _ => DownloadBench.Run().GetAwaiter().GetResult(),
    ["drawing"] = _ => DrawingBench.Run(),
    ["events"] = _ => EventsBench.Run(),
    ["frames"] = FramesBench.Run,
    ["games"] = _ => GamesBench.Run(),
    ["goals"] = _ => GoalsBench.Run(),
    ["helpers"] = _ => HelpersBench.Run(),
    ["home"] = _ => HomeBench.Run(),
    ["hublet"] = _ => HubletBench.Run(),
    ["inbox"] = _ => InboxBench.Run(),
    ["json"] = _ => JsonBench.Run(),
    ["ladder"] = _ => LadderBench.Run(),
    ["lists"] = _ => ListBench.Run(),
    ["localisation"] = _ => LocalisationBench.Run(),
    ["log"] = _ => LogBench.Run(),
    ["methods"] = _ => MethodsOfStart.Run(),
    ["modes"] = _ => ModesBench.Run(),
    ["motion"] = _ => MotionBench.Run(),
    ["observables"] = _ => ObservableBench.Run(),
    ["outside"] = _ => OutsideBench.Run(),
    ["partners"] = PartnersBench.Run,
    ["people"] = _ => PeopleBench.Run(),
    ["positions"] = PositionsBench.Run,
    ["prizes"] = _ => PrizesBench.Run(),
    ["protodb"] = _ => ProtoDbBench.Run(),
    ["puzzle"] = _ => PuzzleBench.Run(),
    ["replay"] = _ => ReplayBench.Run(),
    ["requests"] = _ =>
    {
        // Waits for the first to end, so that the two don't disturb each other's times.
        RequestBench.Run().GetAwaiter().GetResult();
        GameRequestBench.Run().GetAwaiter().GetResult();
    },
    ["scene"] = _ => SceneBench.Run(),
    ["solo"] = _ => SoloBench.Run(),
    ["sound"] = _ => SoundBench.Run(),
    ["start"] = _ => StartBench.Run(),
    ["store"] = _ => StoreBench.Run(),
    ["styles"] = _ => TileStylesBench.Run(),
    ["text"] = _ => TextBench.Run(),
    ["track"] = _ => TrackBench.Run().GetAwaiter().GetResult(),
    ["tweens"] = _ => TweenBench.Run(),
    ["week"] = _ => WeekBench.Run().GetAwaiter().GetResult(),
    ["years"] = _ => YearsBench.Run(),
};

if (args.Length == 0)
{
    Console.WriteLine("dotnet run -c Release --project bench -- NAME…   with NAME one of:");
    foreach (var name in groups.Keys)
        Console.WriteLine($"  {name}");
    Console.WriteLine("With --once they do everything once, to see that they still work; without a name all of them.");
    return 0;
}

if (args is ["--once"])
    return Trial.Run([.. groups.Keys]);
// Has to be set before a benchmark runs: counts such as PrizesBench.Shows ask Measure.Times once,
// when their class is initialised, and keep the answer.
Measure.IsTrial = args[0] == "--once";
for (var i = Measure.IsTrial ? 1 : 0; i < args.Length; )
{
    if (!groups.TryGetValue(args[i], out var run))
    {
        // Only the first name can fail here, before anything has run, since later unknown words
        // were taken as arguments of the name before them.
        Console.Error.WriteLine($"There is no benchmark called {args[i]}.");
        return 2;
    }
    var rest = args.Skip(i + 1).TakeWhile(argument => !groups.ContainsKey(argument)).ToArray();
    run(rest);
    // With "frames 3 prizes", frames gets ["3"] and i goes from 0 to 2, where prizes stands.
    i += 1 + rest.Length;
}
return problems.Any ? 1 : 0;
