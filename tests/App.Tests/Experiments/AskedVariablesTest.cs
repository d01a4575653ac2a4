/*
 * Searches the source text under src for the names of experiment variables and fails for each name
 * that the shipped rows lack. The files are joined by class, and FindMissing then compares the
 * names a class asks for with the variables of the experiments it mentions. Only names written as
 * string literals are found.
 */
using System.Text.RegularExpressions;
using Lexaloo.App;

namespace Lexaloo.Tests.App;

/// <summary>A variable that no row has logs an error whenever it is asked for.</summary>
public partial class AskedVariablesTest
{
    private static readonly IReadOnlyDictionary<string, ExvoResult> Rows = ShippedExperiments.Read(TestContent.Files);

    [Fact]
    public void Every_variable_that_the_code_asks_for_stands_in_a_row()
    {
        var files = Directory
            .EnumerateFiles(Path.Combine(Repository.Root, "src"), "*.cs", SearchOption.AllDirectories)
            .Where(static file => Path.GetFileName(Path.GetDirectoryName(file)) != "Experiments");
        // Large classes are cut into files such as AdsManager.Cards.cs.
        var classes = files.GroupBy(static file => Path.GetFileName(file).Split('.')[0], File.ReadAllText);
        Assert.Empty(classes.SelectMany(static one => FindMissing(one.Key, string.Concat(one))));
    }

    private static IEnumerable<string> FindMissing(string name, string code)
    {
        // Each mention of ExvoOptimizations.X is turned into the value of the field X by
        // reflection. A name that is no public field gives null, which OfType drops.
        var experiments = Experiment()
            .Matches(code)
            .Select(static match => typeof(ExvoOptimizations).GetField(match.Groups[1].Value)?.GetValue(null))
            .OfType<ExvoOptimization>()
            .Select(static experiment => experiment.Name)
            .ToList();
        // Nobody gets an experiment without rows, and so nobody asks it for anything.
        if (!experiments.TrueForAll(Rows.ContainsKey))
            return [];
        // A class that mentions no experiment may use the variables of any row.
        var known = (experiments.Count > 0 ? experiments : Rows.Keys).SelectMany(static one =>
            Rows[one].Variables!.Keys
        );
        // Methods that hand their string parameter on to a read count as reads too, so the
        // literals of their callers are checked as well.
        var readers = Reader().Matches(code).Select(static match => match.Groups[1].Value).Append("IsOn");
        // One argument may stand before the name, so both IsOn("size") and IsOn(result, "size")
        // yield size. The last quote is in brackets because a bare one would run into the quotes
        // that close the raw string.
        return Regex
            .Matches(code, $"""\b(?:{Read}|{string.Join('|', readers)})\(\s*(?:[\w.]+,\s*)?"(\w+)["]""")
            .Select(static match => match.Groups[1].Value)
            .Except(known)
            .Select(variable => $"{name} asks for {variable}");
    }

    private const string Read = @"(?:GetOrDefaultVariable|TryGetVariable|GetJSONVariable)(?:<[\w<>\[\], ?]+>)?";

    [GeneratedRegex(@"ExvoOptimizations\.(\w+)")]
    private static partial Regex Experiment();

    /// <summary>A method that hands the name on.</summary>
    [GeneratedRegex(@"(\w+)(?:<\w+>)?\((?:[^()]*, )?string (\w+)[^()]*\)[^;{}]*=>[^;]*" + Read + @"\(\s*\2\b")]
    private static partial Regex Reader();
}
