namespace Lexaloo.Solo;

/// <summary>A ladder has begun, or ends soon.</summary>
public sealed class LegendaryLadderPopupDialogViewModel : DialogViewModelBase
{
    private bool _isAnswered;

    public static string ThemeKey => Ladder.ThemeKey ?? "";
    public static string EventNameKey => LegendaryLadderThemeHelper.GetEventNameKey();
    public static string BackgroundImageKey => LegendaryLadderThemeHelper.EventCarouselBannerKey;
    public static bool IsEndingSoonPopup => Ladder.IsEventEndingSoon;
    public static string BodyKey => IsEndingSoonPopup ? "ll_popup_soon" : "ll_popup_start";
    public static int NumberOfBots => Ladder.NumberOfBots;
    public static long SecondsLeftForEvent => Ladder.SecondsLeftForEvent;

    private static LegendaryLadderManager Ladder => ModelRoot.LegendaryLadderManager;

    public void OnPlayClicked()
    {
        _isAnswered = true;
        LegendaryLadderTaxonomy.TrackPlayerClicksPlayButtonOnPopup();
        Close();
        ModelRoot.LegendaryLadderUIManager.UpdateCreateGameSource(LegendaryLadderCreateGameSource.Popup);
        ModelRoot.LegendaryLadderUIManager.GoToLadder();
    }

    public override void WillClose()
    {
        if (!_isAnswered)
            LegendaryLadderTaxonomy.TrackPlayerExitsPopup();
        base.WillClose();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
