/*
 * Merges the rows of all XML files under a folder into records, experiment variables, back-end
 * rows and the economy, and collects problems instead of stopping at the first. The constructor
 * does the whole merge: it adds rows as the reader yields them, then the economy's previews, and
 * fills lists last, because the owner of a list may stand in any file. Check comes after that and
 * tests what fields name against the finished tables. Reader, economy and packer report into one
 * list, which Check extends and returns, so it is meant to be called once.
 */
using Brisko.Payments.IAP.Impl;
using Brisko.ProtoDB;
using Lexaloo.Common.Localisation;
using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.App;

/// <summary>Puts the rows of all features together, and finds what is wrong in them.</summary>
internal sealed class RowPacker
{
    private readonly List<PackProblem> _problems = [];
    private readonly RowReader _reader;
    private readonly EconomyPacker _economy;
    /// <summary>
    /// Keyed by id alone, so two records of different classes can't share an id. The place is kept
    /// for the message about a duplicate and for later checks.
    /// </summary>
    private readonly Dictionary<string, (ProtoData Record, Place Place)> _records = [];
    private readonly Dictionary<string, Dictionary<string, string>> _experiments = [];
    /// <summary>
    /// Entries wait here until every file has been read, since their order and their owner are
    /// known only then.
    /// </summary>
    private readonly List<(ListEntry Entry, Place Place)> _entries = [];
    /// <summary>
    /// Keyed by class and id together, so back-end rows of different classes may have the same id.
    /// </summary>
    private readonly Dictionary<(Type Class, string Id), (IBackendRow Row, Place Place)> _backendRows = [];

    /// <param name="folder">Holds the files of rows, in folders as it likes.</param>
    public RowPacker(string folder)
    {
        _reader = new RowReader(RecordTypes.All, _problems.Add);
        _economy = new EconomyPacker(_problems.Add);
        // Sorting the files makes the result independent of the order in which the file system
        // lists them: it decides which of two rows with one id is kept and how entries of equal
        // rank are ordered.
        foreach (var file in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories).Order())
        foreach (var (row, place) in _reader.Read(file))
            Add(row, place);
        // By now the economy has been given every product, package and box from the files. Its
        // previews pass through the same merge as written experiments, so a clash with one is
        // reported too.
        foreach (var (experiment, place) in _economy.Previews)
            Add(experiment, place);
        // OrderBy is stable: entries with the ranks 20, 10 and 10 become the two tens in the order
        // they were read, then the 20.
        foreach (var list in _entries.GroupBy(static item => item.Entry.List))
            Fill(list.Key, [.. list.OrderBy(static item => item.Entry.Rank)]);
    }

    /// <summary>
    /// Definitions of the economy are joined in here but aren't in _records, so code that looks up
    /// _records directly doesn't find them.
    /// </summary>
    public IEnumerable<ProtoData> Records =>
        _records.Values.Select(static item => item.Record).Concat(_economy.Definitions);

    /// <summary>As everybody gets them who takes part in no trial.</summary>
    public IEnumerable<ExvoResult> Experiments =>
        _experiments.Select(static pair => new ExvoResult(pair.Key, "default", pair.Value));

    public ShippedEconomy Economy => _economy.Economy;

    public IEnumerable<IBackendRow> BackendRows => _backendRows.Values.Select(static item => item.Row);

    public IEnumerable<CatalogProduct> ForMoney => _economy.ForMoney;

    /// <summary>What is wrong, also with what fields name.</summary>
    public IEnumerable<PackProblem> Check(IAppContent content, Func<string, string, bool> hasText)
    {
        // Covers fields written as attributes as well as the entries that Fill has added. A field
        // with several attributes is tested once for each.
        foreach (var written in _reader.Written)
        foreach (var attribute in written.Field.GetCustomAttributes(inherit: true))
        {
            if (ProblemOf(written, attribute, content, hasText) is { } problem)
                _problems.Add(written.Place.Say(problem));
        }
        foreach (var (record, place) in _records.Values)
        {
            // Both bounds must be zero or less; a sound with only its minimum at 0 passes.
            if (record is ProtoSound { VolumeMin: <= 0, VolumeMax: <= 0 })
                _problems.Add(place.Say($"{record.Id} has no volume, so nobody would hear it"));
            if (record is ProtoSettingsCell { Item: var setting } && !content.HasSetting(setting))
                _problems.Add(place.Say($"there is no setting {setting}"));
            // Left until now because an override may name a row or a variable from any file.
            if (record is ProtoDataOverride change && ProblemOf(change) is { } problem)
                _problems.Add(place.Say(problem));
        }
        foreach (var (row, place) in _backendRows.Values)
        {
            if (row is Achievement achievement && ProblemOf(achievement, content, hasText) is { } problem)
                _problems.Add(place.Say(problem));
        }
        _economy.Check(hasText);
        return _problems;
    }

    private void Add(object row, Place place)
    {
        // The order of the cases matters, and two guards do the storing themselves: TryAdd puts
        // the row in its table, and the case is entered only when that fails because the key is
        // taken. A row that was stored without trouble therefore matches no case body.
        switch (row)
        {
            case ListEntry entry:
                _entries.Add((entry, place));
                break;
            case Experiment experiment:
                Add(experiment, place);
                break;
            case Product product:
                _economy.Add(product, place);
                break;
            case Package package:
                _economy.Add(package, place);
                break;
            case Box box:
                _economy.Add(box, place);
                break;
            // A row that reports a problem of its own isn't stored, so fields that name it are
            // reported as well.
            case IBackendRow { Problem: { } problem }:
                _problems.Add(place.Say(problem));
                break;
            case IBackendRow told when !_backendRows.TryAdd((told.GetType(), told.RowId), (told, place)):
                var other = _backendRows[(told.GetType(), told.RowId)].Place;
                _problems.Add(place.Say($"there is another {told.GetType().Name} {told.RowId}: {other}"));
                break;
            // Has to stand before the case that stores records, or the first row without an id
            // would be kept under the empty one.
            case ProtoData { Id: "" }:
                _problems.Add(place.Say("the row has no id"));
                break;
            case ProtoData record when !_records.TryAdd(record.Id, (record, place)):
                _problems.Add(place.Say($"{record.Id} is the id of another row too: {_records[record.Id].Place}"));
                break;
        }
    }

    private void Add(Experiment experiment, Place place)
    {
        // This is the stored dictionary itself, so what is added below is merged with what other
        // features have set.
        if (VariablesOf(experiment.Id) is not { } variables)
        {
            _problems.Add(place.Say($"there is no experiment {experiment.Id}"));
            return;
        }
        foreach (var (name, value) in experiment.Variables)
        {
            // The first value stays when a second feature sets the same variable; files are read
            // in sorted order, so which one is first doesn't change between runs.
            if (!variables.TryAdd(name, value))
                _problems.Add(place.Say($"another feature sets {name} of {experiment.Id} already"));
            // Only a value that begins like a JSON object or array must parse; "blue" or "12"
            // passes as plain text.
            if (value is ['{' or '[', ..] && Json(value) is null)
                _problems.Add(place.Say($"{name} is no well-formed JSON"));
        }
    }

    /// <summary>None when the game doesn't know the experiment.</summary>
    private Dictionary<string, string>? VariablesOf(string experiment)
    {
        // A known experiment gets an empty entry when it is first asked for, and callers write
        // into that same dictionary. For an unknown one the variable stays null.
        if (!_experiments.TryGetValue(experiment, out var variables) && ExvoOptimizations.Knows(experiment))
            _experiments.Add(experiment, variables = []);
        return variables;
    }

    private void Fill(string list, (ListEntry Entry, Place Place)[] entries)
    {
        // The last point separates owner and field, so an id may contain points itself:
        // "shop.main.tabs" gives the owner "shop.main" and the name "tabs". Without a point the
        // whole text is the owner and the name is empty.
        var point = list.LastIndexOf('.');
        var (owner, name) = point < 0 ? (list, "") : (list[..point], list[(point + 1)..]);
        // A row takes precedence over an experiment with the same id. In an experiment the list
        // becomes a JSON array in one variable: an entry that parses as JSON goes in as such, any
        // other as a string, so the entries 5 and tile give [5,"tile"].
        if (_records.TryGetValue(owner, out var item))
            Fill(item.Record, name, entries);
        else if (VariablesOf(owner) is { } variables)
            variables[name] = new JArray(
                entries.Select(static item => Json(item.Entry.Value) ?? item.Entry.Value)
            ).ToString(Formatting.None);
        else
            _problems.Add(entries[0].Place.Say($"there is no row or experiment {owner}"));
    }

    private void Fill(ProtoData record, string name, (ListEntry Entry, Place Place)[] entries)
    {
        // Only a writable string array that rows may set can be filled. The problem is reported
        // once, at the entry with the smallest rank, not for each entry.
        if (RowReader.FindField(record.GetType(), name) is not { } field || field.PropertyType != typeof(string[]))
        {
            _problems.Add(entries[0].Place.Say($"a {record.GetType().Name} has no list {name}"));
            return;
        }
        // Sets a new array, so nothing is appended to what the row's own attribute may have given.
        field.SetValue(record, Array.ConvertAll(entries, static item => item.Entry.Value));
        // Recorded so that Check tests each entry by the field's attributes, and reports it where
        // the entry was written rather than at the row.
        foreach (var (entry, place) in entries)
            _reader.Written.Add(new WrittenValue(field, record, entry.Value, place));
    }

    private string? ProblemOf(
        WrittenValue written,
        object attribute,
        IAppContent content,
        Func<string, string, bool> hasText
    )
    {
        // An empty text names nothing, so it passes whatever the attribute demands.
        var text = written.Text;
        if (text.Length == 0)
            return null;
        // An arm matches only when its demand is broken; otherwise the value falls through to
        // null. The arms for text keys depend on their order: a disabled button comes first, then
        // texts that do serve as keys, and the last one sees only those whose flag isn't true.
        // There a text is fine as long as it isn't also a key in the package.
        return attribute switch
        {
            RowIdAttribute { Record: var type } when !IsRow(text, type) =>
                $"there is no {type.Name} with the id {text}",
            BackendRowIdAttribute { Row: var type } when !_backendRows.ContainsKey((type, text)) =>
                $"there is no {type.Name} {text}",
            SwitchAttribute when !HasVariable(text) => $"there is no variable {text}",
            PackageIdAttribute when !_economy.HasPackage(text) => $"there is no package {text}",
            ClassNameAttribute when !content.HasClass(text) => $"there is no class {text}",
            // What lies on the back end isn't here.
            AddressAttribute { Kind: var kind }
                when !text.StartsWith("content/", StringComparison.Ordinal) && !content.HasAddress(kind, text) =>
                $"there is no {kind.ToString().ToLowerInvariant()} {text}",
            TextKeyAttribute { ShownBy: { } field } when ValueOf(field, written.Owner) is ButtonVariant.Disabled =>
                $"nobody sees {text}: {field} is missing",
            TextKeyAttribute key when IsKey(key, written.Owner) => hasText(PackageOf(written.Owner), text)
                ? null
                : $"there is no text {text} in the package {PackageOf(written.Owner)}",
            TextKeyAttribute { When: { } flag } when hasText(PackageOf(written.Owner), text) =>
                $"{text} is the key of a text, and would be shown as it stands: {flag} is missing",
            _ => null,
        };
    }

    private string? ProblemOf(ProtoDataOverride change)
    {
        // Each step relies on the one before: experiment, variable, row, the value inside it, and
        // last whether the new text fits there. The first failure is the one reported.
        if (VariablesOf(change.ExperimentName ?? "") is not { } variables)
            return $"there is no experiment {change.ExperimentName}";
        if (change.VariableName is { Length: > 0 } name && !variables.ContainsKey(name))
            return $"there is no variable {change.ExperimentName}.{name}";
        // Searches Records, not _records, so definitions of the economy can be overridden too.
        if (Records.FirstOrDefault(record => record.Id == change.ProtoObjectId) is not { } changed)
            return $"there is no row {change.ProtoObjectId}";
        RecordValue place;
        try
        {
            place = RecordValue.Find(changed, change.OverrideFieldIndex ?? "");
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            return $"{change.ProtoObjectId} has no value {change.OverrideFieldIndex}";
        }
        // Without a variable name the override brings its own values, and each has to fit. With
        // one, the value to test is the variable's default, which the check above has shown to
        // exist.
        var values = string.IsNullOrEmpty(change.VariableName)
            ? (change.OverrideKeyValuePairs ?? []).Select(static variant => variant.Value ?? "")
            : [variables[change.VariableName]];
        return values.FirstOrDefault(value => !IsFor(place, value)) is { } wrong
            ? $"{change.ProtoObjectId} can't have \"{wrong}\" at {change.OverrideFieldIndex}"
            : null;
    }

    private static bool IsFor(RecordValue place, string text)
    {
        try
        {
            // The result is dropped; reading is tried only to see whether it throws.
            _ = place.Read(text);
            return true;
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
        {
            return false;
        }
    }

    private static string? ProblemOf(Achievement one, IAppContent content, Func<string, string, bool> hasText)
    {
        if (!content.IsCounted(one.Counts))
            return $"nobody counts {one.Counts}, which belongs in a table of AchievementFacts";
        // One key for the name and one for each tier, so an achievement with the tiers 10 and 50
        // needs three texts. Only the first missing one is reported.
        string[] keys =
        [
            $"achievement_{one.Id}",
            .. one.Tiers.Select(target => Achievement.GetDescriptionKey(one.Id, target)),
        ];
        return Array.Find(keys, key => !hasText(LocMain.Package, key)) is { } missing
            ? $"the achievement {one.Id} needs the text {missing}"
            : null;
    }

    /// <summary>
    /// A record of a derived class counts as a row of its base class.
    /// </summary>
    public bool IsRow(string id, Type type) =>
        _records.TryGetValue(id, out var item) && type.IsInstanceOfType(item.Record);

    /// <summary>
    /// Needs exactly one point, so "a.b.c" is no variable. Unlike VariablesOf, the lookup adds no
    /// entry for an experiment without variables.
    /// </summary>
    private bool HasVariable(string text) =>
        text.Split('.') is [var experiment, var variable]
        && _experiments.GetValueOrDefault(experiment)?.ContainsKey(variable) is true;

    private static bool IsKey(TextKeyAttribute key, object owner) =>
        key.When is null || ValueOf(key.When, owner) is true;

    /// <summary>
    /// The name comes from an attribute and must be that of a public property of the owner's class,
    /// or this throws.
    /// </summary>
    private static object? ValueOf(string field, object owner) => owner.GetType().GetProperty(field)!.GetValue(owner);

    /// <summary>
    /// NameLocPackage is consulted only when the class has no LocPackage at all; if the chosen
    /// property is null, the main package is used.
    /// </summary>
    private static string PackageOf(object row) =>
        (row.GetType().GetProperty("LocPackage") ?? row.GetType().GetProperty("NameLocPackage"))?.GetValue(row)
            as string
        ?? LocMain.Package;

    private static JToken? Json(string text)
    {
        try
        {
            return JToken.Parse(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
