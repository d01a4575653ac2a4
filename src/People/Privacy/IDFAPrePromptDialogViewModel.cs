namespace Lexaloo.People;

/// <summary>Says why the system is about to ask.</summary>
public class IDFAPrePromptDialogViewModel : DialogViewModelBase
{
    public void OnAllowButtonTapped()
    {
        ModelRoot
            .Get<AppTrackingConsentUIManager>()
            .ShowNativeConsentPrompt()
            .DoNotAwait(Log<IDFAPrePromptDialogViewModel>.Instance);
        Close();
    }
}
