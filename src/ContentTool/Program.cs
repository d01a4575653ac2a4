using Brisko.Core.Platform;
using Lexaloo.ContentTool;

ProgramStart.Prepare();

if (args.Length != 2)
{
    Console.Error.WriteLine("ContentTool CONTENT_FOLDER OUTPUT_FOLDER");
    return 2;
}

var source = new SourceFolder(args[0]);
var made = new MadeFolder(args[1]);
Action<SourceFolder, MadeFolder>[] makers =
[
    Fonts.Make,
    Pictures.MakeIcons,
    Pictures.MakeStickers,
    Alphabets.Make,
    WordGraphs.Make,
    Meanings.Make,
    Crosswords.Make,
    WordSearches.Make,
    WordWheels.Make,
    Sounds.Make,
    Films.Make,
    TileStyles.Make,
    BadWords.Make,
    ImpoliteWords.Make,
    CommonWords.Make,
    PuzzleWords.Make,
    Licences.Make,
];

// Makers that read the same file find the same mistake.
var errors = makers
    .AsParallel()
    .WithExecutionMode(ParallelExecutionMode.ForceParallelism)
    .SelectMany(make => ContentException.Catch(() => make(source, made)))
    .Select(error => $"{error}")
    .Distinct()
    .ToList();
foreach (var error in errors)
    Console.Error.WriteLine(error);
if (errors.Count > 0)
    return 1;

made.DeleteWhatWasNotMade();
return 0;
