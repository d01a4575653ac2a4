/*
 * Opens an introduction by the id of its row. Find reads the row, the Show methods pack it with
 * the caller's callbacks and extras into a data record, and DialogManager spawns the view model
 * that unpacks it. Missing callbacks become an empty set, so the view models needn't check for
 * null.
 */
using Brisko.Core.QLogger;
using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>Introduces features, as their rows say.</summary>
public sealed class FTUEUIManager : InjectableBase
{
    private readonly DialogManager _dialogs;
    private readonly IProtoDatabase _rows;

    public FTUEUIManager(DialogManager dialogs, IProtoDatabase rows)
    {
        (_dialogs, _rows) = (dialogs, rows);
        Init(dialogs);
    }

    /// <param name="customData">For pages that the feature has made itself.</param>
    /// <param name="buttonReplacement">For the text of the main button.</param>
    /// <returns>None if there is no such introduction.</returns>
    public DialogController? ShowMultiPanelDialog(
        string protoId,
        FTUECallbacks? callbacks = null,
        object? customData = null,
        IReadOnlyDictionary<string, object?>? buttonReplacement = null
    )
    {
        if (Find<ProtoFTUEDialogConfig>(protoId) is not { } config)
            return null;
        // Panels of another type are left out, so they don't count as pages either. The array is
        // filled before the dialog opens, in the order that GetContentPanels gives.
        ProtoFTUEDialogContent[] pages = [.. config.GetContentPanels(_rows).OfType<ProtoFTUEDialogContent>()];
        return _dialogs.SpawnDialogWithData<FTUEDialogViewModel>(
            new FTUEDialogData(config, pages)
            {
                Callbacks = callbacks ?? new FTUECallbacks(),
                CustomData = customData,
                ButtonReplacement = buttonReplacement,
            }
        );
    }

    /// <returns>None if there is no such introduction.</returns>
    public DialogController? ShowSinglePanelDialog(
        string protoId,
        FTUECallbacks? callbacks = null,
        IReadOnlyDictionary<string, object?>? replacements = null
    ) =>
        Find<ProtoSinglePanelFTUEDialog>(protoId) is { } texts
            ? _dialogs.SpawnDialogWithData<FTUESinglePanelViewModel>(
                new FTUESinglePanelData(texts)
                {
                    Callbacks = callbacks ?? new FTUECallbacks(),
                    Replacements = replacements,
                }
            )
            : null;

    /// <summary>
    /// Looks by type as well as by id, so each Show method asks for its own kind of row.
    /// </summary>
    private T? Find<T>(string protoId)
        where T : ProtoData
    {
        var row = _rows.GetDataByTypeAndId<T>(protoId);
        // The missing row is logged here once, and null goes on to the caller: no dialog opens and
        // none of the callbacks run.
        if (row is null)
            Log<FTUEUIManager>.Error("There is no introduction {0}", protoId);
        return row;
    }
}
