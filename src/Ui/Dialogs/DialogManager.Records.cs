using Brisko.Core.QLogger;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Finds a dialog's row, its template, and where it belongs on the screen.</summary>
public sealed partial class DialogManager
{
    private static readonly Dictionary<DialogSpawnLocation, string> RootNames = new()
    {
        [DialogSpawnLocation.UIRoot] = "DialogRoot",
        [DialogSpawnLocation.GameboardTop] = "TopDialogAnchor",
        [DialogSpawnLocation.GameboardBottom] = "BottomDialogAnchor",
        [DialogSpawnLocation.GameboardFooter] = "FooterDialogAnchor",
        [DialogSpawnLocation.GameboardMenu] = "MenuAnchor",
    };

    private readonly Dictionary<DialogSpawnLocation, SceneObject> _roots = [];
    private readonly Dictionary<string, Handle<SceneObject>> _preloaded = [];
    private Dictionary<string, ProtoDialog>? _rowsByViewModel;

    public ProtoDialog? GetDialogProtoData<T>() => GetDialogProtoData(typeof(T));

    public ProtoDialog? GetDialogProtoData(string protoId)
    {
        if (_protoDatabase.GetDataByTypeAndId<ProtoDialog>(protoId) is { } row)
            return row;
        Log<DialogManager>.Error("GetCustomDialogPrefab could not load prefab for protoId=" + protoId);
        return null;
    }

    /// <summary>What the row says, for whoever changes some of it. Without a row there is nothing.</summary>
    public StandardDialogData GetStandardDialogDataForProtoId(string protoId)
    {
        if (_protoDatabase.GetDataByTypeAndId<ProtoStandardDialog>(protoId) is { } row)
            return StandardDialogData.Of(row);
        Log<StandardDialogViewModel>.Error("Invalid protoId: " + protoId);
        return new();
    }

    /// <summary>A static function of the view model may say that there is nothing to show.</summary>
    public bool ShouldShowDialog(ProtoDialog protoDialog)
    {
        if (string.IsNullOrEmpty(protoDialog.ShouldShowFunction))
            return true;
        if (TypeIndex.Find(protoDialog.TypeName ?? "", typeof(ViewModelBase)) is not { } viewModel)
        {
            Log<DialogManager>.Error("ShouldShowDialog: The viewModel " + protoDialog.TypeName + " does not exist");
            return false;
        }
        if (viewModel.GetMethod(protoDialog.ShouldShowFunction, []) is { IsStatic: true } function)
            return function.Invoke(null, []) is true;
        Log<DialogManager>.Error(
            "ShouldShowDialog: The shouldShowFunction function {0} on viewModel {1} does not exist",
            protoDialog.ShouldShowFunction,
            protoDialog.Id
        );
        return false;
    }

    /// <summary>Keeps the template at hand, so that the dialog opens at once.</summary>
    public void PreloadDialog<T>()
    {
        if (GetDialogProtoData<T>() is { } row)
            PreloadDialog(row);
    }

    public void PreloadDialog(ProtoDialog protoDialog)
    {
        if (!_preloaded.ContainsKey(protoDialog.Id))
            _preloaded.Add(protoDialog.Id, LoadTemplate(protoDialog));
    }

    protected override void InitializeInternal()
    {
        foreach (
            var row in _protoDatabase.GetDataByType<ProtoDialog>().Values.Where(static row => row.ShouldPreloadOnStart)
        )
            PreloadDialog(row);
    }

    internal static Handle<SceneObject> LoadTemplate(ProtoDialog row) =>
        Content.Load<SceneObject>(row.PrefabPath ?? "");

    private static string? GetSubProtoIdFromDialogData(object?[]? data) =>
        data is [IDialogContent content, ..] ? content.ProtoId
        : data is [IEnumerable<IDialogContent> contents, ..]
            ? contents.Select(static content => content.ProtoId).FirstOrDefault(static id => !string.IsNullOrEmpty(id))
        : null;

    private ProtoDialog? GetDialogProtoData(Type viewModel)
    {
        // The first of several rows is the one that a class alone means.
        _rowsByViewModel ??= _protoDatabase
            .GetDataByType<ProtoDialog>()
            .Values.Where(static row => !string.IsNullOrEmpty(row.TypeName))
            .DistinctBy(static row => row.TypeName)
            .ToDictionary(static row => row.TypeName!);
        if (_rowsByViewModel.GetValueOrDefault(viewModel.Name) is { } row)
            return row;
        Log<DialogManager>.Error("There is no row for the dialog {0}", viewModel.Name);
        return null;
    }

    // Another scene brings other roots.
    private SceneObject? GetRootFromSpawnLocation(DialogSpawnLocation location)
    {
        if (_roots.GetValueOrDefault(location).OrNull() is { } known)
            return known;
        var found = Stage.Current.Find(RootNames[location]);
        if (found is not null)
            _roots[location] = found;
        return found;
    }
}
