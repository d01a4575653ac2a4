namespace Lexaloo.People;

internal static class TrackingSamples
{
    [Sample]
    public static void BeforeQuestion(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<IDFAPrePromptDialogViewModel>();

    [Sample]
    public static void AfterNo(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<IDFAPostPromtDialogViewModel>();
}
