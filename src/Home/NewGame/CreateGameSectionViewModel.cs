namespace Lexaloo.Home;

/// <summary>The way to a practice partner.</summary>
public sealed class CreateGameSectionViewModel : ViewModelBase
{
    public void OnOpenPracticePartnersSectionPressed() =>
        ModelRoot.PracticePartnersUIManager.StartCreateOpenPracticePartnersFlow();
}
