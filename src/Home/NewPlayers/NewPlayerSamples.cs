using Brisko.Core.Tasks;

namespace Lexaloo.Home;

internal static class NewPlayerSamples
{
    [Sample]
    public static async Task FirstOpponents(ModelRoot root)
    {
        _ = root.NuxStartGameDialogUIManager;
        await GamesListSamples.LogIn(root);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
        root.DialogManager.SpawnDialogWithData<NuxStartGameDialogViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static void NoFirstGame(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<NuxStartGameCloseDialogViewModel>();
}
