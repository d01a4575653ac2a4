using Lexaloo.App;
using Lexaloo.Ui;

namespace Lexaloo.People;

internal static class AgeGateSamples
{
    [Sample]
    public static void Denied(ModelRoot root) => root.DialogManager.SpawnDialogWithData<AgeGateDeniedDialogViewModel>();
}
