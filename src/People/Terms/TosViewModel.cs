/*
 * Backs the terms dialog: each link is tracked before its page opens, and accepting starts the
 * manager's task and closes the dialog.
 */
namespace Lexaloo.People;

/// <summary>Shows that there are new terms. Only who accepts them plays on.</summary>
public sealed class TosViewModel : DialogViewModelBase, IBackButtonHandler
{
    /// <summary>
    /// Only answers true: a back press here neither accepts nor closes.
    /// </summary>
    public bool OnBackButton() => true;

    public static void OnTOSLinkPressed(string link)
    {
        TOSTaxonomy.TrackEulaURLClicked("tos");
        ModelRoot.ShowTermsOfService();
    }

    public static void OnPrivacyPolicyLinkPressed(string link)
    {
        TOSTaxonomy.TrackEulaURLClicked("privacy");
        ModelRoot.ShowPrivacyPolicy();
    }

    public void OnAcceptClicked()
    {
        // Close doesn't wait for this task.
        ModelRoot.TOSUIManager.AcceptTos().DoNotAwait(Log<TosViewModel>.Instance);
        Close();
    }
}
