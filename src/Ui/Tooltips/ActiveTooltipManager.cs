using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.Observables;

namespace Lexaloo.Ui;

/// <summary>Knows which hints are there. The back key closes the newest.</summary>
public sealed class ActiveTooltipManager
    : InjectableBase,
        IBackButtonHandler,
        IEventSubscriber<TooltipShowStartEvent>,
        IEventSubscriber<TooltipDismissEvent>,
        IEventSubscriber<TooltipHideEndEvent>
{
    private readonly BackButtonManager _backButton;

    // The newest first.
    private readonly List<TooltipViewModel> _tooltips = [];
    private readonly Observable<bool> _hasRoom = new(true);

    public ActiveTooltipManager(BackButtonManager backButton)
    {
        _backButton = backButton;
        Init(backButton);
    }

    public bool HasSceneAnActiveTooltip() => _tooltips is [{ IsEnabled: true }, ..];

    /// <summary>Whether another one may come. Who looks at one that still appears reads no other.</summary>
    public bool HasRoom => _hasRoom.Value;

    public Task WhenRoom => _hasRoom.WhenValueIsTrueAsync();

    public void OnEvent(TooltipShowStartEvent eventData)
    {
        var tooltip = eventData.Tooltip;
        if (HasSceneAnActiveTooltip())
            Log<ActiveTooltipManager>.Warn(
                $"Enabling tooltip: {tooltip.Name} from host: {tooltip.Source} when there is already enabled tooltip instance/s: "
                    + string.Join(", ", _tooltips.Select(static other => $"{other.Name} from host: {other.Source}"))
            );
        _tooltips.Remove(tooltip);
        _tooltips.Insert(0, tooltip);
        LookForRoom();
    }

    public void OnEvent(TooltipDismissEvent eventData) => LookForRoom();

    public void OnEvent(TooltipHideEndEvent eventData)
    {
        _tooltips.Remove(eventData.Tooltip);
        LookForRoom();
    }

    public bool OnBackButton()
    {
        // One that still appears is meant too, or a quick player would leave what it is about.
        if (HasRoom || _tooltips[0].IsCovered)
            return false;
        if (_tooltips[0].DismissOnTapOutside)
            _tooltips[0].StartHideAnimation();
        return true;
    }

    protected override void InitializeInternal()
    {
        Events.Add<TooltipShowStartEvent>(this);
        Events.Add<TooltipDismissEvent>(this);
        Events.Add<TooltipHideEndEvent>(this);
        _backButton.BackButtonStack.TooltipHandler = this;
    }

    protected override void DeInitializeInternal()
    {
        _backButton.BackButtonStack.TooltipHandler = null;
        _tooltips.Clear();
        LookForRoom();
    }

    private void LookForRoom() => _hasRoom.Value = _tooltips is not [{ IsEnabled: true } or { IsComing: true }, ..];
}
